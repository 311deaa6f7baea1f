import { readableColour } from '#common'

/** With no channel above this, a colour was meant as plain ink. */
const BLACKISH = 80

/** Authors choose their colours on a white page. On a dark one their grounds go, and their inks turn light. */
export function fitToDark(element: HTMLElement) {
  if (element.style.backgroundColor || element.tagName === 'MARK') element.style.backgroundColor = 'transparent'
  const channels = /^rgba?\((\d+), (\d+), (\d+)/.exec(getComputedStyle(element).color)?.slice(1).map(Number)
  if (!channels) return
  const hex = `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
  element.style.color = Math.max(...channels) <= BLACKISH ? 'var(--ink)' : (readableColour(hex, true) ?? '')
}
