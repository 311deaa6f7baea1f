import { ref, shallowRef, type Ref } from 'vue'
import { decimal, toast, usePayment, type Guard, type Id } from '#common'
import { t } from '#shell/i18n'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { PledgeOrder, PledgePackage, PledgeRule } from '../stake/records'
import { pledge_upgrade } from '../stake/requests'
import { changeOf, isTooLong } from '../stake/rules'

export interface Upgrade {
  order: PledgeOrder
  item: PledgePackage
  customDay: number
}

/** Moves a running order into another package. It is the page's: the sheets in which it begins go with their order. */
export function useUpgrade(
  isChoosing: Ref<boolean>,
  rule: () => PledgeRule | undefined,
  done: (newId: Id | undefined) => void,
) {
  /** The last one into a package that pays less, and whether its warning shows. */
  const lower = shallowRef<Upgrade>()
  const isWarning = ref(false)

  const keepsRateOrIsWarned: Guard<Upgrade> = ({ order: upgrade }) => {
    if (isWarning.value || decimal(upgrade.item.rate).gte(decimal(upgrade.order.rate))) return true
    lower.value = upgrade
    isChoosing.value = false
    isWarning.value = true
  }

  const { busy, run: upgrade } = usePayment({
    name: 'upgrade of a stake',
    take: (upgrade: Upgrade) => upgrade,
    guards: [
      ({ order: { item, customDay } }) =>
        !isTooLong(item, customDay, rule()) ||
        toast(t('参与天数不能大于3600', { day: rule()?.pledgeUpperLimitDay ?? 0 })),
      backedUp,
      keepsRateOrIsWarned,
      confirmedSilently,
    ],
    send: ({ order, item, customDay }) => pledge_upgrade(changeOf(order, item, customDay)),
    empty: null,
    done,
  })

  return { lower, isWarning, busy, upgrade }
}
