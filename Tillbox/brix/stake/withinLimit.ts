import type { Ref } from 'vue'
import { toast, type Guard } from '#common'
import { t } from '#shell/i18n'
import type { PackageChoice, PledgeRule } from './records'
import { pledge_rule } from './requests'
import { isTooLong } from './rules'

/**
 * A guard that stops the action if a custom term is too long. If the page hasn't loaded the rule with the limit, the guard
 * loads it.
 */
export const withinLimit =
  (known?: Ref<PledgeRule | undefined>): Guard<PackageChoice> =>
  async ({ order, wait }) => {
    if (!order.terms.item.customPackage) return true
    const rule = known?.value ?? (await wait(pledge_rule({})))
    return !isTooLong(order, rule) || toast(t('参与天数不能大于3600', { day: rule?.pledgeUpperLimitDay ?? 0 }))
  }
