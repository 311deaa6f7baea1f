/*
 * Tests the store of the bet being prepared, with the helpers that spread joins, limit deductions
 * and add up claims. The requests are mocked, and `roundOf` and `priceOf` stand in for the
 * server's replies. Each test starts from a new store with a loaded round and 10 joins on its
 * second option, so the expected numbers build on that state.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { claimedTotal } from './claim/claimedTotal'
import { largestDeduction, spreadJoins } from './joins'
import type { Lucky3BetPriceRule, Lucky3Round, PriceQuestion } from './replies'
import { BetPriceAPI, CurrentBetTypeAPI } from './requests'
import { useLucky3Store } from './store'

vi.mock('./requests')

/**
 * `roundEndTime` must not be 0, because the store rejects a reply without it.
 */
const roundOf = (betType: number, values: string[], betPeriodRound = 1): Lucky3Round => ({
  betPeriod: '20261226',
  betPeriodRound,
  currentTime: 1,
  betEndTime: 2,
  roundEndTime: 3,
  betConfigs: values.map((betValue) => ({ betType, betValue, betRewardOdds: '1.9' })),
})

/** The server's answer to a question for the price. Lucky envelopes can pay for half of the bet at most. */
const priceOf = ({ betAllTimes, deductLuckyYaroAmount }: PriceQuestion): Lucky3BetPriceRule => ({
  needYaroAmount: betAllTimes,
  payYaroAmount: betAllTimes - deductLuckyYaroAmount,
  deductYaroAmount: deductLuckyYaroAmount,
  deductEnable: betAllTimes > 1,
  maxPayLuckyYaroAmount: Math.floor(betAllTimes / 2),
  luckyYaroPrice: 1,
})

let store: ReturnType<typeof useLucky3Store>
const joins = () => store.availableBetConfigs.map(({ betTimes }) => betTimes)

// The order matters: the store needs an active Pinia, an option can be selected only once the
// round is loaded, and joins are ignored without a selection. Setting both mocks again also
// replaces the lasting replies that an earlier test left behind.
beforeEach(async () => {
  setActivePinia(createPinia())
  store = useLucky3Store()
  vi.mocked(CurrentBetTypeAPI).mockResolvedValue(roundOf(1, ['0-13', '14-27']))
  vi.mocked(BetPriceAPI).mockImplementation(async (question) => priceOf(question))
  await store.getCurrentBetInfo(1)
  store.setActiveBetConfigByIndex(1)
  store.updateActiveBetTimes(10)
})

// Negative counts and an empty option list give 0 joins, and huge counts stop at 1,000,000.
it.each([
  [2, 10, 10],
  [5, 7, 7],
  [3, -4, 0],
  [0, 9, 0],
  [3, 9_999_999_999, 1_000_000],
])('with %i options and %i random joins, places %i', (options, wanted, spread) => {
  const counts = spreadJoins(options, wanted)
  expect(counts).toHaveLength(options)
  expect(counts.reduce((sum, count) => sum + count, 0)).toBe(spread)
})

// '3.9' is cut to 3, a balance of 80 is capped at 5, half of the 10 joins, and an unknown balance
// allows 0.
it('limits the deduction to whole lucky envelopes, the balance and the price rule', () => {
  const rule = priceOf({ betAllTimes: 10, deductLuckyYaroAmount: 0 })
  expect(['3.9', 80, null].map((held) => largestDeduction(rule, held))).toEqual([3, 5, 0])
  expect(largestDeduction({ ...rule, deductEnable: false }, 80)).toBe(0)
})

// Amounts mix numbers and text. Plain `+` would join 0.1 and '0.2' into '0.10.2'.
it('adds up claims without rounding errors', () => {
  expect(claimedTotal([0.1, '0.2', 3.45].map((betAllWin) => ({ betAllWin }))).toFixed()).toBe('3.75')
})

it('keeps joins and selection after a reload, and ignores a late round of another bet type', async () => {
  await store.getCurrentBetInfo(1)
  store.updateActiveBetTimes(12)
  expect(joins()).toEqual([0, 12])
  // Only the round number changes, which is enough to clear the selection.
  vi.mocked(CurrentBetTypeAPI).mockResolvedValue(roundOf(1, ['0-13', '14-27'], 2))
  await store.getCurrentBetInfo(1)
  expect(store.activeBetConfig).toBeUndefined()

  // A promise runs its callback at once, so `answerLate` holds the real resolver before it is
  // called below.
  let answerLate: (round: Lucky3Round) => void = () => {}
  vi.mocked(CurrentBetTypeAPI).mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  const late = store.getCurrentBetInfo(1)
  store.leaveRound()
  vi.mocked(CurrentBetTypeAPI).mockResolvedValue(roundOf(3, ['全相同', '两个相同', '全不相同']))
  await store.getCurrentBetInfo(3)
  answerLate(roundOf(1, ['0-13', '14-27']))
  await late
  // Three zeros show that the round of type 3 stayed. The late round would have left two options.
  expect(joins()).toEqual([0, 0, 0])
})

it('bets on the options with joins, and clears the price if a new one fails to load', async () => {
  await store.getBetPrice()
  expect(store.betPriceRule?.payYaroAmount).toBe(10)
  expect(store.betOrder(1)?.betRoundItemReqs).toEqual([
    { betType: 1, betValue: '14-27', betRewardOdds: '1.9', betTimes: 10 },
  ])

  store.updateActiveBetTimes(50)
  vi.mocked(BetPriceAPI).mockRejectedValue(new Error('No reply'))
  expect(await store.getBetPrice()).toBe(false)
  expect(store.betPriceRule).toBeUndefined()
  store.updateActiveBetTimes(0)
  expect(store.betOrder(1)).toBeUndefined()
})

// The limit is half the joins, rounded down: 10 allow 5, so all 4 are used, and 4 allow 2. A
// single join has deductions disabled, so it pays in full.
it.each([
  [10, 4, 6],
  [4, 2, 2],
  [1, 0, 1],
])('with a deduction of 4 and %i joins, uses %i lucky envelopes and pays %i envelopes', async (count, used, paid) => {
  store.deductLuckyYaroAmount = 4
  store.updateActiveBetTimes(count)
  await store.getBetPrice()
  expect(store.betOrder(1)?.deductLuckyYaroAmount).toBe(used)
  expect(store.betPriceRule?.payYaroAmount).toBe(paid)
})

it('keeps the deduction after a refused price, and resets it after the bet', async () => {
  store.deductLuckyYaroAmount = 4
  vi.mocked(BetPriceAPI).mockRejectedValueOnce({ code: 7, message: 'Busy' })
  expect(await store.getBetPrice()).toBe(false)
  await store.getBetPrice()
  expect(store.betOrder(1)?.deductLuckyYaroAmount).toBe(4)

  store.clearBet()
  store.setActiveBetConfigByIndex(0)
  // The count is 10 again, as in the price loaded before `clearBet`. A match in count alone must
  // not bring back the old deduction of 4.
  store.updateActiveBetTimes(10)
  await store.getBetPrice()
  expect(store.betOrder(1)).toMatchObject({ deductLuckyYaroAmount: 0, betRoundItemReqs: [{ betValue: '0-13' }] })
})
