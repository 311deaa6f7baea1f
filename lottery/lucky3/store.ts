import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import {
  followPaymentsInStore,
  isTold,
  listOf,
  onSuccess,
  resultOf,
  useLatest,
  useRecord,
  type RequestFailure,
} from '#common'
import { askToShow } from '#common/server/createApiClient'
import { roundKey } from './format'
import { largestDeduction, spreadJoins } from './joins'
import type { BetOrder, JoinedOption, Lucky3BetPriceRule, Lucky3Round, PriceQuestion } from './replies'
import {
  BetDrawRecordsAPI,
  BetPriceAPI,
  BetRoundAPI,
  BetTimesConfigAPI,
  CurrentBetTypeAPI,
  EnvelopeBalanceAPI,
  LuckyYaroInfoAPI,
} from './requests'

export const NO_SELECTION = 100

/** What the server last told. An answer that fails, is empty or has been overtaken changes nothing. */
function useTold<Result>(request: () => Promise<Result | undefined>) {
  const told = shallowRef<Result>()
  const begin = useLatest()
  function load() {
    const isLatest = begin()
    return onSuccess(request(), (result) => isLatest() && (told.value = result as Result))
  }
  return [told, load] as const
}

/** A bet in the making, and the user's envelopes and lucky envelopes, which load again after each payment. */
export const useLucky3Store = defineStore('lucky3', () => {
  const luckyYaro = useRecord(LuckyYaroInfoAPI)
  const envelopes = useRecord(EnvelopeBalanceAPI)
  followPaymentsInStore(luckyYaro, envelopes)
  const [randomConfig, getRandomTimesConfig] = useTold(BetTimesConfigAPI)
  const [betDrawRecords, getBetDrawRecords] = useTold(() => BetDrawRecordsAPI({ pageNum: 1, pageSize: 10 }))

  /** Both are out of date. */
  const getUserBalancees = () => Promise.all([envelopes.replace(), luckyYaro.replace()])

  // The round

  const currentBetInfo = ref<Lucky3Round<JoinedOption>>()
  const currentBetInfoLoading = ref(false)
  const activeBetConfigIndex = ref(NO_SELECTION)
  const beginRound = useLatest()

  const availableBetConfigs = computed(() => currentBetInfo.value?.betConfigs ?? [])
  const activeBetConfig = computed<JoinedOption | undefined>(
    () => availableBetConfigs.value[activeBetConfigIndex.value],
  )
  const joinedOptions = computed(() => availableBetConfigs.value.filter(({ betTimes }) => betTimes > 0))
  const totalBetTimes = computed(() => joinedOptions.value.reduce((sum, { betTimes }) => sum + betTimes, 0))

  async function getCurrentBetInfo(betType: number) {
    const isLatest = beginRound()
    currentBetInfoLoading.value = true
    const round = await askToShow(() => CurrentBetTypeAPI({ betType })).catch(() => undefined)
    if (!isLatest()) return false
    currentBetInfoLoading.value = false
    if (!round?.roundEndTime) return false
    const betConfigs = listOf(round.betConfigs).map((option) => ({
      ...option,
      betTimes: availableBetConfigs.value.find(({ betValue }) => betValue === option.betValue)?.betTimes ?? 0,
    }))
    // Loaded again, the same round leaves the user's selection alone: they may be typing its joins.
    const chosen = activeBetConfig.value?.betValue
    const isSame = currentBetInfo.value && roundKey(currentBetInfo.value) === roundKey(round)
    const index = isSame ? betConfigs.findIndex(({ betValue }) => betValue === chosen) : -1
    currentBetInfo.value = { ...round, betConfigs }
    activeBetConfigIndex.value = index < 0 ? NO_SELECTION : index
    return true
  }

  const initialize = (betType: number) =>
    Promise.all([getRandomTimesConfig(), getBetDrawRecords(), getCurrentBetInfo(betType)])

  /** Its times hold only from the moment of their reply, and its options for one type. */
  function leaveRound() {
    beginRound()
    currentBetInfo.value = undefined
    currentBetInfoLoading.value = false
    activeBetConfigIndex.value = NO_SELECTION
  }

  // The joins

  function setActiveBetConfigByIndex(index: number) {
    if (index === NO_SELECTION || availableBetConfigs.value[index]) activeBetConfigIndex.value = index
  }

  function updateActiveBetTimes(count: number) {
    if (activeBetConfig.value) activeBetConfig.value.betTimes = Math.max(0, count)
  }

  function calculateRandomAndUpdate(count: number) {
    const counts = spreadJoins(availableBetConfigs.value.length, count)
    availableBetConfigs.value.forEach((option, index) => (option.betTimes = counts[index]))
  }

  const clearAllBetTimes = () => availableBetConfigs.value.forEach((option) => (option.betTimes = 0))

  // The price

  const deductLuckyYaroAmount = ref(0)
  const betPriceRule = shallowRef<Lucky3BetPriceRule>()
  const betPriceLoading = ref(false)
  const pricedFor = shallowRef<PriceQuestion>()
  const beginPrice = useLatest()

  /** The price, as long as it is that of the joins and the deduction in hand. It stays while the same is asked again. */
  const freshPrice = computed(() =>
    pricedFor.value?.betAllTimes === totalBetTimes.value &&
    pricedFor.value.deductLuckyYaroAmount === deductLuckyYaroAmount.value
      ? betPriceRule.value
      : undefined,
  )

  /**
   * Never fails; where the request did, it answers why. A deduction left over from an earlier, larger bet may be the
   * reason for a refusal and is then given up; one that the user has chosen for this bet never is.
   */
  const getBetPrice = (options?: { isLeftOver?: boolean }) => (pricing = askPrice(options))
  let pricing: Promise<RequestFailure | undefined>

  async function askPrice({ isLeftOver = false } = {}): Promise<RequestFailure | undefined> {
    const isLatest = beginPrice()
    const question = { betAllTimes: totalBetTimes.value, deductLuckyYaroAmount: deductLuckyYaroAmount.value }
    betPriceLoading.value = true
    let failure: RequestFailure | undefined
    const answer = await resultOf(BetPriceAPI(question)).catch((error: RequestFailure) => void (failure = error))
    if (!isLatest()) return undefined
    const rule = answer && isTold(answer.payYaroAmount) ? answer : undefined

    const held = luckyYaro.record.value?.residualEnvelope ?? question.deductLuckyYaroAmount
    const mayFit = rule || (isLeftOver && failure?.reply)
    if (mayFit && question.deductLuckyYaroAmount > largestDeduction(rule, held)) {
      deductLuckyYaroAmount.value = largestDeduction(rule, held)
      return getBetPrice()
    }
    betPriceRule.value = rule
    pricedFor.value = question
    betPriceLoading.value = false
    return failure
  }

  /** For `upToDate`: waits for the answer to the latest question. */
  const price = {
    async ensure() {
      while (betPriceLoading.value) await pricing
      return Boolean(freshPrice.value)
    },
  }

  // The bet

  /** What was bet last. */
  const betResultData = shallowRef<JoinedOption[]>([])

  /** The bet as it stands now; none without a round, without joins or without their price. */
  function betOrder(betType: number): BetOrder | undefined {
    if (!currentBetInfo.value || !totalBetTimes.value || !freshPrice.value) return undefined
    return {
      betType,
      deductLuckyYaroAmount: deductLuckyYaroAmount.value,
      betPeriod: currentBetInfo.value.betPeriod,
      betPeriodRound: currentBetInfo.value.betPeriodRound,
      betRoundItemReqs: joinedOptions.value.map((option) => ({ ...option })),
    }
  }

  async function betRound(order: BetOrder) {
    await BetRoundAPI(order)
    // Another one is that of the next bet.
    if (deductLuckyYaroAmount.value === order.deductLuckyYaroAmount) deductLuckyYaroAmount.value = 0
  }

  return {
    luckyYaroInfo: luckyYaro.record,
    userYaroBalance: envelopes.record,
    randomConfig,
    betDrawRecords,
    previousBetDrawRecord: computed(() => betDrawRecords.value?.[0]),
    luckyYaroLoading: luckyYaro.loading,
    yaroBalanceLoading: envelopes.loading,
    getUserLuckyYaroInfo: luckyYaro.reload,
    getUserYaroBalance: envelopes.reload,
    getUserBalancees,
    getRandomTimesConfig,
    getBetDrawRecords,

    currentBetInfo,
    currentBetInfoLoading,
    initialize,
    getCurrentBetInfo,
    leaveRound,

    availableBetConfigs,
    activeBetConfigIndex,
    activeBetConfig,
    activeBetTimes: computed(() => activeBetConfig.value?.betTimes ?? 0),
    joinedOptions,
    totalBetTimes,
    setActiveBetConfigByIndex,
    updateActiveBetTimes,
    calculateRandomAndUpdate,
    clearAllBetTimes,

    deductLuckyYaroAmount,
    betPriceRule,
    betPriceLoading,
    freshPrice,
    getBetPrice,
    price,

    betResultData,
    betOrder,
    betRound,
  }
})
