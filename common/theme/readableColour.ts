function luminanceOf(channels: number[]) {
  const [red, green, blue] = channels.map((channel) => ((channel / 255 + 0.055) / 1.055) ** 2.4)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/**
 * Lightens or darkens a text colour from the server until it is readable on a dark or light background, even on one that is
 * tinted with the same colour. Colours that are not in the form #rrggbb are returned unchanged.
 */
export function readableColour(colour: string | undefined, onDark: boolean): string | undefined {
  if (!colour || !/^#[\da-f]{6}$/i.test(colour)) return colour || undefined
  let shade = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16))
  while (onDark ? luminanceOf(shade) < 0.36 : luminanceOf(shade) > 0.11)
    shade = shade.map((channel) => channel * 0.95 + (onDark ? 255 * 0.05 : 0))
  return `rgb(${shade.map(Math.round).join(', ')})`
}
