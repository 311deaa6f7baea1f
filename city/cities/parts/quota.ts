import { decimal, isKnown, type AmountLike } from '#common'

/**
 * Returns what is left of a quota. Negative if more is used than the quota allows. Undefined while one of the numbers is
 * unknown.
 */
export const remainderOf = (quota: AmountLike, used: AmountLike) =>
  isKnown(quota) && isKnown(used) ? decimal(quota).minus(decimal(used)) : undefined
