import { BigNumber } from 'bignumber.js'
import { acceptAmount } from '#common/money/acceptAmount'
import { decimal, grouped, isTold, roundHalfUp, type AmountLike } from '#common/money/amounts'

/** An amount for reading, to the nearest cent. */
export const nearestCents = (amount: AmountLike) => (isTold(amount) ? grouped(roundHalfUp(amount, 2)) : '--')

/** Typed amounts are cut to two decimals, not rounded. */
export const cutToCents = (text: string) => text.replace(/(\.\d\d)\d+/, '$1')

export const acceptCents = (next: string, previous: string) => cutToCents(acceptAmount(next, previous))

export const acceptCount = (next: string, previous: string) => acceptAmount(next, previous, 0)

/** Rounded up to one decimal, so that a condition never reads shorter than it is. */
export const daysOf = (hours: AmountLike) => decimal(hours).div(24).decimalPlaces(1, BigNumber.ROUND_UP).toFixed()
