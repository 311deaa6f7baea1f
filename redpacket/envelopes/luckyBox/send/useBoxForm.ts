import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { followPayments, listOf, useAction, useRecord } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { notBanned } from '../../guards'
import { LimitKey } from '../codes'
import { luckyBoxActivityRule, luckyBoxCoinConfigList } from '../requests'
import { problemsOf, type BoxEntries, type Field } from './form'
import { useSkipsReminder } from './preferences'

/** The entries of a paid or a free draw, their messages, and the way to the confirmation. */
export function useBoxForm(isPaid: boolean) {
  const main = useMainStore()
  const rules = useRecord(luckyBoxActivityRule)
  const priceLimits = useRecord(() => luckyBoxCoinConfigList(LimitKey.price))
  const prizeLimits = useRecord(() => luckyBoxCoinConfigList(LimitKey.prize))
  const settings = [rules, priceLimits, prizeLimits]
  for (const one of settings) void one.reload()
  followPayments(...settings)
  void main.validateCoinList()

  function reload() {
    for (const one of settings) if (one.failed.value) void one.reload()
    void main.neededCoins()
  }

  const coins = computed(() => main.redPacketActivityCoinList)
  const rule = computed(() => rules.record.value ?? {})
  const priceCode = ref<number | undefined>(1)
  const priceCoin = computed(() => coins.value.find(({ value }) => Number(value) === Number(priceCode.value)))
  const typed = reactive<BoxEntries>({ isPaid, target: '', perPerson: 1, price: '', prizes: [], message: '' })

  const entries = computed<BoxEntries>(() => ({
    ...typed,
    prizes: [...typed.prizes],
    priceCoin: priceCoin.value,
    message: typed.message || t('redEnvelope.GXFZ'),
  }))

  /** The end time is judged as it is chosen and as it is sent, so that no message appears by itself. */
  const now = ref(Date.now())
  watch([() => typed.closeAt, rule], () => (now.value = Date.now()))

  const problems = computed(() => problemsOf(entries.value, rule.value, listOf(priceLimits.record.value), now.value))
  const isComplete = computed(() => !Object.values(problems.value).some(Boolean))
  const isSubmitted = ref(false)

  function messageOf(field: Field) {
    const problem = problems.value[field]
    if (!problem) return undefined
    const isEmpty = problem[0] === 'luckyBox.Please enter'
    if ((isEmpty || field === 'prizes') && !isSubmitted.value) return undefined
    return (isEmpty ? '' : '*') + t(...problem)
  }

  const skipsReminder = useSkipsReminder()
  const order = shallowRef<BoxEntries>()
  const isReminding = ref(false)
  const isConfirming = ref(false)

  const { busy, run: send } = useAction({
    take: () => entries.value,
    guards: [
      notBanned,
      () => {
        now.value = Date.now()
        isSubmitted.value = true
        return isComplete.value
      },
    ],
    done(_nothing, attempt) {
      order.value = attempt.order
      if (skipsReminder.value) isConfirming.value = true
      else isReminding.value = true
    },
  })

  return {
    failed: computed(() => settings.some((one) => one.failed.value)),
    reload,
    typed,
    coins,
    rule,
    hasRule: async () => Boolean(rules.record.value) || rules.reload(),
    priceCode,
    priceCoin,
    prizeLimits: computed(() => listOf(prizeLimits.record.value)),
    messageOf,
    looksIncomplete: computed(() => isSubmitted.value && !isComplete.value),
    busy,
    send,
    order,
    isReminding,
    isConfirming,
  }
}
