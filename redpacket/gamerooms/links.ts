import { helpAddress, type Id } from '#common'
import { host, openUrl } from '#shell/host'
import { language } from '#shell/i18n'
import type { NewRoom } from './requests'

/** Reads the room's id from the page's query, which holds either the id or the whole room as JSON. */
export function roomIdOf(query: unknown): string {
  const text = String(query ?? '')
  try {
    return text.trimStart().startsWith('{') ? String(JSON.parse(text).id ?? '') : text
  } catch {
    return ''
  }
}

/** Shares a room to a chat. Without `chat`, the host lets the user choose one. */
export function shareRoom({ id, coinType, roomBlessing }: NewRoom, chat?: { targetId: Id; chatType: Id }) {
  host.tell(chat ? 'shareJieLongRoomByChat' : 'shareJieLongRoom', { id, coinType, roomBlessing, ...chat })
}

export const openGuide = () => openUrl(helpAddress(language(), 'lucky-box-chain'))
