import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { held } from '#shell/held'
import { post, postTo, results } from '#shell/server'

export interface GachaBalance {
  /** Lucky value: held, and gained in all. */
  residual?: Amount
  total?: Amount
  /** Draws: held, and used in all. */
  residualToy?: Amount
  usedToy?: Amount
  /** Lucky value that buys one draw. */
  needCount?: Amount
  /** The wins of all users. */
  rewardTotalCount?: Amount
}

export interface GachaPrize {
  name?: string
  nameEn?: string
  /** A `GachaRewardKind`. */
  rewardType?: number
  /** 1 marks the grand prize. */
  superReward?: number
  /** 1 marks a surprise prize. */
  extType?: number
  amount?: Amount
  rewardImage?: string
  /** In dollars. */
  worthDesc?: string
}

export interface GachaPrizeConfig extends GachaPrize {
  /** The chance, as a fraction. */
  rate?: Amount
  /** 1 where users see it. */
  showStatus?: number
}

export interface GachaReward extends GachaPrize {
  id: Id
  userId?: Id
  rewardSuffix?: string
  shareStatus?: boolean
  createAt?: Moment
}

export interface GachaCountBill {
  billType: number
  /** 1 = gained. */
  operateType: number
  toyValue: number
  createAt: Moment
}

export const GachaBalanceAPI = held(results.post<GachaBalance>('/lottery/toy/balance'), 'residual', 'residualToy')
export const GachaConfigListAPI = alwaysList(post<GachaPrizeConfig[]>('/lottery/toy/configList'))
export const GachaRewardPageAPI = post<PageResult<GachaReward>, PageQuery & { querySelf: boolean }>(
  '/lottery/toy/page/reward',
)
export const GachaDrawAPI = alwaysList((draws: number) => postTo<GachaReward[]>('/lottery/toy/draw/')(draws, {}))

export const ToyBalanceAPI = held(results.postBare<GachaBalance>('/lottery/toy/balance'), 'residual', 'residualToy')
export const ToyExchangeAPI = results.postBare<unknown>('/lottery/toy/exchange')
export const ToyPageAPI = results.post<PageResult<GachaCountBill>, PageQuery>('/lottery/toy/page/toy')
export const ToyRewardPageAPI = results.post<PageResult<GachaReward>, PageQuery>('/lottery/toy/page/reward')
export const ToyDetailAPI = results.postBare<GachaReward>('/lottery/toy/detail/')
