import { BigNumber } from 'bignumber.js'
import { amountOrZero, BRIX, decimal, isKnown, type AmountLike } from '#common'
import { payTerms } from '../money'
import type { CityUpgradeInfo, SlotPurchase, SlotType } from './requests'

export const unitPrice = (info: CityUpgradeInfo | undefined, type: SlotType, coinType: number) =>
  info?.[`${type}${coinType === BRIX ? 'Brix' : 'Usdt'}Unit`]

/** Returns the price of all slots together. The discount isn't applied here: it is only sent with the order. */
export const totalText = (unit: AmountLike, count: number) =>
  isKnown(unit) ? amountOrZero(decimal(unit).times(count), 4) : '--'

/**
 * Returns the user's balance. A missing balance counts as 0, because the server leaves out coins that the user doesn't
 * have.
 */
export function balanceText(info: CityUpgradeInfo | undefined, coinType: number) {
  if (!info) return '--'
  const [balance, places] = coinType === BRIX ? [info.brixBalance, 4] : [info.usdtBalance, 2]
  return decimal(balance || 0).toFormat(places, BigNumber.ROUND_DOWN)
}

interface Choice {
  cityId: string
  type: SlotType
  coinType: number
  count: number
}

/** Returns the body of the payment request. Undefined if the price is unknown or the user has chosen 0 slots. */
export function slotPurchase(
  info: CityUpgradeInfo | undefined,
  { cityId, type, coinType, count }: Choice,
): SlotPurchase | undefined {
  const price = unitPrice(info, type, coinType)
  if (!info || !isKnown(price) || count < 1) return
  return { cityId, upgradeCount: count, price, ...payTerms(coinType, info), orderType: type === 'normal' ? 2 : 3 }
}
