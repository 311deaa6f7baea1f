import type { PageArgs } from '#common/host/records'
import type { Id } from '#common/server/records'

/** What stands in a chat, and the arguments with which a tap on it opens the envelope pages. */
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

/** For a member it opens the room, for others the page on which they join. */
export const roomCard = (id: Id, text: string, isMember = true): Card => ({
  title: 'Game room',
  text,
  args: { roomRoJoin: isMember ? 2 : 1, gameRoomDetail: String(id) },
})
