import { BigNumber } from 'bignumber.js'
import { amountOrDash, decimal, formartNumByBigNumber, isKnown, type AmountLike } from '#common'

/** Formats of amounts on bills and token pages: rounded down, "--" for a missing amount. */

export const formatAssetDp = (amount: AmountLike, places = 8) => amountOrDash(amount, places)
export const formatAsset6 = (amount: AmountLike) => amountOrDash(amount, 6)
export const formatAsset8 = (amount: AmountLike) => amountOrDash(amount, 8)

/** For values in dollars: always two decimals. */
export const formatAsset2 = (amount: AmountLike) =>
  isKnown(amount) ? decimal(amount).toFormat(2, BigNumber.ROUND_DOWN) : '--'

/** For balances: up to four decimals, "0.00" for zero. */
export const formatBalance = (amount: AmountLike) => (isKnown(amount) ? formartNumByBigNumber(amount) : '--')
