import { computed, ref, shallowRef, watch } from 'vue'
import { decimal, isTold, listOf, toast, useAction, useRecord, type Id } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { logVisit } from '../../assets/engage'
import type { PledgePackage } from '../stake/records'
import { pledge_config, pledge_rule } from '../stake/requests'
import { baseOf, DEFAULT_BASE, isTooLong } from '../stake/rules'

interface Stake {
  amount: number
  item: PledgePackage
  customDay: number
}

/** A stake from the empty form to the sheet that confirms it. */
export function useJoin() {
  const main = useMainStore()
  const config = useRecord(() => pledge_config({}))
  const rule = useRecord(() => pledge_rule({}))

  async function refresh() {
    if (rule.failed.value) void rule.reload()
    const [came] = await Promise.all([config.reload(), main.getUserBalanceInfo()])
    return came
  }
  void refresh()
  void rule.reload()
  logVisit('F0604')

  const packages = computed(() => listOf(config.record.value?.list))
  const remaining = computed(() => config.record.value?.remainPledgeAmount)
  const available = computed(() => main.userBalanceInfo.brixAvailableBalance)

  const chosenId = ref<Id>()
  const chosen = computed<PledgePackage | undefined>(
    () => packages.value.find(({ id }) => id === chosenId.value) ?? packages.value[0],
  )
  const amount = ref('')
  const hasAmount = computed(() => decimal(amount.value).gt(0))
  const customDay = ref(DEFAULT_BASE)
  watch(packages, (offered) => {
    const custom = offered.find(({ customPackage }) => customPackage)
    if (custom) customDay.value = baseOf(custom) + 1
  })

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
      // Without the rule, every term of the user's own would count as too long.
      ({ order, wait }) => !order.item.customPackage || Boolean(rule.record.value) || wait(rule.reload()),
      ({ order }) =>
        !isTooLong(order.item, order.customDay, rule.record.value) ||
        toast(t('参与天数不能大于3600', { day: rule.record.value?.pledgeUpperLimitDay ?? 0 })),
    ],
    done(_nothing, { order }) {
      stake.value = order
      isConfirming.value = true
    },
  })

  return {
    config,
    refresh,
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
  }
}
