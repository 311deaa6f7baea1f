import { BRIX, decimal, isKnown, listOf, USDT } from '#common'
import type { GroupUpgradeInfo, UpgradeMealVo } from './requests'

export const PERMANENT = 100

/** Whether the group can't be upgraded any further, because it has level 5 permanently. */
export const isFinal = (info: GroupUpgradeInfo) => Number(info.groupLevel) === 5 && Number(info.mealType) === PERMANENT

/**
 * Returns the packages that are paid in this coin. The `coinType` of a package counts from 0; everywhere else, it counts
 * from 1. Packages without a `coinType` are left out.
 */
export const packagesIn = (coinType: number, meals: UpgradeMealVo[] | undefined) =>
  listOf(meals).filter((meal) => isKnown(meal.coinType) && [BRIX, USDT][Number(meal.coinType)] === coinType)

/**
 * The share of the price that the user pays. A missing rate counts as 1, so that a package doesn't become free by mistake.
 */
const rateOf = ({ discountRate }: UpgradeMealVo) => decimal(isKnown(discountRate) ? discountRate : 1)

export const priceToPay = (meal: UpgradeMealVo) => decimal(meal.price).times(rateOf(meal))

export const isFree = (meal: UpgradeMealVo) => isKnown(meal.price) && priceToPay(meal).isZero()

export const isDiscounted = (meal: UpgradeMealVo) => rateOf(meal).gt(0) && rateOf(meal).lt(1)

/**
 * Returns the price minus the value of the current service's remaining time. If that value is higher than the price,
 * nothing is refunded.
 */
export function amountDue(meal: UpgradeMealVo) {
  const due = priceToPay(meal).minus(decimal(meal.remainingPrice))
  return due.isNegative() ? decimal(0) : due
}

export const canBuy = (meal: UpgradeMealVo | undefined) => Number(meal?.buyStatus) === 1 && isKnown(meal?.price)

/**
 * Returns the package to select. Without `wanted`, this is the first package that can be bought. Otherwise it is the
 * `wanted` one. If that isn't on offer, as after a change of coin or level, it is one of the same kind, if any.
 */
export function chosenOf(
  meals: UpgradeMealVo[],
  wanted: UpgradeMealVo | undefined,
  kindOf: (meal: UpgradeMealVo) => string,
): UpgradeMealVo | undefined {
  const offered = meals.filter(canBuy)
  if (!wanted) return offered[0]
  return offered.find(({ id }) => id === wanted.id) ?? offered.find((meal) => kindOf(meal) === kindOf(wanted))
}

/**
 * For groups without a City: whether packages of a level can be bought. Lower levels can't be bought. The current level can
 * be renewed unless it is permanent.
 */
export function isLevelOpen(level: number, info: GroupUpgradeInfo) {
  const above = Number(level) - Number(info.groupLevel ?? 0)
  return above > 0 || (above === 0 && Number(info.mealType) !== PERMANENT)
}

/**
 * For groups in a City: marks packages as unavailable unless their level is higher than the current one, whatever the
 * server says.
 */
export const higherOnly = (meals: UpgradeMealVo[], info: GroupUpgradeInfo) =>
  meals.map((meal) => (Number(meal.groupLevel) > Number(info.groupLevel ?? 0) ? meal : { ...meal, buyStatus: 0 }))
