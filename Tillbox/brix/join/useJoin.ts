import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { decimal, followPayments, isTold, listOf, toast, useAction, usePayment, useRecord, type Id } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { logVisit } from '../../assets/requests'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { PledgePackage } from '../stake/records'
import { pledge_config, pledge_join, pledge_rule } from '../stake/requests'
import { baseOf } from '../stake/rules'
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
  const rule = useRecord(() => pledge_rule({}))

  const customDay = ref(0)
  /** They stay while the quota beside them is asked for anew, and so does the user's term. */
  const packages = shallowRef<PledgePackage[]>([])
  watch(config.record, (now) => {
    if (!now) return
    packages.value = listOf(now.list)
    const custom = packages.value.find(({ customPackage }) => customPackage)
    if (custom) customDay.value = Math.max(customDay.value, baseOf(custom) + 1)
  })

  async function reload() {
    if (rule.failed.value) void rule.reload()
    const [came] = await Promise.all([config.reload(), main.getUserBalanceInfo()])
    return came
  }
  void reload()
  void rule.reload()
  followPayments(config)
  logVisit('F0604')

  const remaining = computed(() => config.record.value?.remainPledgeAmount)
  const available = computed(() => main.userBalanceInfo.brixAvailableBalance)

  const chosenId = ref<Id>()
  const chosen = computed<PledgePackage | undefined>(
    () => packages.value.find(({ id }) => id === chosenId.value) ?? packages.value[0],
  )
  const amount = ref('')
  const hasAmount = computed(() => decimal(amount.value).gt(0))

  /** What the server has not told is the server's to check. */
  const isWithin = (stake: Stake, most: typeof remaining.value) => !isTold(most) || decimal(most).gte(stake.amount)

  const stake = shallowRef<Stake>()
  const isConfirming = ref(false)

  const { run: participate } = useAction({
    take: () =>
      hasAmount.value &&
      chosen.value && { amount: Number(amount.value), item: chosen.value, customDay: customDay.value },
    guards: [
      ({ order }) => decimal(order.item.pledgeLimit).lte(order.amount) || toast(t('engage.WDZD')),
      ({ order }) => isWithin(order, available.value) || toast(t('InsufficientBalance')),
      ({ order }) => isWithin(order, remaining.value) || toast(t('engage.SYKTBZ')),
      withinLimit(rule),
    ],
    done(_nothing, { order }) {
      stake.value = order
      isConfirming.value = true
    },
  })

  const result = reactive<{ visible: boolean; id?: Id }>({ visible: false })

  const { busy, run: join } = usePayment({
    name: 'stake',
    take: () => stake.value,
    guards: [backedUp, confirmedSilently],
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
    reload,
    packages,
    remaining,
    available,
    chosenId,
    chosen,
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
