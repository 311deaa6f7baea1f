/*
 * Drives the form for a new stake in two steps. `participate` checks the entered amount against
 * the package's minimum, the balance and the remaining quota, then opens the confirmation sheet;
 * `join` sends the stake and fills `result`. Both take the order from `entered`, not from `stake`,
 * which is a copy for display. The packages and the quota come from `config`, the balance from the
 * main store.
 */
import { computed, reactive, ref, shallowRef, watch, watchEffect } from 'vue'
import {
  coveredBy,
  decimal,
  followPayments,
  isToastShown,
  listOf,
  toast,
  useAction,
  usePayment,
  useRecord,
  useShell,
  type Id,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { logVisit } from '../../assets/requests'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { PackageChoice } from '../stake/records'
import { pledge_config, pledge_join } from '../stake/requests'
import { choiceOf } from '../stake/rules'
import { usePackageChoice } from '../stake/usePackageChoice'
import { withinLimit } from '../stake/withinLimit'

export interface Stake extends PackageChoice {
  amount: number
}

/** The form for a new stake, its confirmation and its result. */
export function useJoin() {
  const { texts } = useShell()
  const main = useMainStore()
  const config = useRecord(() => pledge_config({}))
  const packages = computed(() => listOf(config.record.value?.list))
  const { chosenId, chosen, base, customDay } = usePackageChoice(() => packages.value)

  const loading = ref(false)
  async function reload() {
    loading.value = true
    const results = await Promise.all([config.reload(), main.getUserBalanceInfo()])
    loading.value = false
    return results
  }
  void reload()
  // The balance lives in the store and not in a record, so it is passed as an object whose
  // `restart` and `replace` both load it again.
  followPayments(config, { restart: main.getUserBalanceInfo, replace: main.getUserBalanceInfo })
  logVisit('F0604')

  const remaining = computed(() => config.record.value?.remainPledgeAmount)
  const available = computed(() => main.userBalanceInfo.brixAvailableBalance)

  const amount = ref('')
  const hasAmount = computed(() => decimal(amount.value).gt(0))
  // Undefined until the amount is above 0 and a package is chosen. For example, "1000" in a
  // package of 3 months at a rate of 0.12 gives an `amount` of 1000, 90 `days` and a reward of
  // 0.3333 × 90 = "29.997".
  const entered = (): Stake | undefined =>
    hasAmount.value && chosen.value
      ? { amount: Number(amount.value), ...choiceOf(amount.value, chosen.value, customDay.value) }
      : undefined

  const isConfirming = ref(false)
  // An amount equal to the package's minimum passes the first guard: 500 is enough for a
  // `pledgeLimit` of 500.
  const { busy: isChecking, run: participate } = useAction({
    take: entered,
    needs: [config],
    guards: [
      ({ order: { amount, terms } }) => decimal(terms.item.pledgeLimit).lte(amount) || toast(t('engage.WDZD')),
      coveredBy({
        balance: () => available.value,
        reload: main.getUserBalanceInfo,
        cost: ({ amount }) => amount,
        short: () => toast(t('InsufficientBalance')),
      }),
      coveredBy({
        // The quota is part of `config`, so reloading that record renews `remaining`.
        balance: () => remaining.value,
        reload: config.reload,
        cost: ({ amount }) => amount,
        short: () => toast(t('engage.SYKTBZ')),
      }),
      withinLimit(),
    ],
    // No stake is sent here; that is left to `join`.
    done: () => (isConfirming.value = true),
  })

  /**
   * The stake in the confirmation sheet, at the current rate. It is kept while the sheet closes, so that its texts stay
   * visible.
   */
  const stake = shallowRef<Stake>()
  // While the sheet is open, changes to the amount, package or term renew the copy. If `amount` is
  // emptied, `entered` gives undefined and the last stake stays.
  watchEffect(() => {
    if (isConfirming.value) stake.value = entered() ?? stake.value
  })
  // Opening the sheet loads the config again to show the current rate. If that leaves `chosen`
  // undefined, the next watcher closes the sheet.
  watch(isConfirming, (now) => now && config.reload())
  watch(chosen, (now) => {
    if (now || !isConfirming.value) return
    // Close the confirmation sheet, since the chosen package is no longer offered. A visible toast may say why.
    isConfirming.value = false
    if (!isToastShown()) toast(texts.value.changed)
  })

  const result = reactive<{ visible: boolean; id?: Id }>({ visible: false })

  const { busy, run: join } = usePayment({
    name: 'stake',
    take: entered,
    needs: [config],
    guards: [backedUp],
    confirm: confirmedSilently,
    // Only a custom package sends `pledgeDay`; for a fixed one, the spread adds no field and
    // `pledgeType` has to suffice.
    send: ({ amount, days, terms: { item } }) =>
      pledge_join({ amount, pledgeType: item.pledgeType ?? 0, ...(item.customPackage && { pledgeDay: days }) }),
    empty: () => (amount.value = ''),
    done: (id) => Object.assign(result, { visible: true, id }),
  })

  return {
    config,
    loading,
    reload,
    packages,
    remaining,
    available,
    chosenId,
    chosen,
    base,
    amount,
    hasAmount,
    customDay,
    isChecking,
    participate,
    stake,
    isConfirming,
    busy,
    join,
    result,
  }
}
