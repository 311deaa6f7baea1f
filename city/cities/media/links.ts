const SECURE = 'https://'

export const hasScheme = (text: string) => /^https?:\/\//i.test(text.trim())

/** The text for the input field, in front of which a fixed "https://" is shown. */
export const fieldTextOf = (address = '') => (address.startsWith(SECURE) ? address.slice(SECURE.length) : address)

/** The complete address to save. Empty if the user has typed nothing. */
export function addressOf(typed: string) {
  const address = hasScheme(typed) ? typed.trim() : SECURE + typed.trim()
  return address.endsWith('://') ? '' : address
}
