import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { get, post, postTo } from '#shell/server'

/** 1 = income, 0 = expense. */
export type Direction = 0 | 1

export interface Bill {
  id: Id
  /** Why the money moved: see `businessNames`. */
  businessType?: number
  /** The title, if the server sends one. */
  description?: string
  /** Never negative. The direction says whether it is income or an expense. */
  amount?: Amount
  operationType?: Direction
  /** USDT and token bills send the direction under this name. */
  operateType?: Direction
  createAt?: Moment
  /** USDT bills send the time under this name. */
  createTime?: Moment
}

export interface Friend {
  displayName?: string
  portrait?: string
}

/** A bill with all details. Most of them are only sent for some business types. */
export interface BillDetails extends Bill {
  /** The coin's symbol. */
  coin?: string
  /** The amount before fees. */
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
  /** The fee of a redemption, in Brix. */
  costFee?: Amount
  /** The id of the record that caused the bill. */
  associationId?: Id
  /** The id of the order that caused the bill. */
  businessId?: Id
  extra?: { toUser?: Friend; fromUser?: Friend; remark?: string }
}

export interface BillQuery extends PageQuery {
  operationType?: Direction
  /** Only bills of this business type. */
  businessType?: number
  /** Only bills of these business types. */
  businessTypes?: number[]
}

export const brixBillPage = post<PageResult<Bill>, BillQuery>('/gral/brix/brixBillPage')

/** The endpoints for USDT and token bills expect `operationType` under another name. */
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

/** The redemption of the Brix activation fee. */
export interface ActivationRedemption {
  id: Id
  amount?: Amount
  createAt?: Moment
}

/** Whether the activation fee can be redeemed now. */
export const activeRedemptionCheck = get<boolean>('/gral/brix/active/redemption/can')
export const activeRedemption = get('/gral/brix/active/redemption')
export const activeRedemptionDetail = get<ActivationRedemption>('/gral/brix/active/redemption/detail')
