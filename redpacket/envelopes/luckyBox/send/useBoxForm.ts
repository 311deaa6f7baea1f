/*
 * Turns what the user types for a new lucky box into checked entries and opens the next dialog
 * once they pass. Raw input lives in `typed`, `entries` adds the coin and a usual message, and
 * `problems` is derived from these, the loaded rule and the price limits. A successful `send` only
 * sets `isReminding` or `isConfirming`, so the box itself is not created here.
 */
import { computed, reactive, ref, watch } from 'vue'
import { followPayments, listOf, resultOf, useAction, useCountDown, useRecord } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { notBanned } from '../../guards'
import { LimitKey } from '../codes'
import { luckyBoxActivityRule, luckyBoxCoinConfigList } from '../requests'
import { validEnd, latestSendTime, MINUTE_MS, problemsOf, type BoxEntries, type Field } from './form'
import { useSkipsReminder } from './preferences'

/** The entries and checks of the form for a new lucky box. */
export function useBoxForm(isPaid: boolean) {
  const main = useMainStore()
  const rules = useRecord(async () => (await resultOf(luckyBoxActivityRule())) ?? {})
  const priceLimits = useRecord(() => luckyBoxCoinConfigList(LimitKey.price))
  const prizeLimits = useRecord(() => luckyBoxCoinConfigList(LimitKey.prize))
  const settings = [rules, priceLimits, prizeLimits]
  for (const one of settings) void one.reload()
  followPayments(...settings)
  void main.validateCoinList()

  function reload() {
    // Retries only the settings that failed, so those already loaded stay as they are.
    for (const one of settings) if (one.failed.value) void one.reload()
    void main.neededCoins()
  }

  const coins = computed(() => main.redPacketActivityCoinList)
  const rule = computed(() => rules.record.value ?? {})
  const priceCode = ref<number | undefined>(1)
  // Both sides are converted, so a code of '1' matches 1. An undefined code becomes NaN, which
  // equals nothing, and leaves no coin.
  const priceCoin = computed(() => coins.value.find(({ value }) => Number(value) === Number(priceCode.value)))
  const typed = reactive<BoxEntries>({ isPaid, target: '', perPerson: 1, price: '', prizes: [], message: '' })

  const entries = computed<BoxEntries>(() => ({
    ...typed,
    prizes: [...typed.prizes],
    priceCoin: priceCoin.value,
    message: typed.message || t('redEnvelope.GXFZ'),
  }))

  /**
   * The time when the end time last changed or the rule loaded. The end time is checked against this time, not against
   * the current one. If it comes too close while the form is open, the form chooses a later one instead of showing an
   * error.
   */
  const now = ref(Date.now())
  watch([() => typed.closeAt, rule], () => (now.value = Date.now()))
  // At the latest send time, the end moves to a valid one at least based on a minute later. That
  // change also triggers the watch above, which renews `now`.
  useCountDown(
    () => ({ until: typed.closeAt && latestSendTime(typed.closeAt, rule.value) }),
    () => typed.closeAt && (typed.closeAt = validEnd(typed.closeAt + MINUTE_MS, rule.value)),
  )

  const problems = computed(() => problemsOf(entries.value, rule.value, listOf(priceLimits.record.value), now.value))
  const isComplete = computed(() => !Object.values(problems.value).some(Boolean))
  const isSubmitted = ref(false)

  function messageOf(field: Field) {
    const problem = problems.value[field]
    if (!problem) return undefined
    // Missing entries and prize problems stay hidden until the first attempt to send. Other
    // problems show at once, marked with '*'.
    const isEmpty = problem[0] === 'luckyBox.Please enter'
    if ((isEmpty || field === 'prizes') && !isSubmitted.value) return undefined
    return (isEmpty ? '' : '*') + t(...problem)
  }

  const skipsReminder = useSkipsReminder()
  const isReminding = ref(false)
  const isConfirming = ref(false)

  const { busy, run: send } = useAction({
    guards: [notBanned, () => (isSubmitted.value = true) && isComplete.value],
    done() {
      if (skipsReminder.value) isConfirming.value = true
      else isReminding.value = true
    },
  })

  return {
    failed: computed(() => settings.some((one) => one.failed.value && !one.record.value)),
    reload,
    typed,
    entries,
    coins,
    rule,
    rules,
    priceCode,
    priceCoin,
    prizeLimits: computed(() => listOf(prizeLimits.record.value)),
    messageOf,
    looksIncomplete: computed(() => isSubmitted.value && !isComplete.value),
    busy,
    send,
    isReminding,
    isConfirming,
  }
}
