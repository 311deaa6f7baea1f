import { BigNumber } from 'bignumber.js'
import { decimal, groupThousands, isKnown, roundHalfUp, type AmountLike } from '#common/money/amounts'
import { numberIn, typeNumber } from '#common/money/useNumberField'

/** The text of an amount, rounded to two decimals. */
export const nearestCents = (amount: AmountLike) => (isKnown(amount) ? groupThousands(roundHalfUp(amount, 2)) : '--')

/** Turns a number from a stored draft into text that its field accepts. */
export const restoreNumber = (kept: unknown, places: number) => numberIn(typeNumber(String(kept ?? ''), '', { places }))

/** Converts hours to days. Rounds up to one decimal, so that a condition never seems shorter than it is. */
export const daysOf = (hours: AmountLike) => decimal(hours).div(24).decimalPlaces(1, BigNumber.ROUND_UP).toFixed()
