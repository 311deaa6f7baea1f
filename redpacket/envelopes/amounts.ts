import { BigNumber } from 'bignumber.js'
import { decimal, groupThousands, isKnown, roundHalfUp, type AmountLike } from '#common/money/amounts'
import { numberIn, typeNumber } from '#common/money/useNumberField'

/** An amount for reading, to the nearest cent. */
export const nearestCents = (amount: AmountLike) => (isKnown(amount) ? groupThousands(roundHalfUp(amount, 2)) : '--')

/** An amount or a number out of a stored draft, as the field for it would take it. */
export const restored = (kept: unknown, places: number) => numberIn(typeNumber(String(kept ?? ''), '', { places }))

/** Rounded up to one decimal, so that a condition never reads shorter than it is. */
export const daysOf = (hours: AmountLike) => decimal(hours).div(24).decimalPlaces(1, BigNumber.ROUND_UP).toFixed()
