import { computed, reactive, ref, shallowRef, watch, watchEffect } from 'vue'
import {
  coveredBy,
  decimal,
  followPayments,
  listOf,
  toast,
  upToDate,
  useAction,
  usePayment,
  useRecord,
  type Id,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { logVisit } from '../../assets/requests'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { PledgePackage } from '../stake/records'
import { pledge_config, pledge_join } from '../stake/requests'
import { usePackageChoice } from '../stake/usePackageChoice'
import { withinLimit } from '../stake/withinLimit'

interface Stake {
  amount: number
  item: PledgePackage
  customDay: number
}

/** A stake from the empty form to its result. */
export function useJoin() {
  const main = useMainStore()
  const config = useRecord(() => pledge_config({}))
  const packages = computed(() => listOf(config.record.value?.list))
  const { chosenId, chosen, base, customDay } = usePackageChoice(() => packages.value)

  const loading = ref(false)
  async function reload() {
    loading.value = true
    const came = await Promise.all([config.reload(), main.getUserBalanceInfo()])
    loading.value = false
    return came
  }
  void reload()
  followPayments(config)
  logVisit('F0604')

  const remaining = computed(() => config.record.value?.remainPledgeAmount)
  const available = computed(() => main.userBalanceInfo.brixAvailableBalance)

  const amount = ref('')
  const hasAmount = computed(() => decimal(amount.value).gt(0))
  const entered = (): Stake | undefined =>
    hasAmount.value && chosen.value
      ? { amount: Number(amount.value), item: chosen.value, customDay: customDay.value }
      : undefined

  const isConfirming = ref(false)
  const { run: participate } = useAction({
    take: entered,
    guards: [
      upToDate(config),
      ({ order }) => decimal(order.item.pledgeLimit).lte(order.amount) || toast(t('engage.WDZD')),
      coveredBy({
        balance: () => available.value,
        reload: main.getUserBalanceInfo,
        cost: ({ amount }) => amount,
        short: () => toast(t('InsufficientBalance')),
      }),
      coveredBy({
        balance: () => remaining.value,
        reload: config.reload,
        cost: ({ amount }) => amount,
        short: () => toast(t('engage.SYKTBZ')),
      }),
      withinLimit,
    ],
    done: () => (isConfirming.value = true),
  })

  /** What the sheet shows: the entries at the rate of the moment. It keeps its words while it closes. */
  const stake = shallowRef<Stake>()
  watchEffect(() => {
    if (!isConfirming.value) return
    stake.value = entered()
    isConfirming.value = Boolean(stake.value)
  })
  watch(isConfirming, (now) => now && config.replace())

  const result = reactive<{ visible: boolean; id?: Id }>({ visible: false })

  const { busy, run: join } = usePayment({
    name: 'stake',
    take: entered,
    guards: [upToDate(config), backedUp, confirmedSilently],
    send: ({ amount, item, customDay }) =>
      pledge_join({
        amount,
        pledgeType: item.pledgeType ?? 0,
        ...(item.customPackage && { pledgeDay: customDay }),
      }),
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
    participate,
    stake,
    isConfirming,
    busy,
    join,
    result,
  }
}
