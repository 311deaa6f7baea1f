import { webAddress } from '#common/host/createHost'

/** Returns the picture URLs in a JSON array, or an empty list for any other text. */
export function pictureList(text: string | null | undefined): string[] {
  try {
    const list: unknown = JSON.parse(text ?? '')
    return Array.isArray(list) ? list.filter((entry) => typeof entry === 'string' && webAddress(entry)) : []
  } catch {
    return []
  }
}
