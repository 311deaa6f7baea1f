import { readableColour } from '#common'

/** A text colour counts as black if none of its channels is above this. */
const MAX_BLACK = 80

function readableTextColour(colour: string): string | undefined {
  const channels = /^rgba?\((\d+), (\d+), (\d+)/.exec(colour)?.slice(1).map(Number)
  if (!channels) return
  const hex = `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
  return Math.max(...channels) <= MAX_BLACK ? 'var(--ink)' : readableColour(hex, true)
}

/** Adapts colours that were chosen for a white page to the dark theme: removes backgrounds and lightens texts. */
export function fitToDark(elements: HTMLElement[]) {
  // Read all colours before changing any. Otherwise the browser would recalculate all styles for each element.
  const colours = elements.map((element) => getComputedStyle(element).color)
  elements.forEach(({ style, tagName }, index) => {
    if (style.backgroundColor || tagName === 'MARK') style.backgroundColor = 'transparent'
    style.color = readableTextColour(colours[index]) ?? style.color
  })
}
