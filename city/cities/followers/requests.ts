import type { Id, PageQuery, PageResult } from '#common'
import { post, postTo } from '#shell/server'

export interface CityFollower {
  userId: Id
  /** 1 = both follow each other, 2 = only the user follows, 3 = only the follower does, 4 = neither. */
  focusStatus: number
}

export const cityFocusPage = post<PageResult<CityFollower>, PageQuery & { cityId: string }>('/city/home/cityFocusPage')
export const follow = postTo<unknown>('/follow/')
export const followCancel = postTo<unknown>('/follow/cancel/')
