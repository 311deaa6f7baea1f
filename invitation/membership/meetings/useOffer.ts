import { ref, shallowReactive, watch } from 'vue'
import { followPayments, recordOf, RequestFailure, upToDate, useLatest, usePayment, type Id } from '#common'
import { askToShow } from '#common/server/createApiClient'
import { confirmed } from '../guards'
import { isPayable } from './plans'
import * as api from './requests'
import type { MemberPackage, MemberPayInfo, MemberPlan, MemberScale, MemberStatus } from './requests'

interface Offer {
  status?: MemberStatus
  plans: MemberPlan[]
  plan?: MemberPlan
  scales: MemberScale[]
  scale?: MemberScale
  coinType: number
  packages: MemberPackage[]
  card?: MemberPackage
  payInfo?: MemberPayInfo
}

/** Numbers and ids may come as text. */
const isSame = (one: unknown, other: unknown) => String(one) === String(other)

/** Awaits a request of a chain; once another chain has begun, nothing after it runs. */
type Wait = <Result>(ask: () => Promise<Result>) => Promise<Result>

/**
 * What is on sale and what is chosen: plan, scale, card and price, each following from the one before. What a choice
 * makes void goes when its chain fails, so that the card that is lit is always the one that is sold. `showPaid` gets the
 * id of the order.
 */
export function useOffer(showPaid: (orderId?: Id) => void) {
  const offer = shallowReactive<Offer>({ plans: [], scales: [], packages: [], coinType: 2 })
  const loading = ref(false)
  const failed = ref(false)
  const begin = useLatest()

  /** What the user has chosen, which every later load keeps. The rest is preselected by the membership. */
  let chosen: { memberType?: number; scale?: number; memberPackageType?: number } = {}

  const dropPrice = () => (offer.payInfo = undefined)
  const dropPackages = () => Object.assign(offer, { packages: [], card: undefined, payInfo: undefined })
  const dropStatus = () => Object.assign(dropPackages(), { status: undefined })
  const dropScales = () => Object.assign(dropPackages(), { scales: [], scale: undefined })

  /** Where the step that is under way fails, this is void. */
  let dropOutdated: () => unknown = dropPrice
  let lastChain = loadPlans

  async function follow(chain: (wait: Wait) => Promise<unknown>) {
    const isLatest = begin()
    lastChain = chain
    loading.value = true
    failed.value = false
    try {
      await chain((ask) => askToShow(ask).finally(() => isLatest() || new Promise(() => {})))
    } catch (error) {
      dropOutdated()
      failed.value = true
      if (!(error instanceof RequestFailure)) throw error
    } finally {
      loading.value = false
    }
  }

  async function loadPlans(wait: Wait): Promise<unknown> {
    dropOutdated = dropStatus
    const [status, plans] = await wait(() => Promise.all([api.MemberUserInfoApi(), api.MemberListApi()]))
    const wanted = chosen.memberType ?? (status?.memberId ? status.memberType : undefined)
    const plan = plans.find(({ memberType }) => isSame(memberType, wanted)) ?? plans[0]
    Object.assign(offer, { status, plans, plan })
    return loadScales(wait)
  }

  async function loadScales(wait: Wait) {
    const { plan, status } = offer
    if (!plan) return dropScales()
    dropOutdated = dropScales
    const scales = await wait(() => api.MemberScaleListApi({ memberType: plan.memberType }))
    const wanted = chosen.scale ?? (isSame(status?.memberId, plan.id) ? status?.scale : undefined)
    Object.assign(offer, { scales, scale: scales.find(({ scale }) => isSame(scale, wanted)) ?? scales[0] })
    return loadPackages(wait)
  }

  async function loadPackages(wait: Wait) {
    const { plan, scale, coinType } = offer
    if (!plan || !scale) return dropPackages()
    dropOutdated = dropPackages
    const question = { memberType: plan.memberType, scaleId: scale.id, coinType }
    const packages = await wait(() => api.MemberPackageListApi(question))
    const card = packages.find(({ memberPackageType }) => isSame(memberPackageType, chosen.memberPackageType))
    Object.assign(offer, { packages, card: card ?? packages[0] })
    return loadPrice(wait)
  }

  async function loadPrice(wait: Wait) {
    const { plan, card, coinType: payCoinType } = offer
    if (!plan || !card) return dropPrice()
    dropOutdated = dropPrice
    const { memberId, memberScaleId, memberPackageType } = card
    const question = { memberId, memberScaleId, memberPackageType, payCoinType, memberType: plan.memberType }
    offer.payInfo = await wait(() => recordOf(api.MemberPayInfoApi(question)))
  }

  const load = () => follow(loadPlans)
  followPayments({ replace: load, restart: () => (dropStatus(), load()) })

  /** Waits for the price on its way, and tells whether there is one. */
  async function ensure() {
    if (loading.value) await new Promise((resolve) => watch(loading, resolve, { once: true }))
    return Boolean(offer.payInfo)
  }

  const { busy, run: pay } = usePayment({
    name: 'membership',
    take() {
      const { payInfo } = offer
      if (!payInfo || !isPayable(payInfo)) return
      const { memberType, memberScaleId, memberPackageType, payCoinType, payAmount } = payInfo
      return { order: { memberType, memberScaleId, memberPackageType, payCoinType }, payAmount }
    },
    guards: [confirmed, upToDate({ ensure })],
    send: ({ order }) => api.MemberOrderCreateApi(order),
    // The membership that it has brought is preselected.
    empty: () => (chosen = {}),
    done: (order) => showPaid(order?.orderId),
  })

  const choose = (choice: Partial<Offer>, chain: typeof lastChain) => (Object.assign(offer, choice), follow(chain))

  return {
    offer,
    loading,
    failed,
    busy,
    pay,
    load,
    retry: () => follow(lastChain),
    /** For the sheet in which it is paid. */
    askPrice: () => follow(loadPrice),
    choosePlan(plan: MemberPlan) {
      // Another plan's prices must not stand under this one's name while its own are on their way.
      if (plan !== offer.plan) dropScales()
      chosen = { memberType: plan.memberType }
      return choose({ plan }, loadScales)
    },
    chooseScale(scale: MemberScale) {
      chosen.scale = scale.scale
      return choose({ scale }, loadPackages)
    },
    chooseCard(card: MemberPackage) {
      chosen.memberPackageType = card.memberPackageType
      return choose({ card }, loadPrice)
    },
    switchCoin() {
      offer.coinType = offer.coinType === 1 ? 2 : 1
      // The card that is lit stays lit, wherever the other coin's list has it.
      chosen.memberPackageType ??= offer.card?.memberPackageType
      // Before there is a scale, the chain that brings it will ask in this coin.
      if (offer.scale) void follow(loadPackages)
    },
  }
}
