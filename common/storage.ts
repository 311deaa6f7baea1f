export const getItem = (key: string): string | null => localStorage.getItem(key)

export const setItem = (key: string, value: unknown) => localStorage.setItem(key, String(value))

/** The stored text, or '' if there is none. "undefined" counts as none: fields missing from the host's record are stored so. */
export function readStored(key: string): string {
  const text = getItem(key)
  return text === null || text === 'undefined' || text === 'null' ? '' : text
}
