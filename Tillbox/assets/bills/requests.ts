import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { get, post, postTo } from '#shell/server'

/** 1 = came in, 0 = went out. */
export type Direction = 0 | 1

export interface Bill {
  id: Id
  /** What moved the money; see `businessNames`. */
  businessType?: number
  /** The server's own words for it. */
  description?: string
  /** Never negative. */
  amount?: Amount
  operationType?: Direction
  /** The same, as USDT and token bills name it. */
  operateType?: Direction
  createAt?: Moment
  /** The time of USDT bills. */
  createTime?: Moment
}

export interface Friend {
  displayName?: string
  portrait?: string
}

/** A bill with what its kind of business tells. */
export interface BillDetails extends Bill {
  /** The coin's symbol. */
  coin?: string
  /** Before fees. */
  originAmount?: Amount
  toAddr?: string
  toAddress?: string
  fromAddr?: string
  fromAddress?: string
  txHash?: string
  /** The network's name. */
  chain?: string
  /** As a fraction: 0.01 is 1 %. */
  redPacketFeeRate?: Amount
  redPacketGameFee?: Amount
  /** What a redemption cost, in Brix. */
  costFee?: Amount
  /** The record that caused the bill. */
  associationId?: Id
  /** The order behind it. */
  businessId?: Id
  extra?: { toUser?: Friend; fromUser?: Friend; remark?: string }
}

export interface BillQuery extends PageQuery {
  operationType?: Direction
  /** Only bills of this kind of business, or of these. */
  businessType?: number
  businessTypes?: number[]
}

export const brixBillPage = post<PageResult<Bill>, BillQuery>('/gral/brix/brixBillPage')

/** These two servers know the direction by another name. */
const withOperateType = <Query extends BillQuery>(query: Query) =>
  query.operationType === undefined ? query : { ...query, operateType: query.operationType }

const usdtPage = post<PageResult<Bill>, BillQuery>('/user/wallet/bill/page')
export const usdtBillPage = (query: BillQuery) => usdtPage(withOperateType(query))

type TokenBillQuery = BillQuery & { coin: number }
const tokenPage = post<PageResult<Bill>, TokenBillQuery>('/user/coin/billPage')
export const newTokenBillPage = (query: TokenBillQuery) => tokenPage(withOperateType(query))

export const brixBillDetail = postTo<BillDetails>('/gral/brix/bill/detail/')
export const billDetail = postTo<BillDetails>('/user/wallet/bill/detail/')
export const newTokenBillDetail = post<BillDetails, { id: string; coin: string }>('/user/coin/bill/detail')

/** The redeemed activation fee. */
export interface ActivationRedemption {
  id: Id
  amount?: Amount
  createAt?: Moment
}

/** Whether the activation fee can be redeemed now. */
export const activeRedemptionCheck = get<boolean>('/gral/brix/active/redemption/can')
export const activeRedemption = get('/gral/brix/active/redemption')
export const activeRedemptionDetail = get<ActivationRedemption>('/gral/brix/active/redemption/detail')
