import {
  amountOrZero,
  decimal,
  amountOrDash,
  formartNumByBigNumber,
  isKnown,
  roundDown,
  type AmountLike,
} from '#common/money/amounts'
import { OrderType, type ListingCoinTradeInfo, type ListingOrder } from './records'

/** The maximum number of decimals of amounts and prices in the order book. */
export const PLACES = 6

export const floorDecimals = (value: AmountLike, places = PLACES) => roundDown(value, places)

/** An amount or price in lists and overviews. */
export const listFigure = (value: AmountLike) => (isKnown(value) ? formartNumByBigNumber(value) : '--')

/** An amount or price on an order's own page and in its sheets. */
export const fullFigure = (value: AmountLike) => amountOrDash(value, PLACES)

export const withCoin = (figure: string, coin: string | null | undefined) => `${figure} ${coin ?? ''}`.trim()

export const rateText = (rate: AmountLike) => (isKnown(rate) ? `${amountOrZero(decimal(rate).times(100), 2)}%` : '--')

export const feeOf = (amount: AmountLike, rate: AmountLike) =>
  isKnown(amount) && isKnown(rate) ? decimal(amount).times(decimal(rate)) : undefined

export const withFee = (amount: AmountLike, rate: AmountLike) => feeOf(amount, rate)?.plus(decimal(amount))

/**
 * The server sends unit prices as floating-point numbers. Rounding to this many decimals removes their error: 3000 at a
 * price of 37 ÷ 3000 costs 37, not 36.9999.
 */
const ROUNDING_PLACES = 9

/** The price in the other direction, for example BRIX per USDT instead of USDT per BRIX. Undefined for a price of 0. */
export const inverse = (price: AmountLike) =>
  decimal(price).gt(0) ? decimal(1).div(decimal(price)).decimalPlaces(ROUNDING_PLACES) : undefined

/** An order as lists show it: always the Brix, the USDT and the price per Brix, whichever coin the publisher offers. */
export function sidesOf(order: ListingOrder) {
  const { amount, unitPrice, tradeCoin, payCoin } = order
  const asked =
    isKnown(amount) && isKnown(unitPrice)
      ? decimal(amount).times(decimal(unitPrice)).decimalPlaces(ROUNDING_PLACES)
      : undefined
  const isBuy = order.orderType === OrderType.buy
  const [brixCoin, usdtCoin] = isBuy ? [payCoin, tradeCoin] : [tradeCoin, payCoin]
  return {
    isBuy,
    brixCoin,
    picture: isBuy ? order.payCoinImage : order.tradeCoinImage,
    brix: withCoin(listFigure(isBuy ? asked : amount), brixCoin),
    usdt: withCoin(isBuy ? amountOrDash(amount) : listFigure(asked), usdtCoin),
    price: `${listFigure(isBuy ? inverse(unitPrice) : unitPrice)} ${usdtCoin ?? ''}/${brixCoin ?? ''}`,
  }
}

/** The amount of Brix traded yesterday. The server sends only its worth in USDT. */
export function volumeText({ price, tradeAmountForYesterday: worth }: ListingCoinTradeInfo = {}) {
  if (!isKnown(price)) return '--'
  if (decimal(price).isZero()) return '0.00'
  return isKnown(worth) ? formartNumByBigNumber(roundDown(decimal(worth).div(decimal(price)), 2)) : '--'
}

export const isSameAddress = (one: string | null | undefined, other: string | null | undefined) =>
  Boolean(one) && one?.toLowerCase() === other?.toLowerCase()
