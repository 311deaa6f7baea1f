/*
 * Turns the number of a gift's scene into a translated label; a number without an entry, including
 * the default 0, gives an empty string.
 */
import { t, type Key } from '#shell/i18n'

/** Where a gift was given. */
export const GiftScene = { chat: 1, post: 2, profile: 3, meeting: 4, group: 5, live: 6, article: 7 } as const

const TEXTS: Partial<Record<number, Key>> = {
  [GiftScene.chat]: '来自私聊',
  [GiftScene.post]: '来自帖子',
  [GiftScene.profile]: '来自主页',
  [GiftScene.meeting]: '来自会议',
  [GiftScene.group]: '来自群组',
  [GiftScene.live]: '来自直播',
  [GiftScene.article]: '来自文章',
}

export function sceneText(giftType = 0) {
  const key = TEXTS[giftType]
  return key ? t(key) : ''
}
