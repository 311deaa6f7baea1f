import { BigNumber } from 'bignumber.js'
import { acceptAmount } from '#common/money/acceptAmount'
import { asReceived, decimal, type AmountLike } from '#common/money/amounts'

/** An amount as the server told it; these pages have their own signs for none. */
export const exact = (amount: string | number | null | undefined, none = '-') => asReceived(amount, none)

/** Typed amounts are cut to two decimals, not rounded. */
export const cutToCents = (text: string) => text.replace(/(\.\d\d)\d+/, '$1')

export const acceptCents = (next: string, previous: string) => cutToCents(acceptAmount(next, previous))

export const acceptCount = (next: string, previous: string) => acceptAmount(next, previous, 0)

/** Rounded up to one decimal, so that a condition never reads shorter than it is. */
export const daysOf = (hours: AmountLike) => decimal(hours).div(24).decimalPlaces(1, BigNumber.ROUND_UP).toFixed()
