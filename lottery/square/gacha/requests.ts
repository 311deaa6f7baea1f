import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { missingAsZero } from '#shell/missingAsZero'
import { post, postTo, results } from '#shell/server'

export interface GachaBalance {
  /** The user's lucky value, now and in total. */
  residual?: Amount
  total?: Amount
  /** The draws that the user has left, and those already used. */
  residualToy?: Amount
  usedToy?: Amount
  /** The price of one draw, in lucky value. */
  needCount?: Amount
  /** How many prizes all users together have won. */
  rewardTotalCount?: Amount
}

export interface GachaPrize {
  name?: string
  nameEn?: string
  /** 0 Brix, 1 USDT, 2 envelopes, 3 gacha draws, 4 vouchers. */
  rewardType?: number
  /** 1 for the grand prize. */
  superReward?: number
  /** 1 for a surprise prize. */
  extType?: number
  amount?: Amount
  rewardImage?: string
  /** The value in dollars. */
  worthDesc?: string
}

export interface GachaPrizeConfig extends GachaPrize {
  /** The probability of winning this prize, from 0 to 1. */
  rate?: Amount
  /** 1 if the prize is shown to users. */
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
  /** 1 for gained draws, otherwise used ones. */
  operateType: number
  toyValue: number
  createAt: Moment
}

export const GachaBalanceAPI = missingAsZero(
  results.post<GachaBalance>('/lottery/toy/balance'),
  'residual',
  'residualToy',
)
export const GachaConfigListAPI = alwaysList(post<GachaPrizeConfig[]>('/lottery/toy/configList'))
export const GachaRewardPageAPI = post<PageResult<GachaReward>, PageQuery & { querySelf: boolean }>(
  '/lottery/toy/page/reward',
)
export const GachaDrawAPI = alwaysList((draws: number) => postTo<GachaReward[]>('/lottery/toy/draw/')(draws, {}))

export const ToyBalanceAPI = missingAsZero(
  results.postBare<GachaBalance>('/lottery/toy/balance'),
  'residual',
  'residualToy',
)
export const ToyExchangeAPI = results.postBare<unknown>('/lottery/toy/exchange')
export const ToyPageAPI = results.post<PageResult<GachaCountBill>, PageQuery>('/lottery/toy/page/toy')
export const ToyRewardPageAPI = results.post<PageResult<GachaReward>, PageQuery>('/lottery/toy/page/reward')
export const ToyDetailAPI = results.postBare<GachaReward>('/lottery/toy/detail/')
