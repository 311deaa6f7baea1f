import { computed, reactive, ref, watch } from 'vue'
import { followPayments, isPending, recordOf, usePayment, useRecord, type Id } from '#common'
import { confirmed } from '../guards'
import { isPayable } from './plans'
import * as api from './requests'
import type { MemberPackage, MemberPlan, MemberScale } from './requests'

/** Whether two values are equal as text. The server may send numbers and ids as text. */
const isSame = (one: unknown, other: unknown) => String(one) === String(other)

/** Returns the row whose `field` has this value. If there is none, returns the first row. */
const pick = <Row>(rows: Row[] | undefined, field: keyof Row, value: unknown) =>
  rows?.find((row) => isSame(row[field], value)) ?? rows?.[0]

/**
 * Loads a record again whenever its query changes. Until the new record is loaded, `record` is undefined, because other
 * queries are built from it. With the old record, they would combine a package of one plan with another plan.
 */
function useRecordByQuery<Query, Answer>(query: () => Query | undefined, request: (query: Query) => Promise<Answer>) {
  const key = computed(() => JSON.stringify(query()))
  const loadedKey = ref<string>()
  const loaded = useRecord(async () => {
    loadedKey.value = key.value
    const current = query()
    return current && recordOf(request(current))
  })
  watch(key, loaded.restart)
  return { ...loaded, record: computed(() => (loadedKey.value === key.value ? loaded.record.value : undefined)) }
}

/**
 * The memberships on sale and the user's choice. First comes the plan, then the scale (the size of meetings), the package
 * (`card`) and the price. Each depends on the choices before it. `showPaid` is called after the payment.
 */
export function useOffer(showPaid: (orderId?: Id) => void) {
  /** What the user has chosen. Until the user chooses, the page preselects what matches the current membership. */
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

  const scales = useRecordByQuery(() => plan.value && { memberType: plan.value.memberType }, api.MemberScaleListApi)
  const scale = computed(() => {
    const held = isSame(status.value?.memberId, plan.value?.id) ? status.value?.scale : undefined
    return pick(scales.record.value, 'scale', chosen.scale ?? held)
  })

  const packages = useRecordByQuery(
    () =>
      plan.value &&
      scale.value && { memberType: plan.value.memberType, scaleId: scale.value.id, coinType: coinType.value },
    api.MemberPackageListApi,
  )
  const card = computed(() => pick(packages.record.value, 'memberPackageType', chosen.memberPackageType))

  const price = useRecordByQuery(() => {
    if (!plan.value || !card.value) return
    const { memberId, memberScaleId, memberPackageType } = card.value
    const payCoinType = coinType.value
    return { memberId, memberScaleId, memberPackageType, payCoinType, memberType: plan.value.memberType }
  }, api.MemberPayInfoApi)

  const parts = [start, scales, packages, price]
  const loading = computed(() => parts.some(isPending))
  const failed = computed(
    () =>
      !loading.value &&
      (parts.some((part) => part.failed.value && !part.record.value) || Boolean(card.value && !price.record.value)),
  )
  // The scales aren't loaded again, since a purchase doesn't change them.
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
      // Forget the chosen package, so that the page preselects one that matches the new membership. The chosen plan and
      // scale already match it.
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
    /** Loads the latest price. Call this when the payment sheet opens. */
    askPrice: price.reload,
    retry: () => parts.filter(({ record }) => !record.value).forEach(({ reload }) => void reload()),

    choosePlan(next: MemberPlan) {
      // If the user taps the plan that is already chosen, load its scales again.
      if (next === plan.value) void scales.restart()
      Object.assign(chosen, { memberType: next.memberType, scale: undefined, memberPackageType: undefined })
    },
    chooseScale: (next: MemberScale) => (chosen.scale = next.scale),
    chooseCard: (next: MemberPackage) => (chosen.memberPackageType = next.memberPackageType),
    switchCoin() {
      // Keep a package of the same length selected when the prices change to the other coin.
      chosen.memberPackageType ??= card.value?.memberPackageType
      coinType.value = coinType.value === 1 ? 2 : 1
    },
  }
}
