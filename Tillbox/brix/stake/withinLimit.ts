import type { Ref } from 'vue'
import { toast, type Guard } from '#common'
import { t } from '#shell/i18n'
import type { PackageChoice, PledgeRule } from './records'
import { pledge_rule } from './requests'
import { isTooLong } from './rules'

/** Guards the longest term of the user's own, by the rule that the page knows or else by that of the moment. */
export const withinLimit =
  (known?: Ref<PledgeRule | undefined>): Guard<PackageChoice> =>
  async ({ order, wait }) => {
    if (!order.terms.item.customPackage) return true
    const rule = known?.value ?? (await wait(pledge_rule({})))
    return !isTooLong(order, rule) || toast(t('参与天数不能大于3600', { day: rule?.pledgeUpperLimitDay ?? 0 }))
  }
