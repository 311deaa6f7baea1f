import { alwaysList, type Id, type Moment, type PageQuery } from '#common'
import { getBy, post, postTo } from '#shell/server'

export interface Announcement {
  id: Id
  title?: string
  /** Markup with emoji names in square brackets. */
  content?: string
  publishTime?: Moment
  /** In minutes. */
  watchTime?: number
}

export interface ColumnArticle {
  id: Id
  title?: string
  /** Markup with emoji names in square brackets. */
  content?: string
  /** The author. */
  userId?: Id
  userAddress?: string
  displayName?: string
  portrait?: string
  userInfo?: { extra?: string }
  /** JSON text of a `UserExtra`. If it is missing, the one in `userInfo` is used. */
  extra?: string
  /** 2 = taken down. */
  articleStatus?: number
  collectStatus?: number | boolean | null
  publishTime?: Moment
  updateAt?: Moment
  /** In minutes. */
  readTime?: number
  readCount?: number
}

export interface TranslationItem {
  content: string
  resourceId: Id
}

export const announcementDetail = getBy<Announcement>('/announcement/detail/')

export const columnArticleDetail = post<ColumnArticle, { id: Id }>('/column/article/detail')
export const columnArticleGiftRank = alwaysList(
  post<{ portrait?: string }[], PageQuery & { id: Id }>('/column/article/gift/rank'),
)
export const columnArticleGiftCount = post<{ userCount?: number }, { id: Id }>('/column/article/gift/count')
/** Adds the article to the user's favorites, or removes it from them. */
export const columnArticleCollect = post<unknown, { id: Id }>('/column/article/collect')

/** 1 = neither follows, 2 = only the other user does, 3 and 4 = the user follows. */
export const followGetFollow = getBy<number>('/follow/get/follow/')
const aboutUser = (prefix: string) => (address: string) => postTo(prefix)(address, {})
export const follow = aboutUser('/follow/')
export const followCancel = aboutUser('/follow/cancel/')
export const followEachOther = aboutUser('/follow/eachOther/')

export const translatorDeepl = post<string, TranslationItem & { type: number }>('/translator/deepl')
/**
 * Translates several texts. Doesn't use `alwaysList`, which drops empty rows: each translation belongs to the text at the
 * same position.
 */
export const translatorDeeplBatch = post<
  ({ content?: string } | null)[],
  { itemList: TranslationItem[]; type: number }
>('/translator/deepl/batch')
