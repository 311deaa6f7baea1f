import { BigNumber } from 'bignumber.js'
import { amountOrDash, decimal, formartNumByBigNumber, isKnown, type AmountLike } from '#common'

/** Amounts of coins as bills and token pages show them: rounded down, and "--" for one that was not told. */

export const formatAssetDp = (amount: AmountLike, places = 8) => amountOrDash(amount, places)
export const formatAsset6 = (amount: AmountLike) => amountOrDash(amount, 6)
export const formatAsset8 = (amount: AmountLike) => amountOrDash(amount, 8)

/** For money: always with its cents. */
export const formatAsset2 = (amount: AmountLike) =>
  isKnown(amount) ? decimal(amount).toFormat(2, BigNumber.ROUND_DOWN) : '--'

/** For what the user has: four places, and "0.00" for nothing. */
export const formatBalance = (amount: AmountLike) => (isKnown(amount) ? formartNumByBigNumber(amount) : '--')
