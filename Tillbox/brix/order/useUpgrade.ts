import { ref, watch, type Ref } from 'vue'
import { decimal, isToastShown, toast, useShell, type Id } from '#common'
import { endings } from '../stake/endings'
import { PledgeStatus, type Chooser, type PledgeOrder, type PledgeRule } from '../stake/records'
import { pledge_upgrade } from '../stake/requests'
import { useChange } from '../stake/useChange'

interface UpgradeSteps {
  order: Ref<PledgeOrder | undefined>
  rule: Ref<PledgeRule | undefined>
  isChoosing: Ref<boolean>
  sheet: () => Chooser | null | undefined
  done: (newId: Id | undefined) => void
}

/** Upgrades a running order. If the new package has a lower rate, the user sees a warning first. */
export function useUpgrade({ order, isChoosing, sheet, ...steps }: UpgradeSteps) {
  const { texts } = useShell()
  const isWarning = ref(false)
  // Close the warning if the chosen package is no longer offered. A visible toast may say why.
  watch(
    () => sheet()?.change,
    (now) => {
      if (now || !isWarning.value) return
      isWarning.value = false
      if (!isToastShown()) toast(texts.value.changed)
    },
  )

  const { busy, run: upgrade } = useChange({
    ...steps,
    name: 'upgrade of a stake',
    sheet,
    guards: [
      ({ order: { terms } }) => {
        if (isWarning.value || decimal(terms.item.rate).gte(decimal(order.value?.rate))) return true
        isChoosing.value = false
        isWarning.value = true
      },
    ],
    send: pledge_upgrade,
    booked: (upgradeId, { recordId: id }) =>
      endings.note(
        { id, pledgeStatus: PledgeStatus.running },
        { pledgeStatus: PledgeStatus.upgraded, upgradeId, updateAt: undefined },
      ),
  })

  return { isWarning, busy, upgrade }
}
