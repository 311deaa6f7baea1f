import { BigNumber } from 'bignumber.js'
import { amountText, decimal, type AmountLike } from '#common'

/** Amounts of coins as bills and token pages show them: never more than there is. */

export const formatAssetDp = (amount: AmountLike, places = 8) => amountText(amount, places)
export const formatAsset6 = (amount: AmountLike) => amountText(amount, 6)
export const formatAsset8 = (amount: AmountLike) => amountText(amount, 8)

/** For money: always with its cents. */
export const formatAsset2 = (amount: AmountLike) => decimal(amount).toFormat(2, BigNumber.ROUND_DOWN)
