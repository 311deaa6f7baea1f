/** Returns hexadecimal digits that look random, but are always the same for the same text. */
export function hexOf(text: string, digits: number): string {
  let state = 0x811c9dc5
  for (const char of text) state = Math.imul(state ^ char.charCodeAt(0), 0x01000193)
  let hex = ''
  while (hex.length < digits) {
    state = (Math.imul(state ^ (state >>> 15), 0x2c1b3c6d) + 0x9e3779b9) | 0
    hex += ((state ^ (state >>> 13)) >>> 0).toString(16).padStart(8, '0')
  }
  return hex.slice(0, digits)
}

export const addressOf = (text: string) => `0x${hexOf(text, 40)}`

export const transactionHashOf = (text: string) => `0x${hexOf(text, 64)}`
