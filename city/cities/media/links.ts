const SECURE = 'https://'

export const hasScheme = (text: string) => /^https?:\/\//i.test(text.trim())

/** What stands in the field, behind its fixed "https://". */
export const typedOf = (address = '') => (address.startsWith(SECURE) ? address.slice(SECURE.length) : address)

/** The address that is saved; empty where nothing has been typed. */
export function addressOf(typed: string) {
  const address = hasScheme(typed) ? typed.trim() : SECURE + typed.trim()
  return address.endsWith('://') ? '' : address
}
