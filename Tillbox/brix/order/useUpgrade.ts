import { ref, watch, type Ref } from 'vue'
import { decimal, usePayment, type Guard, type Id } from '#common'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { Change, Chooser } from '../stake/records'
import { pledge_upgrade } from '../stake/requests'
import { changeOf } from '../stake/rules'
import { termsOf } from '../stake/termsOf'
import { withinLimit } from '../stake/withinLimit'

/** Moves a running order into another package. It is the page's: the sheets in which it begins go with their order. */
export function useUpgrade(
  isChoosing: Ref<boolean>,
  sheet: () => Chooser | null | undefined,
  done: (newId: Id | undefined) => void,
) {
  const isWarning = ref(false)
  // It warns of one choice, and goes with it.
  watch(
    () => sheet()?.change,
    (now) => now || (isWarning.value = false),
  )

  const keepsRateOrIsWarned: Guard<Change> = ({ order }) => {
    if (isWarning.value || decimal(order.item.rate).gte(decimal(order.rate))) return true
    isChoosing.value = false
    isWarning.value = true
  }

  const { busy, run: upgrade } = usePayment({
    name: 'upgrade of a stake',
    take: () => sheet()?.change,
    guards: [termsOf(sheet), withinLimit, backedUp, keepsRateOrIsWarned, confirmedSilently],
    send: (order) => pledge_upgrade(changeOf(order)),
    empty: null,
    done,
  })

  return { isWarning, busy, upgrade }
}
