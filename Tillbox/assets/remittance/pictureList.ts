import { webAddress } from '#common/host/createHost'

/** The picture addresses in the JSON text of a list; none in any other text. */
export function pictureList(text: string | null | undefined): string[] {
  try {
    const list: unknown = JSON.parse(text ?? '')
    return Array.isArray(list) ? list.filter((entry) => typeof entry === 'string' && webAddress(entry)) : []
  } catch {
    return []
  }
}
