export const getItem = (key: string): string | null => localStorage.getItem(key)

export const setItem = (key: string, value: unknown) => localStorage.setItem(key, String(value))

/**
 * The stored text, or '' if there is none. The text "undefined" counts as none, since `setItem` stores it for fields that are
 * missing in the host's record.
 */
export function readStored(key: string): string {
  const text = getItem(key)
  return text === null || text === 'undefined' || text === 'null' ? '' : text
}
