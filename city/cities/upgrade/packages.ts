import { BRIX, decimal, isKnown, listOf, USDT } from '#common'
import type { GroupUpgradeInfo, UpgradeMealVo } from './requests'

export const PERMANENT = 100

/** Nothing lies above level 5 for good. */
export const isFinal = (info: GroupUpgradeInfo) => Number(info.groupLevel) === 5 && Number(info.mealType) === PERMANENT

/** Packages count their coins from 0, everything else from 1. One that names no coin is not offered. */
export const packagesIn = (coinType: number, meals: UpgradeMealVo[] | undefined) =>
  listOf(meals).filter((meal) => isKnown(meal.coinType) && [BRIX, USDT][Number(meal.coinType)] === coinType)

/** A rate that the server hasn't told makes nothing free. */
const rateOf = ({ discountRate }: UpgradeMealVo) => decimal(isKnown(discountRate) ? discountRate : 1)

export const priceToPay = (meal: UpgradeMealVo) => decimal(meal.price).times(rateOf(meal))

export const isFree = (meal: UpgradeMealVo) => isKnown(meal.price) && priceToPay(meal).isZero()

export const isDiscounted = (meal: UpgradeMealVo) => rateOf(meal).gt(0) && rateOf(meal).lt(1)

/** What is left of the current service counts towards the price; a surplus is not refunded. */
export function amountDue(meal: UpgradeMealVo) {
  const due = priceToPay(meal).minus(decimal(meal.remainingPrice))
  return due.isNegative() ? decimal(0) : due
}

export const canBuy = (meal: UpgradeMealVo | undefined) => Number(meal?.buyStatus) === 1 && isKnown(meal?.price)

/** The wanted package, or the one like it of another coin or level; never one of another kind. Else the first. */
export function chosenOf(
  meals: UpgradeMealVo[],
  wanted: UpgradeMealVo | undefined,
  kindOf: (meal: UpgradeMealVo) => string,
): UpgradeMealVo | undefined {
  const offered = meals.filter(canBuy)
  if (!wanted) return offered[0]
  return offered.find(({ id }) => id === wanted.id) ?? offered.find((meal) => kindOf(meal) === kindOf(wanted))
}

/** Without a City: a level can be renewed unless it is permanent, and none below it can be bought. */
export function isLevelOpen(level: number, info: GroupUpgradeInfo) {
  const above = Number(level) - Number(info.groupLevel ?? 0)
  return above > 0 || (above === 0 && Number(info.mealType) !== PERMANENT)
}

/** In a City: only a higher level can be bought, whatever the server says. */
export const higherOnly = (meals: UpgradeMealVo[], info: GroupUpgradeInfo) =>
  meals.map((meal) => (Number(meal.groupLevel) > Number(info.groupLevel ?? 0) ? meal : { ...meal, buyStatus: 0 }))
