import type { Moment } from '#common/format/time'
import type { Amount, Id, PageQuery } from '#common/server/records'

/** The publisher of a buy order offers USDT for Brix; the publisher of a sell order offers Brix for USDT. */
export const OrderType = { buy: 1, sell: 2 } as const
export const OrderStatus = { listed: 1, dealt: 2, expired: 3, delisted: 4 } as const
/** The last action on an order. */
export const Operation = { claimed: 0, relisted: 2 } as const

export interface ListingOrder {
  id: Id
  orderType: number
  orderStatus: number
  publisher: string
  trader?: string
  /** The address of the only user who may take a private order. */
  designatedTrader?: string
  /** What the publisher offers, in the trade coin. */
  amount: Amount
  /** What a taker pays without the fee, in the pay coin. */
  needPayAmount: Amount
  /** Pay coin per trade coin. */
  unitPrice: Amount
  tradeCoin: string
  tradeCoinType: number
  tradeCoinToken: string
  payCoin: string
  payCoinType: number
  payCoinToken: string
  /** The coins' pictures: lists return `…Image`, the detail returns `…Logo`. */
  tradeCoinImage?: string
  payCoinImage?: string
  tradeCoinLogo?: string
  payCoinLogo?: string
  chainId: Id
  /** The publisher's fee rate and fee. The taker's fee rate is `payCoinFeeRate`. */
  feeRate: Amount
  fee: Amount
  payCoinFeeRate: Amount
  createAt: Moment
  updateAt: Moment
  timeOut: Moment
  /** Whether the coins of an expired order have been claimed back. */
  timeOutReceive: boolean
  operationType?: number
  operationTime?: Moment
}

export interface OrderFilter {
  orderStatus?: number | ''
  orderType?: number
  orderByNum?: string
  /**
   * 0 = orders that the user has published, 1 = private orders that only the user may take, 2 = the user's filled
   * orders. If it is missing, the server returns the orders of the market.
   */
  queryType?: 0 | 1 | 2
  timeOutReceive?: boolean | ''
}
export type OrderQuery = PageQuery & OrderFilter

export interface NewOrder {
  payCoinToken: string
  payCoinType: number
  payCoin: string
  tradeCoinToken: string
  tradeCoinType: number
  tradeCoin: string
  amount: Amount
  unitPrice: number
  orderType: number
  chainId: Id
  timeOut: number
  designatedTrader?: string
}

export interface ListingCoinTradeInfo {
  /** USDT per Brix. */
  price?: Amount
  /** In USDT. */
  tradeAmountForYesterday?: Amount
  totalAmount?: Amount
  marketWorth?: Amount
  coinToken?: string
}

/** The lowest and the highest price allowed, in USDT per Brix. They apply only while `status` is 1. */
export interface PriceLimit {
  limitPrice: Amount
  upperLimit: Amount
  status: number
}

/**
 * trade = the user's deals as the publisher, pay = the user's deals as the taker, receive = expired orders that were
 * claimed back, waitReceive = expired orders that can still be claimed back.
 */
export type TradeKind = 'trade' | 'pay' | 'receive' | 'waitReceive'

export type ListingTradeData = Partial<
  Record<'orderCount' | `${TradeKind}OrderCount`, number> & Record<`${TradeKind}${'Brix' | 'Usdt'}Amount`, Amount>
>

export type ChartRange = { month: number } | { year: number }

export interface ChartRow {
  tradeDate?: Moment
  tradeAvgPrice?: Amount
}
