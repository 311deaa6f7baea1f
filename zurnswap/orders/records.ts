import type { Moment } from '#common/format/time'
import type { Amount, Id, PageQuery } from '#common/server/records'

/** A buy order puts up USDT for Brix, a sell order Brix for USDT. */
export const OrderType = { buy: 1, sell: 2 } as const
export const OrderStatus = { listed: 1, dealt: 2, expired: 3, delisted: 4 } as const
/** What was last done to an order. */
export const Operation = { claimed: 0, relisted: 2 } as const

export interface ListingOrder {
  id: Id
  orderType: number
  orderStatus: number
  publisher: string
  trader?: string
  /** The only one who may take it. */
  designatedTrader?: string
  /** What the publisher has put up, in the trade coin. */
  amount: Amount
  /** What a taker pays for it before the fee, in the pay coin. */
  needPayAmount: Amount
  /** Pay coin per trade coin. */
  unitPrice: Amount
  tradeCoin: string
  tradeCoinType: number
  tradeCoinToken: string
  payCoin: string
  payCoinType: number
  payCoinToken: string
  /** Lists name the coins' pictures `…Image`, the detail `…Logo`. */
  tradeCoinImage?: string
  payCoinImage?: string
  tradeCoinLogo?: string
  payCoinLogo?: string
  chainId: Id
  /** The publisher's rate and fee, and the taker's rate. */
  feeRate: Amount
  fee: Amount
  payCoinFeeRate: Amount
  createAt: Moment
  updateAt: Moment
  timeOut: Moment
  /** It has expired, and its coins have been claimed back. */
  timeOutReceive: boolean
  operationType?: number
  operationTime?: Moment
}

export interface OrderFilter {
  orderStatus?: number | ''
  orderType?: number
  orderByNum?: string
  /** The user's own: 0 published, 1 received, 2 dealt. Without it, the market. */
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

/** In USDT per Brix. The bounds apply while `status` is 1. */
export interface PriceLimit {
  limitPrice: Amount
  upperLimit: Amount
  status: number
}

/** Deals as publisher and as taker; expired orders that were claimed back, and that wait for it. */
export type TradeKind = 'trade' | 'pay' | 'receive' | 'waitReceive'

export type ListingTradeData = Partial<
  Record<'orderCount' | `${TradeKind}OrderCount`, number> & Record<`${TradeKind}${'Brix' | 'Usdt'}Amount`, Amount>
>

export type ChartRange = { month: number } | { year: number }

export interface ChartRow {
  tradeDate?: Moment
  tradeAvgPrice?: Amount
}
