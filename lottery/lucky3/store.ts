import { defineStore } from 'pinia'
import { computed, markRaw, ref, shallowRef, watch } from 'vue'
import { followPaymentsInStore, isKnown, listOf, useRecord, type LoadedRecord } from '#common'
import { roundKey } from './format'
import { largestDeduction, spreadJoins } from './joins'
import type { BetOrder, JoinedOption, Lucky3BetPriceRule, PriceQuestion } from './replies'
import {
  BetDrawRecordsAPI,
  BetPriceAPI,
  BetTimesConfigAPI,
  CurrentBetTypeAPI,
  EnvelopeBalanceAPI,
  LuckyYaroInfoAPI,
} from './requests'

export const NO_SELECTION = 100

/** With the joins and the deduction that it is for. */
type BetPrice = Lucky3BetPriceRule & PriceQuestion

/** A bet in the making, and the user's envelopes and lucky envelopes, which load again after each payment. */
export const useLucky3Store = defineStore('lucky3', () => {
  const luckyYaro = useRecord(LuckyYaroInfoAPI)
  const envelopes = useRecord(EnvelopeBalanceAPI)
  followPaymentsInStore(luckyYaro, envelopes)
  const presets = useRecord(BetTimesConfigAPI)
  const draws = useRecord(() => BetDrawRecordsAPI({ pageNum: 1, pageSize: 10 }))

  /** Both are out of date. */
  const getUserBalancees = () => Promise.all([envelopes.replace(), luckyYaro.replace()])

  // The round

  let shownType = 0
  const round = useRecord(async () => {
    const told = await CurrentBetTypeAPI({ betType: shownType })
    if (!told?.roundEndTime) throw new Error('The reply holds no round')
    return told
  })

  function getCurrentBetInfo(betType: number) {
    shownType = betType
    return round.reload()
  }

  const initialize = (betType: number) => Promise.all([presets.reload(), draws.reload(), getCurrentBetInfo(betType)])
  const reloadQuietly = () => Promise.all([presets, draws, round].map((one) => one.reloadQuietly()))

  /** Its times hold only from the moment of their reply, and its options for one type. */
  function leaveRound() {
    round.record.value = undefined
    clearAllBetTimes()
  }

  // The joins

  /** By the values of the options, so that a round which is loaded again finds them. */
  const joins = ref<Partial<Record<string, number>>>({})
  const availableBetConfigs = computed(() =>
    listOf(round.record.value?.betConfigs).map((option): JoinedOption => ({
      ...option,
      betTimes: joins.value[option.betValue] ?? 0,
    })),
  )
  const joinedOptions = computed(() => availableBetConfigs.value.filter(({ betTimes }) => betTimes > 0))
  const totalBetTimes = computed(() => joinedOptions.value.reduce((sum, { betTimes }) => sum + betTimes, 0))

  const selected = ref('')
  const activeBetConfigIndex = computed(() => {
    const index = availableBetConfigs.value.findIndex(({ betValue }) => betValue === selected.value)
    return index < 0 ? NO_SELECTION : index
  })
  const activeBetConfig = computed<JoinedOption | undefined>(
    () => availableBetConfigs.value[activeBetConfigIndex.value],
  )
  watch(
    () => round.record.value && roundKey(round.record.value),
    () => (selected.value = ''),
    { flush: 'sync' },
  )

  function setActiveBetConfigByIndex(index: number) {
    const option = availableBetConfigs.value[index]
    if (option || index === NO_SELECTION) selected.value = option?.betValue ?? ''
  }

  function updateActiveBetTimes(count: number) {
    if (activeBetConfig.value) joins.value[activeBetConfig.value.betValue] = Math.max(0, count)
  }

  function calculateRandomAndUpdate(count: number) {
    const counts = spreadJoins(availableBetConfigs.value.length, count)
    joins.value = Object.fromEntries(availableBetConfigs.value.map(({ betValue }, index) => [betValue, counts[index]]))
  }

  const clearAllBetTimes = () => void (joins.value = {})

  // The price

  /** The lucky envelopes that the user wants to use. They are kept for the next bet, which may allow fewer. */
  const deductLuckyYaroAmount = ref(0)

  const price: LoadedRecord<BetPrice> = useRecord(async () => {
    const betAllTimes = totalBetTimes.value
    const wanted = deductLuckyYaroAmount.value
    async function ask(deductLuckyYaroAmount: number): Promise<BetPrice> {
      const question = { betAllTimes, deductLuckyYaroAmount }
      const rule = await BetPriceAPI(question)
      if (!rule || !isKnown(rule.payYaroAmount)) throw new Error('The reply holds no price')
      return { ...rule, ...question }
    }
    // Only a price for the same joins tells how many may be used.
    const last = price.record.value?.betAllTimes === betAllTimes ? price.record.value : undefined
    const rule = last ?? (await ask(0))
    const held = luckyYaro.record.value?.residualEnvelope ?? wanted
    const usable = Math.min(wanted, largestDeduction(rule, held))
    return last || usable ? ask(usable) : rule
  })

  // The bet

  /** What was bet last. */
  const betResultData = shallowRef<JoinedOption[]>([])

  /** The bet in hand; none without joins. */
  function betOrder(betType: number): BetOrder | undefined {
    if (!round.record.value || !totalBetTimes.value) return undefined
    const { betPeriod, betPeriodRound } = round.record.value
    return {
      betType,
      deductLuckyYaroAmount: price.record.value?.deductLuckyYaroAmount ?? 0,
      betPeriod,
      betPeriodRound,
      betRoundItemReqs: joinedOptions.value,
    }
  }

  /** The next one begins without joins and without a deduction. */
  function clearBet() {
    clearAllBetTimes()
    deductLuckyYaroAmount.value = 0
  }

  return {
    luckyYaro: markRaw(luckyYaro),
    luckyYaroInfo: luckyYaro.record,
    getUserLuckyYaroInfo: luckyYaro.reload,
    envelopes: markRaw(envelopes),
    userYaroBalance: envelopes.record,
    getUserYaroBalance: envelopes.reload,
    getUserBalancees,
    randomConfig: presets.record,
    betDrawRecords: draws.record,
    previousBetDrawRecord: computed(() => draws.record.value?.[0]),

    currentBetInfo: round.record,
    currentBetInfoLoading: round.loading,
    initialize,
    reloadQuietly,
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
    price: markRaw(price),
    betPriceRule: price.record,
    /** What was asked before is another question, or out of date. */
    getBetPrice: price.replace,

    betResultData,
    betOrder,
    clearBet,
  }
})
