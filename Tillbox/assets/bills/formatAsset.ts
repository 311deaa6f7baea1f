import { BigNumber } from 'bignumber.js'
import { decimal, formartNumByBigNumber, isTold, toldAmount, type AmountLike } from '#common'

/** Amounts of coins as bills and token pages show them: rounded down, and "--" for one that was not told. */

export const formatAssetDp = (amount: AmountLike, places = 8) => toldAmount(amount, places)
export const formatAsset6 = (amount: AmountLike) => toldAmount(amount, 6)
export const formatAsset8 = (amount: AmountLike) => toldAmount(amount, 8)

/** For money: always with its cents. */
export const formatAsset2 = (amount: AmountLike) =>
  isTold(amount) ? decimal(amount).toFormat(2, BigNumber.ROUND_DOWN) : '--'

/** For what the user has: four places, and "0.00" for nothing. */
export const formatBalance = (amount: AmountLike) => (isTold(amount) ? formartNumByBigNumber(amount) : '--')
