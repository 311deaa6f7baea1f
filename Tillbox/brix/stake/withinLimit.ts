import { toast, type Guard, type LoadedRecord } from '#common'
import { t } from '#shell/i18n'
import type { PledgePackage, PledgeRule } from './records'
import { isTooLong } from './rules'

/** Guards the longest term of the user's own. Without the rule every one would count as too long, so it is asked for. */
export const withinLimit =
  (rule: LoadedRecord<PledgeRule>): Guard<{ item: PledgePackage; customDay: number }> =>
  async ({ order: { item, customDay }, wait }) => {
    if (item.customPackage && !rule.record.value && !(await wait(rule.reload()))) return false
    const day = rule.record.value?.pledgeUpperLimitDay ?? 0
    return !isTooLong(item, customDay, rule.record.value) || toast(t('参与天数不能大于3600', { day }))
  }
