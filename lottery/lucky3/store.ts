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

/** The index that means "no option selected". */
export const NO_SELECTION = 100

/** A price, with the number of bets and of lucky envelopes that it was calculated for. */
type BetPrice = Lucky3BetPriceRule & PriceQuestion

/**
 * The bet that the user is preparing, and the balances of envelopes and lucky envelopes, which are loaded again after
 * each payment.
 */
export const useLucky3Store = defineStore('lucky3', () => {
  const luckyYaro = useRecord(LuckyYaroInfoAPI)
  const envelopes = useRecord(EnvelopeBalanceAPI)
  followPaymentsInStore(luckyYaro, envelopes)
  const presets = useRecord(BetTimesConfigAPI)
  const draws = useRecord(() => BetDrawRecordsAPI({ pageNum: 1, pageSize: 10 }))

  /** Loads the balances of envelopes and lucky envelopes again. A balance that fails to load is cleared. */
  const getUserBalancees = () => Promise.all([envelopes.replace(), luckyYaro.replace()])

  // The round

  let currentType = 0
  const round = useRecord(async () => {
    const reply = await CurrentBetTypeAPI({ betType: currentType })
    if (!reply?.roundEndTime) throw new Error('The reply holds no round')
    return reply
  })

  function getCurrentBetInfo(betType: number) {
    currentType = betType
    return round.reload()
  }

  const initialize = (betType: number) => Promise.all([presets.reload(), draws.reload(), getCurrentBetInfo(betType)])
  const reloadQuietly = () => Promise.all([presets, draws, round].map((one) => one.reloadQuietly()))

  /**
   * Clears the round when the user leaves the page or changes the bet type. An old round would be wrong on the next
   * visit: its countdown would start again from the full time, and each bet type has its own options.
   */
  function leaveRound() {
    round.record.value = undefined
    clearAllBetTimes()
  }

  // The joins

  /**
   * How many times the user bets on each option, by `betValue`. Stored apart from the round, so that loading the round
   * again doesn't clear it.
   */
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

  /** How many lucky envelopes the user wants to use. The price rule may allow fewer. */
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
    // The number of bets limits how many lucky envelopes can be used. If that number has changed, load the new limit
    // first.
    const last = price.record.value?.betAllTimes === betAllTimes ? price.record.value : undefined
    const rule = last ?? (await ask(0))
    const held = luckyYaro.record.value?.residualEnvelope ?? wanted
    const usable = Math.min(wanted, largestDeduction(rule, held))
    return last || usable ? ask(usable) : rule
  })

  // The bet

  /** The options of the last placed bet, with how many times the user has bet on each. */
  const betResultData = shallowRef<JoinedOption[]>([])

  /** The bet as the server expects it. Undefined if there is no round or the user has chosen no option. */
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

  /** Clears the chosen options and the lucky envelopes to use, once a bet is placed. */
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
    /** Loads the price. If that fails, the old price is cleared, since it may belong to another bet. */
    getBetPrice: price.replace,

    betResultData,
    betOrder,
    clearBet,
  }
})
