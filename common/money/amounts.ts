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

/** The same for reading, with its thousands grouped: 16,208.2178. */
export const amountText = (value: AmountLike, places: number): string =>
  decimal(value).decimalPlaces(places, BigNumber.ROUND_DOWN).toFormat()

/** Whether the server has told this figure: `null`, the empty text and whatever is no number tell nothing. */
export const isTold = (value: AmountLike): boolean => new BigNumber(value ?? NaN).isFinite()

/** `amountText` for a figure that the server may not have told: "--" then, never 0. */
export const toldAmount = (value: AmountLike, places: number): string =>
  isTold(value) ? amountText(value, places) : '--'

/** The same with all the places that a coin can have. */
export const exactAmount = (value: AmountLike): string => toldAmount(value, 18)

/** An amount with the very digits that the server sent, 12345.60 as that, but never with an exponent; else `none`. */
export function asReceived(value: string | number | null | undefined, none = '--'): string {
  if (!isTold(value)) return none
  return /e/i.test(String(value)) ? decimal(value).toFixed() : String(value)
}

/** A written amount with its thousands grouped and every digit kept: 12,345.60. */
export const grouped = (amount: string): string =>
  amount.replace(/\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','))

/** `asReceived` for reading, with its thousands grouped. */
export const inFull = (value: string | number | null | undefined, none?: string): string =>
  grouped(asReceived(value, none))

/** A written amount behind its sign. One that was not told has none. */
export const signed = (sign: string, amount: string): string => (amount === '--' ? amount : sign + amount)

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
