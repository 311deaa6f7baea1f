const writesDecimalComma = () => (0.5).toLocaleString().includes(',')

/**
 * What an amount field holds after a change from `previous` to `next`: only plain decimal digits, with at most
 * `places` after the point. A change to anything else is undone; an amount below zero empties the field.
 * With no places a typed point stays and takes no digit: were it dropped, typing 12.5 would give 125.
 */
export function acceptAmount(next: string, previous: string, places = Infinity): string {
  let text = next.trim()
  // Some phones' number pads have a comma in place of the point. Elsewhere, or pasted, it may part thousands.
  const isTypedComma = next.length === previous.length + 1 && next.replace(',', '') === previous
  if (isTypedComma && writesDecimalComma()) text = text.replace(',', '.')
  if (/^-(\d+\.?\d*|\.\d+)$/.test(text)) return ''
  const fraction = /^\d*\.?(\d*)$/.exec(text)?.[1]
  return fraction === undefined || text === '.' || fraction.length > places ? previous : text
}
