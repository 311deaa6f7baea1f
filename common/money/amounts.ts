import { BigNumber } from 'bignumber.js'

export type AmountLike = string | number | BigNumber | null | undefined

/** The decimal value; 0 for what is no number. */
export function decimal(value: AmountLike): BigNumber {
  const amount = new BigNumber(value ?? 0)
  return amount.isFinite() ? amount : new BigNumber(0)
}

/** An amount with at most so many places, rounded towards zero, without trailing zeros: 12.3, never 12.3000. */
export const roundDown = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_DOWN).toFixed()

/** Whether the server has sent this figure: `null`, the empty text and whatever is no number don't count. */
export const isKnown = (value: AmountLike): boolean => new BigNumber(value ?? NaN).isFinite()

/** An amount to read, rounded down, with its thousands grouped: 16,208.2178. A missing one is 0. */
export const amountOrZero = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_DOWN).toFormat()

/** The same, but a missing one is "--". By default with all the places that a coin can have. */
export const amountOrDash = (value: AmountLike, places = 18): string =>
  isKnown(value) ? amountOrZero(value, places) : '--'

/** An amount exactly as the server sent it, 12345.60, but never with an exponent. A missing one is `none`. */
export function digitsAsSent(value: string | number | null | undefined, none = '--'): string {
  if (!isKnown(value)) return none
  return /e/i.test(String(value)) ? decimal(value).toFixed() : String(value)
}

/** Groups the thousands of a written amount and keeps every digit: 12,345.60. */
export const groupThousands = (amount: string): string =>
  amount.replace(/\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','))

/** The same as `digitsAsSent`, with the thousands grouped: 12,345.60. */
export const amountAsSent = (value: string | number | null | undefined, none?: string): string =>
  groupThousands(digitsAsSent(value, none))

/** Puts a sign before a written amount, unless that is "--". */
export const withSign = (sign: string, amount: string): string => (amount === '--' ? amount : sign + amount)

/** An amount with at most so many places, rounded to the nearest. */
export const roundHalfUp = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_HALF_UP).toFixed()

/** A fraction in percent, without the sign: exactly, or in two places by `roundDown` or `roundHalfUp`. */
export function percentOf(fraction: AmountLike, round?: typeof roundDown): string {
  const percent = decimal(fraction).times(100)
  return round ? round(percent, 2) : percent.toFixed()
}

/** An amount rounded down and grouped (1,234.5); "0.00" for none. `scaled` amounts come in units of 10^-18. */
export function formartNumByBigNumber(value: AmountLike, scaled = false): string {
  const amount = decimal(value)
  if (amount.isZero()) return '0.00'
  const [own, places] = scaled ? [amount.div('1e18'), 6] : [amount, 4]
  return own.decimalPlaces(places, BigNumber.ROUND_DOWN).toFormat()
}
