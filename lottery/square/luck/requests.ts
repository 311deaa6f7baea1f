import type { Moment, PageResult } from '#common'
import { post, results } from '#shell/server'
import type { ListQuery } from '#shell/useList'

/** For each ranking board, how much lucky value the user has gained, and the user's place. Place 0 means not ranked. */
export interface LuckyCount {
  current?: number
  dayRequire?: number
  dayRank?: number
  weekRequire?: number
  weekRank?: number
  monthRequire?: number
  monthRank?: number
  total?: number
  totalRank?: number
}

export interface LuckValueRecord {
  billType?: number
  taskName?: string
  luckValue: number
  /** 1 for gained, 2 for spent. */
  operateType: number
  createAt: Moment
}

export const LuckyCountAPI = post<LuckyCount>('/lottery/toy/lucky/count')
export const ToyLuckyPageAPI = results.post<PageResult<LuckValueRecord>, ListQuery>('/lottery/toy/page/lucky')
