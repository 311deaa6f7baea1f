import { webAddress } from '#common/host/createHost'

/** Returns the picture URLs in a JSON array. Any other text has none. */
export function pictureList(text: string | null | undefined): string[] {
  try {
    const list: unknown = JSON.parse(text ?? '')
    return Array.isArray(list) ? list.filter((entry) => typeof entry === 'string' && webAddress(entry)) : []
  } catch {
    return []
  }
}
