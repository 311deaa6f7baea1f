import { isShort } from '#common/action/funds'
import { decimal, type AmountLike } from '#common/money/amounts'
import { floorDecimals, isSameAddress } from '../figures'
import type { PriceLimit } from '../records'

/** How the two amounts and the price of a new order keep in step. Each rule gives the form after one thing the user does. */

export type Side = 'brix' | 'usdt'

export interface Form {
  brix: string
  usdt: string
  /** USDT per Brix. */
  price: string
  /** The price stands and an amount follows it. Otherwise the price follows the two amounts. */
  isFixed: boolean
  /** The amount field that the user was in last. */
  last: Side
  /** The amount that the form has worked out itself. No price is derived from it: it was cut to six places. */
  computed?: Side
}

export const emptyForm: Form = { brix: '', usdt: '', price: '', isFixed: false, last: 'brix' }

const otherOf = (side: Side): Side => (side === 'brix' ? 'usdt' : 'brix')
const isPositive = (value: AmountLike) => decimal(value).gt(0)
const fieldText = (value: AmountLike) => (isPositive(floorDecimals(value)) ? floorDecimals(value) : '')
const ratioOf = ({ brix, usdt }: Form) => decimal(usdt).div(brix)

const derivesPrice = (form: Form) => !form.isFixed && !form.computed && isPositive(form.brix) && isPositive(form.usdt)

/** The other amount follows from this one and the price. */
function follow(form: Form, side: Side): Form {
  const [amount, price] = [decimal(form[side]), decimal(form.price)]
  const text = fieldText(side === 'brix' ? amount.times(price) : price.isZero() ? 0 : amount.div(price))
  return { ...form, [otherOf(side)]: text, computed: text ? otherOf(side) : undefined }
}

/** The bound that this price lies beyond, if one applies. */
export function crossedBound(price: AmountLike, bounds: PriceLimit | undefined) {
  if (bounds?.status !== 1) return undefined
  if (decimal(price).gt(bounds.upperLimit)) return bounds.upperLimit
  return decimal(price).lt(bounds.limitPrice) ? bounds.limitPrice : undefined
}

export const enterAmount = (form: Form, side: Side): Form => ({ ...form, last: side })

export function typeAmount(before: Form, side: Side, text: string): Form {
  const form = { ...before, [side]: text, last: side, computed: before.computed === side ? undefined : before.computed }
  if (text === '') return form.computed ? follow(form, side) : { ...form, price: form.isFixed ? form.price : '' }
  // "0" and "0." are on the way to 0.05.
  if (!isPositive(text)) return form
  if (derivesPrice(form)) return { ...form, price: fieldText(ratioOf(form)) }
  return form.isFixed || isPositive(form.price) ? follow(form, side) : form
}

/** Only now do the bounds apply: on the way to 12.5, the "1" and the "12" are no offers. */
export function leaveAmount(form: Form, side: Side, bounds: PriceLimit | undefined): Form {
  if (form[side] && !isPositive(form[side])) return leaveAmount(typeAmount(form, side, ''), side, bounds)
  const bound = derivesPrice(form) ? crossedBound(ratioOf(form), bounds) : undefined
  if (bound !== undefined) return follow({ ...form, price: decimal(bound).toFixed(), isFixed: true }, side)
  return { ...form, isFixed: isPositive(form.price) }
}

/** Typed, filled in or stepped. */
export function setPrice(before: Form, price: string): Form {
  const form = { ...before, price, isFixed: true }
  const leading = [form.last, otherOf(form.last)].find((side) => isPositive(form[side]))
  return leading ? follow({ ...form, last: leading }, leading) : form
}

export const leavePrice = (form: Form): Form => ({ ...form, isFixed: isPositive(form.price) })

/** One per cent up or down. A step may cross a bound, but not start from it. */
export function stepPrice(form: Form, step: 1 | -1, bounds: PriceLimit | undefined): Form | 'at the bound' {
  const price = decimal(form.price)
  if (price.isZero()) return form
  if (bounds?.status === 1 && (step > 0 ? price.gte(bounds.upperLimit) : price.lte(bounds.limitPrice))) {
    return 'at the bound'
  }
  return setPrice(form, fieldText(price.times(100 + step).div(100)))
}

/**
 * What the two amounts make of a Brix. An amount that was worked out from a bound has been cut to six places, by which the
 * price would lie a hair beside it.
 */
export function exactPrice(form: Form, bounds: PriceLimit | undefined) {
  const follows = (price: AmountLike, side: Side) =>
    decimal(follow({ ...form, price: decimal(price).toFixed() }, side)[otherOf(side)]).eq(form[otherOf(side)])
  const limits = bounds?.status === 1 ? [bounds.limitPrice, bounds.upperLimit] : []
  const bound = limits.find((limit) => follows(limit, 'brix') || follows(limit, 'usdt'))
  return bound === undefined ? ratioOf(form) : decimal(bound)
}

export const isComplete = (form: Form) => [form.brix, form.usdt, form.price].every(isPositive)

/** What so much takes from the balance. */
export const costOf = (amount: AmountLike, rate: AmountLike) => decimal(amount).times(decimal(rate).plus(1))

/** Why so much of this coin can't be put up. */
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
