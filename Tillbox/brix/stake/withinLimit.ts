import { toast, type Guard } from '#common'
import { t } from '#shell/i18n'
import type { PledgePackage } from './records'
import { pledge_rule } from './requests'
import { isTooLong } from './rules'

/** Guards the longest term of the user's own, by the rule of the moment. */
export const withinLimit: Guard<{ item: PledgePackage; customDay: number }> = async ({
  order: { item, customDay },
  wait,
}) => {
  if (!item.customPackage) return true
  const rule = await wait(pledge_rule({}))
  return !isTooLong(item, customDay, rule) || toast(t('参与天数不能大于3600', { day: rule?.pledgeUpperLimitDay ?? 0 }))
}
