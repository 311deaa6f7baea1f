import { isShort } from '#common/action/funds'
import { decimal, type AmountLike } from '#common/money/amounts'
import { floorDecimals, isSameAddress } from '../figures'
import type { PriceLimit } from '../records'

/**
 * Keeps the two amounts and the price of a new order consistent. Each function takes the form, and returns it as it is
 * after one input of the user.
 */

export type Side = 'brix' | 'usdt'

export interface Form {
  brix: string
  usdt: string
  /** USDT per Brix. */
  price: string
  /**
   * If true, the price is fixed, and changing one amount changes the other. If false, the price is computed from the
   * amounts.
   */
  isPriceFixed: boolean
  /** The amount field that had the focus last. */
  lastSide: Side
  /** The amount that was computed, not typed. No price is computed from it, since it is rounded to six decimals. */
  computedSide?: Side
}

export const emptyForm: Form = { brix: '', usdt: '', price: '', isPriceFixed: false, lastSide: 'brix' }

const otherOf = (side: Side): Side => (side === 'brix' ? 'usdt' : 'brix')
const isPositive = (value: AmountLike) => decimal(value).gt(0)
const fieldText = (value: AmountLike) => (isPositive(floorDecimals(value)) ? floorDecimals(value) : '')
const ratioOf = ({ brix, usdt }: Form) => decimal(usdt).div(brix)

const derivesPrice = (form: Form) =>
  !form.isPriceFixed && !form.computedSide && isPositive(form.brix) && isPositive(form.usdt)

/** Computes the other amount from this one and the price. */
function computeOther(form: Form, side: Side): Form {
  const [amount, price] = [decimal(form[side]), decimal(form.price)]
  const text = fieldText(side === 'brix' ? amount.times(price) : price.isZero() ? 0 : amount.div(price))
  return { ...form, [otherOf(side)]: text, computedSide: text ? otherOf(side) : undefined }
}

/** The limit that this price exceeds or falls below. Undefined if it is in range, or if no limits apply. */
export function crossedBound(price: AmountLike, bounds: PriceLimit | undefined) {
  if (bounds?.status !== 1) return undefined
  if (decimal(price).gt(bounds.upperLimit)) return bounds.upperLimit
  return decimal(price).lt(bounds.limitPrice) ? bounds.limitPrice : undefined
}

export const enterAmount = (form: Form, side: Side): Form => ({ ...form, lastSide: side })

export function typeAmount(before: Form, side: Side, text: string): Form {
  const form = {
    ...before,
    [side]: text,
    lastSide: side,
    computedSide: before.computedSide === side ? undefined : before.computedSide,
  }
  if (text === '')
    return form.computedSide ? computeOther(form, side) : { ...form, price: form.isPriceFixed ? form.price : '' }
  // The user may still be typing "0.05", so a "0." doesn't change the other fields yet.
  if (!isPositive(text)) return form
  if (derivesPrice(form)) return { ...form, price: fieldText(ratioOf(form)) }
  return form.isPriceFixed || isPositive(form.price) ? computeOther(form, side) : form
}

/**
 * Called when an amount field loses the focus. Only now do the price limits apply: while the user types 12.5, the field
 * holds "1" and "12" first.
 */
export function leaveAmount(form: Form, side: Side, bounds: PriceLimit | undefined): Form {
  if (form[side] && !isPositive(form[side])) return leaveAmount(typeAmount(form, side, ''), side, bounds)
  const bound = derivesPrice(form) ? crossedBound(ratioOf(form), bounds) : undefined
  if (bound !== undefined) return computeOther({ ...form, price: decimal(bound).toFixed(), isPriceFixed: true }, side)
  return { ...form, isPriceFixed: isPositive(form.price) }
}

/** Sets a price that the user has typed, filled in or stepped, and computes one of the amounts from it. */
export function setPrice(before: Form, price: string): Form {
  const form = { ...before, price, isPriceFixed: true }
  const leading = [form.lastSide, otherOf(form.lastSide)].find((side) => isPositive(form[side]))
  return leading ? computeOther({ ...form, lastSide: leading }, leading) : form
}

export const leavePrice = (form: Form): Form => ({ ...form, isPriceFixed: isPositive(form.price) })

/**
 * Raises or lowers the price by 1 %. A step may cross a price limit, but then no further step in that direction is
 * possible.
 */
export function stepPrice(form: Form, step: 1 | -1, bounds: PriceLimit | undefined): Form | 'at the bound' {
  const price = decimal(form.price)
  if (price.isZero()) return form
  if (bounds?.status === 1 && (step > 0 ? price.gte(bounds.upperLimit) : price.lte(bounds.limitPrice))) {
    return 'at the bound'
  }
  return setPrice(form, fieldText(price.times(100 + step).div(100)))
}

/**
 * The price per Brix that the two amounts result in. If an amount was computed from a price limit, returns that limit: the
 * amount is rounded, so dividing the two would give a price slightly off the limit.
 */
export function exactPrice(form: Form, bounds: PriceLimit | undefined) {
  const leadsToAmounts = (price: AmountLike, side: Side) =>
    decimal(computeOther({ ...form, price: decimal(price).toFixed() }, side)[otherOf(side)]).eq(form[otherOf(side)])
  const limits = bounds?.status === 1 ? [bounds.limitPrice, bounds.upperLimit] : []
  const bound = limits.find((limit) => leadsToAmounts(limit, 'brix') || leadsToAmounts(limit, 'usdt'))
  return bound === undefined ? ratioOf(form) : decimal(bound)
}

export const isComplete = (form: Form) => [form.brix, form.usdt, form.price].every(isPositive)

/** The amount plus its fee. */
export const costOf = (amount: AmountLike, rate: AmountLike) => decimal(amount).times(decimal(rate).plus(1))

/** Why the user can't offer this amount of the coin. Undefined if they can. */
export function faultOf(
  amount: string,
  coin: { balance: AmountLike; tradeFee: AmountLike; listingLimitAmount: AmountLike } | undefined,
) {
  if (!coin || !isPositive(amount)) return undefined
  if (isShort(coin.balance, costOf(amount, coin.tradeFee))) return 'balance'
  return decimal(amount).lt(decimal(coin.listingLimitAmount)) ? 'minimum' : undefined
}

export const isTakerAddress = (address: string, own: string | undefined) =>
  /^(0x)?[\da-f]{40}$/i.test(address) && !isSameAddress(address.slice(-40), own?.slice(-40))
