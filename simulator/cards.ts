import type { PageArgs } from '#common/host/records'
import type { Id } from '#common/server/records'

/** A message in the chat. A tap on it opens the envelope pages with `args`. */
export interface Card {
  title: string
  text: string
  args: PageArgs
}

export const envelopeCard = (id: Id, text: string, context: PageArgs = {}): Card => ({
  title: context.articleId ? 'Post with a red envelope' : 'Red envelope',
  text,
  args: { goOpen: 1, redPacketDetail: id, ...context },
})

export const luckyBoxCard = (id: Id, text: string): Card => ({ title: 'Lucky box', text, args: { luckyBoxDetail: id } })

/**
 * The card of a game room. For members, a tap opens the room. For everybody else, it opens the page on which they can
 * join.
 */
export const roomCard = (id: Id, text: string, isMember = true): Card => ({
  title: 'Game room',
  text,
  args: { roomRoJoin: isMember ? 2 : 1, gameRoomDetail: String(id) },
})
