import { computed, ref, shallowRef, watch } from 'vue'
import { onSuccess, useLatest } from '#common'
import { brokenLimit, receivedOf, waivedFee } from './amounts'
import { withdrawRule, type WithdrawRule, type WithdrawTarget } from './requests'

/** What is to be withdrawn, and the server's terms for it. Every change asks for them anew. */
export function useWithdrawRule(coinType: number) {
  const amount = ref('')
  /** The last rule that came: limits, rates, targets. */
  const rule = shallowRef<WithdrawRule>()
  /** The rule for just what stands there now; none until the server has answered. */
  const answer = shallowRef<WithdrawRule>()
  const begin = useLatest()

  const chosenName = ref<string>()
  /** What Brix is withdrawn as: the user's choice, or the first that the server offers. */
  const target = computed<WithdrawTarget | undefined>(() => {
    const targets = (coinType === 1 && rule.value?.toCoinConfigVOS) || []
    return targets.find(({ toSymbolName }) => toSymbolName === chosenName.value) ?? targets[0]
  })

  /** Tells whether the server has answered. */
  async function ask(): Promise<boolean> {
    const isLatest = begin()
    answer.value = undefined
    const query = { coinType, amount: amount.value || undefined, toCoinConfigId: target.value?.id || undefined }
    await onSuccess(withdrawRule(query), (result) => {
      if (isLatest()) rule.value = answer.value = result
    })
    return Boolean(answer.value)
  }
  watch(amount, ask)

  return {
    amount,
    rule,
    target,
    ask,
    choose({ toSymbolName }: WithdrawTarget) {
      chosenName.value = toSymbolName
      return ask()
    },
    received: computed(() => (amount.value && answer.value ? receivedOf(amount.value, answer.value).toFormat() : '--')),
    waivedFee: computed(() => {
      if (!amount.value) return '0'
      return answer.value ? waivedFee(answer.value).toFormat() : '--'
    }),
    brokenLimit: computed(() => (amount.value && rule.value ? brokenLimit(amount.value, rule.value) : undefined)),
  }
}
