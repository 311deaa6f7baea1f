import { decimal, type Amount } from '#common'

/** The rules of the quantity field. Quantities are never rounded and have no maximum here: the server checks them. */

/** Formats an amount for the field, without an exponent. Plain digits from the server are kept as they are. */
export const asQuantity = (amount: Amount | undefined) =>
  typeof amount === 'string' && /^[\d.]+$/.test(amount) ? amount : decimal(amount).toFixed()

export const atLeast = (quantity: Amount | undefined, min: Amount | undefined) =>
  asQuantity(decimal(quantity).lt(decimal(min)) ? min : quantity)

export const stepped = (quantity: string, step: 1 | -1, min: Amount | undefined) =>
  atLeast(decimal(quantity).plus(step).toFixed(), min)
