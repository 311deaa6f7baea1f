import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { getBy, post } from '#shell/server'
import type { Bill } from '../../assets/bills/requests'

/** Energy conversion: the user puts in Vemm points, pledges Brix for them, and gets dividends in Brix. */

export interface DividendStatistic {
  exchangeCount?: Amount
  totalAcquireBrix?: Amount
  totalTransVemm?: Amount
  totalPledgeBrix?: Amount
  pledgeStatus?: number
}

/** Status of the pledge. A `held` pledge can be redeemed. While it is `redeeming`, the redemption can be cancelled. */
export const PledgeStatus = { held: 1, redeeming: 2 } as const

export interface ConversionOrder {
  exchangeOrderId: Id
  createAt?: Moment
  /** In Vemm points. */
  amount?: Amount
  pledgeBrixAmount?: Amount
}

export interface DividendOrder {
  exchangeOrderId?: Id
  /** 1 = not yet settled, 2 = settled. */
  exchangeOrderStatus?: number
  /** The dividend. It is 0 if the day's share was too small to be paid out. */
  brixAmount?: Amount
  exchangeTime?: Moment
}

export interface RedemptionQuote {
  pledgeVemmAmount?: Amount
  redemptionVemmAmount?: Amount
  pledgeBrixAmount?: Amount
  /** The full fee in Brix, the part of it that is waived, and the rest, which is charged. */
  needCommissionFee?: Amount
  mitigateCommissionFee?: Amount
  actualCommissionFee?: Amount
  actualRedemptionBrixAmount?: Amount
}

export interface RedemptionOrder {
  id: Id
  createAt?: Moment
  /** 1 = in progress, 2 = cancelled, 3 = redeemed. */
  redemptionStatus?: number
  redemptionVemmAmount?: Amount
  redemptionBrixAmount?: Amount
  needCommissionFee?: Amount
  actualRedemptionBrixAmount?: Amount
  actualReceiveBrixAmount?: Amount
  actualReceiveAt?: Moment
}

export const brixExchangeStatistic = post<DividendStatistic>('/gral/brix/brixExchangeStatistic')
export const vemmTransPage = post<PageResult<ConversionOrder>, PageQuery>('/gral/brix/vemmTransPage')
export const exchangeOrderPage = post<PageResult<Bill>, PageQuery>('/gral/brix/exchangeOrderPage')
export const gralBrixDetail = getBy<DividendOrder>('/gral/brix/detail/')

export const checkCanRedemption = post('/gral/brix/checkCanRedemption')
export const calculateRedemptionCommissionFee = post<RedemptionQuote>('/gral/brix/calculateRedemptionCommissionFee')
export const submitExchangeRedemption = post('/gral/brix/submitExchangeRedemption')
export const cancelExchangeRedemption = post('/gral/brix/cancelExchangeRedemption')
export const redemptionRecords = post<PageResult<RedemptionOrder>, PageQuery>('/gral/brix/redemptionRecords')
export const redemptionDetail = getBy<RedemptionOrder>('/gral/brix/redemptionDetail/')
