import { BRIX, decimal, isKnown, listOf, USDT } from '#common'
import type { GroupUpgradeInfo, UpgradeMealVo } from './requests'

export const PERMANENT = 100

/** Whether the group can't be upgraded any further: it has level 5 permanently. */
export const isFinal = (info: GroupUpgradeInfo) => Number(info.groupLevel) === 5 && Number(info.mealType) === PERMANENT

/**
 * The packages that cost this coin. Their own `coinType` starts at 0, everywhere else it starts at 1. Packages without one
 * are left out.
 */
export const packagesIn = (coinType: number, meals: UpgradeMealVo[] | undefined) =>
  listOf(meals).filter((meal) => isKnown(meal.coinType) && [BRIX, USDT][Number(meal.coinType)] === coinType)

/** A missing rate counts as 1, so that a package doesn't become free by mistake. */
const rateOf = ({ discountRate }: UpgradeMealVo) => decimal(isKnown(discountRate) ? discountRate : 1)

export const priceToPay = (meal: UpgradeMealVo) => decimal(meal.price).times(rateOf(meal))

export const isFree = (meal: UpgradeMealVo) => isKnown(meal.price) && priceToPay(meal).isZero()

export const isDiscounted = (meal: UpgradeMealVo) => rateOf(meal).gt(0) && rateOf(meal).lt(1)

/** The price minus the rest of the current service. If the rest is worth more, nothing is refunded. */
export function amountDue(meal: UpgradeMealVo) {
  const due = priceToPay(meal).minus(decimal(meal.remainingPrice))
  return due.isNegative() ? decimal(0) : due
}

export const canBuy = (meal: UpgradeMealVo | undefined) => Number(meal?.buyStatus) === 1 && isKnown(meal?.price)

/**
 * The package to select: the wanted one, or the same kind in another coin or level, but never another kind. Without a
 * wanted one, it is the first that can be bought.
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
 * For groups without a City: whether packages of a level can be bought. Lower levels can't; the current one can be renewed
 * unless it is permanent.
 */
export function isLevelOpen(level: number, info: GroupUpgradeInfo) {
  const above = Number(level) - Number(info.groupLevel ?? 0)
  return above > 0 || (above === 0 && Number(info.mealType) !== PERMANENT)
}

/** For groups in a City: only higher levels can be bought, whatever the server says. */
export const higherOnly = (meals: UpgradeMealVo[], info: GroupUpgradeInfo) =>
  meals.map((meal) => (Number(meal.groupLevel) > Number(info.groupLevel ?? 0) ? meal : { ...meal, buyStatus: 0 }))
