export const getItem = (key: string): string | null => localStorage.getItem(key)

export const setItem = (key: string, value: unknown) => localStorage.setItem(key, String(value))

/** The stored text, or '' where nothing is stored: a field that the host's record lacked is stored as "undefined". */
export function readStored(key: string): string {
  const text = getItem(key)
  return text === null || text === 'undefined' || text === 'null' ? '' : text
}
