import { computed, ref, shallowRef, watch } from 'vue'
import { decimal, followPayments, listOf, percentOf, roundDown, useRecord } from '#common'
import { brokenLimit, receivedOf, waivedFee } from './amounts'
import { withdrawRule, type WithdrawRule, type WithdrawTarget } from './requests'

/** The amount to withdraw, its target, and the server's terms for them. Each change loads the terms again. */
export function useWithdrawRule(coinType: number) {
  const amount = ref('')
  /** The coin that Brix is withdrawn as: the first one that the server offers, until the user chooses another. */
  const target = shallowRef<WithdrawTarget>()
  const targets = shallowRef<WithdrawTarget[]>([])
  const toCoinConfigId = computed(() => target.value?.id || undefined)

  /** The rule for the current amount and target. Undefined while loading. */
  const quote = useRecord(() =>
    withdrawRule({ coinType, amount: amount.value || undefined, toCoinConfigId: toCoinConfigId.value }),
  )
  watch([amount, toCoinConfigId], quote.restart, { immediate: true, flush: 'sync' })
  /**
   * Wraps a function that reloads the terms after a payment. The function then runs only if an amount is entered: if
   * the payment has cleared the amount, the watcher above has already reloaded the terms.
   */
  const ifAmountEntered = (load: () => unknown) => () => amount.value && load()
  followPayments({
    restart: ifAmountEntered(quote.restart),
    replace: ifAmountEntered(quote.replace),
    reload: ifAmountEntered(quote.reload),
  })

  /** The last rule that has loaded. Its limits and rates stay visible while the next one is loading. */
  const rule = shallowRef<WithdrawRule>()
  watch(quote.record, (now) => {
    if (!now) return
    rule.value = now
    const offered = listOf(now.toCoinConfigVOS)
    if (coinType !== 1 || !offered.length) return
    targets.value = offered
    target.value ??= offered[0]
  })

  /**
   * The fee rate as a fraction. Undefined while unknown: a rule without `chainId` is an empty answer, which says nothing
   * about fees.
   */
  const feeRate = computed(() => {
    if (!rule.value?.chainId) return undefined
    if (!toCoinConfigId.value) return rule.value.txRate ?? 0
    return (targets.value.find(({ id }) => id === toCoinConfigId.value) ?? target.value)?.txRate ?? 0
  })
  const fees = computed(() => (amount.value && quote.record.value?.chainId ? quote.record.value : undefined))
  const received = computed(() => fees.value && receivedOf(amount.value, fees.value))

  return {
    amount,
    target,
    targets,
    rule,
    quote,
    feeRate: computed(() => (feeRate.value === undefined ? '--' : `${percentOf(feeRate.value, roundDown)}%`)),
    fee: computed(() => fees.value && (fees.value.feeAmount ?? 0)),
    waivedFee: computed(() => fees.value && waivedFee(fees.value)),
    received,
    /** The amount that the user can expect. It is calculated from the fee rate until the exact fee has loaded. */
    expected: computed(
      () =>
        received.value ??
        (feeRate.value === undefined ? undefined : decimal(amount.value).times(decimal(1).minus(feeRate.value))),
    ),
    brokenLimit: computed(() => (amount.value && rule.value ? brokenLimit(amount.value, rule.value) : undefined)),
  }
}
