import { readableColour } from '#common'

/** With no channel above this, a colour was meant as plain ink. */
const BLACKISH = 80

function readableInk(colour: string): string | undefined {
  const channels = /^rgba?\((\d+), (\d+), (\d+)/.exec(colour)?.slice(1).map(Number)
  if (!channels) return
  const hex = `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
  return Math.max(...channels) <= BLACKISH ? 'var(--ink)' : readableColour(hex, true)
}

/** Authors choose their colours on a white page. On a dark one their grounds go, and their inks turn light. */
export function fitToDark(elements: HTMLElement[]) {
  // All are read before the first is changed, else the browser works out every style anew for each.
  const colours = elements.map((element) => getComputedStyle(element).color)
  elements.forEach(({ style, tagName }, index) => {
    if (style.backgroundColor || tagName === 'MARK') style.backgroundColor = 'transparent'
    style.color = readableInk(colours[index]) ?? style.color
  })
}
