import { computed, reactive, ref, watch } from 'vue'
import { followPayments, isAwaited, recordOf, usePayment, useRecord, type Id } from '#common'
import { confirmed } from '../guards'
import { isPayable } from './plans'
import * as api from './requests'
import type { MemberPackage, MemberPlan, MemberScale } from './requests'

/** Numbers and ids may come as text. */
const isSame = (one: unknown, other: unknown) => String(one) === String(other)

/** The row with this value, else the first one. */
const pick = <Row>(rows: Row[] | undefined, field: keyof Row, value: unknown) =>
  rows?.find((row) => isSame(row[field], value)) ?? rows?.[0]

/**
 * What the server says to a question. Once it is another question, nothing of the earlier answer stays: the questions that
 * follow from it would mix one plan's card with another plan.
 */
function useAnswer<Question, Answer>(
  question: () => Question | undefined,
  ask: (question: Question) => Promise<Answer>,
) {
  const key = computed(() => JSON.stringify(question()))
  const answered = ref<string>()
  const answer = useRecord(async () => {
    answered.value = key.value
    const asked = question()
    return asked && recordOf(ask(asked))
  })
  watch(key, answer.restart)
  return { ...answer, record: computed(() => (answered.value === key.value ? answer.record.value : undefined)) }
}

/**
 * What is on sale and what is chosen of it: plan, scale, card and price, each following from the one before. `showPaid` gets
 * the id of the order.
 */
export function useOffer(showPaid: (orderId?: Id) => void) {
  /** By the user, whatever comes later. The rest is preselected by the membership. */
  const chosen = reactive<{ memberType?: number; scale?: number; memberPackageType?: number }>({})
  const coinType = ref(2)

  const start = useRecord(async () => {
    const [status, plans] = await Promise.all([api.MemberUserInfoApi(), api.MemberListApi()])
    return { status, plans }
  })
  const status = computed(() => start.record.value?.status)
  const plan = computed(() => {
    const held = status.value?.memberId ? status.value.memberType : undefined
    return pick(start.record.value?.plans, 'memberType', chosen.memberType ?? held)
  })

  const scales = useAnswer(() => plan.value && { memberType: plan.value.memberType }, api.MemberScaleListApi)
  const scale = computed(() => {
    const held = isSame(status.value?.memberId, plan.value?.id) ? status.value?.scale : undefined
    return pick(scales.record.value, 'scale', chosen.scale ?? held)
  })

  const packages = useAnswer(
    () =>
      plan.value &&
      scale.value && { memberType: plan.value.memberType, scaleId: scale.value.id, coinType: coinType.value },
    api.MemberPackageListApi,
  )
  const card = computed(() => pick(packages.record.value, 'memberPackageType', chosen.memberPackageType))

  const price = useAnswer(() => {
    if (!plan.value || !card.value) return
    const { memberId, memberScaleId, memberPackageType } = card.value
    const payCoinType = coinType.value
    return { memberId, memberScaleId, memberPackageType, payCoinType, memberType: plan.value.memberType }
  }, api.MemberPayInfoApi)

  const parts = [start, scales, packages, price]
  const loading = computed(() => parts.some(isAwaited))
  const failed = computed(
    () =>
      !loading.value &&
      (parts.some((part) => part.failed.value && !part.record.value) || Boolean(card.value && !price.record.value)),
  )
  // Sizes don't change with what is bought.
  followPayments(start, packages, price)

  const { busy, run: pay } = usePayment({
    name: 'membership',
    take() {
      const payInfo = price.record.value
      if (!card.value || !payInfo || !isPayable(payInfo)) return
      const { memberType, memberScaleId, memberPackageType, payCoinType, payAmount } = payInfo
      const order = { memberType, memberScaleId, memberPackageType, payCoinType }
      return { cardId: card.value.id, coinType: coinType.value, terms: { pays: payAmount, order } }
    },
    needs: [price],
    confirm: confirmed,
    send: ({ terms }) => api.MemberOrderCreateApi(terms.order),
    empty: null,
    done(order) {
      // What is on sale starts from the new membership; its plan and size are those that were bought.
      chosen.memberPackageType = undefined
      showPaid(order?.orderId)
    },
  })

  return {
    offer: reactive({
      status,
      plans: computed(() => start.record.value?.plans ?? []),
      plan,
      scales: computed(() => scales.record.value ?? []),
      scale,
      coinType,
      packages: computed(() => packages.record.value ?? []),
      card,
      payInfo: price.record,
    }),
    loading,
    failed,
    busy,
    pay,
    load: start.reload,
    /** For the sheet in which it is paid. */
    askPrice: price.reload,
    retry: () => parts.filter(({ record }) => !record.value).forEach(({ reload }) => void reload()),

    choosePlan(next: MemberPlan) {
      // A tap on the chosen one loads what it offers anew.
      if (next === plan.value) void scales.restart()
      Object.assign(chosen, { memberType: next.memberType, scale: undefined, memberPackageType: undefined })
    },
    chooseScale: (next: MemberScale) => (chosen.scale = next.scale),
    chooseCard: (next: MemberPackage) => (chosen.memberPackageType = next.memberPackageType),
    switchCoin() {
      // The card that is lit stays lit, wherever the other coin's list has it.
      chosen.memberPackageType ??= card.value?.memberPackageType
      coinType.value = coinType.value === 1 ? 2 : 1
    },
  }
}
