import { computed, ref, shallowRef, watch } from 'vue'
import { decimal, followPayments, listOf, percentOf, roundDown, useRecord } from '#common'
import { brokenLimit, receivedOf, waivedFee } from './amounts'
import { withdrawRule, type WithdrawRule, type WithdrawTarget } from './requests'

/** What is to be withdrawn, and the server's terms for it. Every change asks for them anew. */
export function useWithdrawRule(coinType: number) {
  const amount = ref('')
  /** What Brix is withdrawn as: the first that the server offers, until the user chooses. No later reply changes it. */
  const target = shallowRef<WithdrawTarget>()
  const targets = shallowRef<WithdrawTarget[]>([])
  const toCoinConfigId = computed(() => target.value?.id || undefined)

  /** The rule for just what stands there now; none until the server has answered. */
  const quote = useRecord(() =>
    withdrawRule({ coinType, amount: amount.value || undefined, toCoinConfigId: toCoinConfigId.value }),
  )
  watch([amount, toCoinConfigId], quote.restart, { immediate: true, flush: 'sync' })
  /** The fee follows payments. A field that one of them has emptied has asked anew by itself. */
  const whileTyped = (load: () => unknown) => () => amount.value && load()
  followPayments({
    restart: whileTyped(quote.restart),
    replace: whileTyped(quote.replace),
    reload: whileTyped(quote.reload),
  })

  /** The last rule that came, for its limits and rates. */
  const rule = shallowRef<WithdrawRule>()
  watch(quote.record, (now) => {
    if (!now) return
    rule.value = now
    const offered = listOf(now.toCoinConfigVOS)
    if (coinType !== 1 || !offered.length) return
    targets.value = offered
    target.value ??= offered[0]
  })

  /** A rule without its chain is an empty reply: it tells no fees. */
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
    /** What the page lets the user expect. Until the fee for just this amount has come, that is by its rate. */
    expected: computed(
      () =>
        received.value ??
        (feeRate.value === undefined ? undefined : decimal(amount.value).times(decimal(1).minus(feeRate.value))),
    ),
    brokenLimit: computed(() => (amount.value && rule.value ? brokenLimit(amount.value, rule.value) : undefined)),
  }
}
