const linear = (channel: number) => (channel <= 10 ? channel / 3295 : ((channel / 255 + 0.055) / 1.055) ** 2.4)
const luminance = ([red, green, blue]: number[]) =>
  0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue)

/** The colour of a user's name, lightened or darkened just so far that it can be read on a dark or a light ground. */
export function nameColour(colour: string | undefined, onDark: boolean): string | undefined {
  let channels = /^#(\w\w)(\w\w)(\w\w)$/
    .exec(colour ?? '')
    ?.slice(1)
    .map((pair) => parseInt(pair, 16))
  if (!channels) return colour || undefined
  while (onDark ? luminance(channels) < 0.36 : luminance(channels) > 0.16) {
    channels = channels.map((channel) => (onDark ? Math.ceil(channel * 0.9 + 25) : Math.floor(channel * 0.9)))
  }
  return `rgb(${channels.join(', ')})`
}
