const SECURE = 'https://'

export const hasScheme = (text: string) => /^https?:\/\//i.test(text.trim())

/** Returns the text for the input field, which shows a fixed "https://" in front of the text. */
export const fieldTextOf = (address = '') => (address.startsWith(SECURE) ? address.slice(SECURE.length) : address)

/** Returns the complete address to save. Empty if the user has typed nothing. */
export function addressOf(typed: string) {
  const address = hasScheme(typed) ? typed.trim() : SECURE + typed.trim()
  return address.endsWith('://') ? '' : address
}
