import { decimal, isKnown, type AmountLike } from '#common'

/** Below 0 where more is in use than the quota allows; nothing while either figure is untold. */
export const remainderOf = (quota: AmountLike, used: AmountLike) =>
  isKnown(quota) && isKnown(used) ? decimal(quota).minus(decimal(used)) : undefined
