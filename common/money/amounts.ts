import { BigNumber } from 'bignumber.js'

export type AmountLike = string | number | BigNumber | null | undefined

/** Converts to a decimal; 0 if it is not a number. */
export function decimal(value: AmountLike): BigNumber {
  const amount = new BigNumber(value ?? 0)
  return amount.isFinite() ? amount : new BigNumber(0)
}

/** An amount with at most `places` decimals, rounded towards zero, without trailing zeros: 12.3, never 12.3000. */
export const roundDown = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_DOWN).toFixed()

/** Whether the server has sent this amount. `null`, '' and anything that isn't a number count as missing. */
export const isKnown = (value: AmountLike): boolean => new BigNumber(value ?? NaN).isFinite()

/** An amount for display, rounded down, with its thousands grouped: 16,208.2178. "0" if it is missing. */
export const amountOrZero = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_DOWN).toFormat()

/** Like `amountOrZero`, but "--" if the amount is missing. By default with up to 18 decimals, the most that a coin has. */
export const amountOrDash = (value: AmountLike, places = 18): string =>
  isKnown(value) ? amountOrZero(value, places) : '--'

/** An amount exactly as the server sent it, such as 12345.60, but never with an exponent. `none` if it is missing. */
export function digitsAsSent(value: string | number | null | undefined, none = '--'): string {
  if (!isKnown(value)) return none
  return /e/i.test(String(value)) ? decimal(value).toFixed() : String(value)
}

/** Groups the thousands of a formatted amount and keeps all its digits: 12,345.60. */
export const groupThousands = (amount: string): string =>
  amount.replace(/\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','))

/** Like `digitsAsSent`, with the thousands grouped: 12,345.60. */
export const amountAsSent = (value: string | number | null | undefined, none?: string): string =>
  groupThousands(digitsAsSent(value, none))

/** Puts a sign before a formatted amount, unless that is "--". */
export const withSign = (sign: string, amount: string): string => (amount === '--' ? amount : sign + amount)

/** An amount with at most `places` decimals, rounded to the nearest, without trailing zeros. */
export const roundHalfUp = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_HALF_UP).toFixed()

/** Converts a fraction to percent, without the "%". Pass `roundDown` or `roundHalfUp` to get at most two decimals. */
export function percentOf(fraction: AmountLike, round?: typeof roundDown): string {
  const percent = decimal(fraction).times(100)
  return round ? round(percent, 2) : percent.toFixed()
}

/**
 * An amount for display, rounded down to 4 decimals, with its thousands grouped: 1,234.5. "0.00" if it is zero or missing.
 * With `scaled`, the amount is in units of 10^-18 and gets 6 decimals.
 */
export function formartNumByBigNumber(value: AmountLike, scaled = false): string {
  const amount = decimal(value)
  if (amount.isZero()) return '0.00'
  const [own, places] = scaled ? [amount.div('1e18'), 6] : [amount, 4]
  return own.decimalPlaces(places, BigNumber.ROUND_DOWN).toFormat()
}
