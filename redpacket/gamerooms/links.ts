import { helpAddress, type Id } from '#common'
import { host, openUrl } from '#shell/host'
import { language } from '#shell/i18n'
import type { NewRoom } from './requests'

/** The query names a room by its id, or holds the JSON text of the whole room. */
export function roomIdOf(query: unknown): string {
  const text = String(query ?? '')
  try {
    return text.trimStart().startsWith('{') ? String(JSON.parse(text).id ?? '') : text
  } catch {
    return ''
  }
}

/** Without a chat, the host lets the user choose one. */
export function shareRoom({ id, coinType, roomBlessing }: NewRoom, chat?: { targetId: Id; chatType: Id }) {
  host.tell(chat ? 'shareJieLongRoomByChat' : 'shareJieLongRoom', { id, coinType, roomBlessing, ...chat })
}

export const openGuide = () => openUrl(helpAddress(language(), 'lucky-box-chain'))
