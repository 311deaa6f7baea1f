import { ref, shallowRef, type Ref } from 'vue'
import { decimal, usePayment, type Guard, type Id, type LoadedRecord } from '#common'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { PledgeOrder, PledgePackage, PledgeRule } from '../stake/records'
import { pledge_upgrade } from '../stake/requests'
import { changeOf } from '../stake/rules'
import { withinLimit } from '../stake/withinLimit'

export interface Upgrade {
  order: PledgeOrder
  item: PledgePackage
  customDay: number
}

/** Moves a running order into another package. It is the page's: the sheets in which it begins go with their order. */
export function useUpgrade(
  isChoosing: Ref<boolean>,
  rule: LoadedRecord<PledgeRule>,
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
    guards: [withinLimit(rule), backedUp, keepsRateOrIsWarned, confirmedSilently],
    send: ({ order, item, customDay }) => pledge_upgrade(changeOf(order, item, customDay)),
    empty: null,
    done,
  })

  return { lower, isWarning, busy, upgrade }
}
