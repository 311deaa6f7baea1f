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

/** Amounts and prices of the order book have at most so many decimals. */
export const PLACES = 6

export const floorDecimals = (value: AmountLike, places = PLACES) => roundDown(value, places)

/** In lists and overviews. */
export const listFigure = (value: AmountLike) => (isKnown(value) ? formartNumByBigNumber(value) : '--')

/** On an order's own page and sheets. */
export const fullFigure = (value: AmountLike) => amountOrDash(value, PLACES)

export const withCoin = (figure: string, coin: string | null | undefined) => `${figure} ${coin ?? ''}`.trim()

export const rateText = (rate: AmountLike) => (isKnown(rate) ? `${amountOrZero(decimal(rate).times(100), 2)}%` : '--')

export const feeOf = (amount: AmountLike, rate: AmountLike) =>
  isKnown(amount) && isKnown(rate) ? decimal(amount).times(decimal(rate)) : undefined

export const withFee = (amount: AmountLike, rate: AmountLike) => feeOf(amount, rate)?.plus(decimal(amount))

/** A unit price travels as a binary number. Without its last digits, 3000 at 37 ÷ 3000 costs 37, not 36.9999. */
const NOISE_PLACES = 9

/** The price the other way round; none of a price of 0. */
export const inverse = (price: AmountLike) =>
  decimal(price).gt(0) ? decimal(1).div(decimal(price)).decimalPlaces(NOISE_PLACES) : undefined

/** An order as lists show it: Brix leads and the price is that of one Brix, whichever coin was put up. */
export function sidesOf(order: ListingOrder) {
  const { amount, unitPrice, tradeCoin, payCoin } = order
  const asked =
    isKnown(amount) && isKnown(unitPrice)
      ? decimal(amount).times(decimal(unitPrice)).decimalPlaces(NOISE_PLACES)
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

/** The Brix traded yesterday, of which the server tells only the worth. */
export function volumeText({ price, tradeAmountForYesterday: worth }: ListingCoinTradeInfo = {}) {
  if (!isKnown(price)) return '--'
  if (decimal(price).isZero()) return '0.00'
  return isKnown(worth) ? formartNumByBigNumber(roundDown(decimal(worth).div(decimal(price)), 2)) : '--'
}

export const isSameAddress = (one: string | null | undefined, other: string | null | undefined) =>
  Boolean(one) && one?.toLowerCase() === other?.toLowerCase()
