/*
 * Ranks the user's lucky value against simulated players, by day, week, month and over all time.
 * Rows are computed anew for each request; what is stored are the paid rewards, the shown flags
 * and the early ends of weeks. The key of a period ties everything together: it seeds the other
 * players' values and the pool, and finds the user's reward again. A past period's value for the
 * user is the one saved with its reward, not a sum of old entries.
 */
import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import type { Id, PageQuery } from '#common/server/records'
import type { LuckyCount } from '#lottery/square/luck/requests'
import type { RankReward } from '#lottery/square/ranks/requests'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { billsOf, book } from '#simulator/server/ledger'
import { timeText } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { players, roll } from './chance'
import { luckGained, luckHeld } from './luckyValue'

/**
 * Simulates the four leaderboards of lucky value. `ago` is 0 for the current period, 1 for the previous one, and so on.
 */

type Unit = 'day' | 'week' | 'month'
type Board = Unit | 'all'

/**
 * The order matters: the show-rule endpoint pairs these by index with the record types 4, 1 and 2.
 */
const UNITS: Unit[] = ['day', 'week', 'month']
const TOP_VALUES = { day: 90, week: 900, month: 2600, all: 42_000 }
const POOLS = { day: 120, week: 1250, month: 4800 }
/**
 * Together with the reward's id, these find the wallet bill of a reward in the bill detail
 * endpoint, so both sides must use the same numbers.
 */
const BUSINESS_TYPES = { day: 74, week: 53, month: 63 }

const state = slice('rankings', () => ({
  shown: { day: true, week: true, month: true, all: true },
  /** How many weeks have been ended early by a button of the panel. */
  weeksEnded: 0,
  /** When the current week began, if the previous one was ended early. Otherwise 0. */
  weekBegan: 0,
}))

function startOf(unit: Unit, ago = 0) {
  // Weeks begin on Monday, while dayjs starts them on Sunday by default. Going back a day first
  // keeps a Sunday in its own week: Sunday the 14th becomes Saturday the 13th, whose week starts
  // on Sunday the 7th, which gives Monday the 8th.
  const monday = dayjs().subtract(1, 'day').startOf('week').add(1, 'day')
  // A negative `ago` gives the start of a coming period, which is the end of the current one.
  return (unit === 'week' ? monday : dayjs().startOf(unit)).subtract(ago, unit)
}

/**
 * Returns the number of the current week, counted from the start of 2024. The count doesn't start again each year, so
 * the number of the previous week is always one less.
 */
const weekNumber = (world: World) => startOf('week').diff('2024-01-01', 'week') + 1 + state(world).weeksEnded

/**
 * Ending a week early raises the week number, so the same calendar week gets a new key: after 80
 * comes 81, and `ago` 1 then names 80. Days and months follow the calendar alone.
 */
const keyOf = (world: World, unit: Unit, ago: number) =>
  unit === 'week'
    ? String(weekNumber(world) - ago)
    : startOf(unit, ago).format(unit === 'day' ? 'YYYY-MM-DD' : 'YYYYMM')

/**
 * Returns 0 if `key` is missing or names the current period, and 1 if it names any other period. In the key of a day, a
 * time may follow the date.
 */
const periodsAgo = (world: World, unit: Unit, key?: Id) =>
  key === undefined || String(key).startsWith(keyOf(world, unit, 0)) ? 0 : 1

function ownValue(world: World, board: Board, ago: number) {
  if (board === 'all') return luckGained(world)
  // A past period without a reward counts as 0, which keeps the user off that board.
  if (ago) return Number(rewards(world)[board].find(({ key }) => key === keyOf(world, board, ago))?.value ?? 0)
  // After an early end, the week counts from that moment. Once the next Monday has come, it is the
  // later of the two and takes over.
  return luckGained(world, Math.max(+startOf(board), board === 'week' ? state(world).weekBegan : 0))
}

/**
 * Values fall with the index but can overlap, so callers sort them. For the day board, a roll of
 * 20 at index 5 gives 90 × 80 / 210, rounded up to 35.
 */
const othersOf = (board: Board, key: string) =>
  players.map((userId, index) => ({
    userId,
    value: Math.ceil((TOP_VALUES[board] * (60 + roll(`${key} ${userId}`, 40))) / (100 + index * 22)),
  }))

function rowsOf(world: World, board: Board, ago = 0) {
  const own = { userId: world.user.uid, value: ownValue(world, board, ago) }
  // The user stands first before the stable sort, so wins a tie, and is left out with a value of
  // 0.
  return [...(own.value ? [own] : []), ...othersOf(board, board === 'all' ? '' : keyOf(world, board, ago))]
    .sort((a, b) => b.value - a.value)
    .map(({ userId, value }) => ({
      userId,
      totalLuckyValue: value,
      total: value,
      lastUpdateTime: timeText(Date.now()),
    }))
}

/**
 * `total` is the all-time gain on every board; only `totalLuckyValue` depends on the board.
 */
const ownRow = (world: World, board: Board) => ({
  userId: world.user.uid,
  totalLuckyValue: ownValue(world, board, 0),
  total: luckGained(world),
})

function placeOn(world: World, board: Board) {
  const listed = rowsOf(world, board).slice(0, board === 'day' || board === 'month' ? 10 : 20)
  // Gives 0 when the user isn't among the listed rows, because findIndex then returns -1.
  return listed.findIndex(({ userId }) => userId === world.user.uid) + 1
}

/**
 * Adds less than 20 to the base: a roll of 1,234,567 makes the day's pool 132.34567.
 */
const poolOf = (world: World, unit: Unit, key?: Id) =>
  POOLS[unit] + roll(keyOf(world, unit, periodsAgo(world, unit, key)), 2_000_000) / 1e5

/** Pays the user for a place among the first ten of a past period. */
function reward(world: World, unit: Unit, ago: number, createAt = +startOf(unit, ago - 1)) {
  const key = keyOf(world, unit, ago)
  const others = othersOf(unit, key).sort((a, b) => b.value - a.value)
  // Puts the user one point above the third to eighth of the others, so the place is 8 at worst.
  // If the sixth has 36 and the fifth 40, the user gets 37 and place 6.
  const value = others[2 + roll(key, 6)].value + 1
  const rewardRank = others.filter((other) => other.value > value).length + 1
  const id = String(nextId(world, 'rank reward'))
  // Place 5 of a week gets 1250 / 20 = 62.50.
  const rewardAmount = new BigNumber(POOLS[unit]).div(4 * rewardRank).toFixed(2)
  const description = 'Lucky-value ranking reward'
  const businessType = BUSINESS_TYPES[unit]
  // Unless the caller gives a time, the bill is dated at the start of the following period, when
  // the rewarded one was over.
  book(world, { coinType: 1, amount: rewardAmount, businessType, description, associationId: id, createAt })
  const start = startOf(unit, ago)
  const record: RankReward = {
    id,
    userId: world.user.uid,
    userAddress: world.user.address,
    rewardRank,
    rewardAmount,
    rewardPercent: (0.2 / rewardRank).toFixed(4),
    coinType: 1,
    ...{
      day: { rewardPeriod: key, rewardDaily: key, dailyLuckyValue: value },
      month: { rewardPeriod: start.format('YYYY-MM'), rewardPeriodYearMonth: key, monthLuckyValue: value },
      week: {
        rewardPeriod: `Week ${key}`,
        rewardWeek: key,
        weekLuckyValue: value,
        weekStartDate: timeText(+start),
        weekEndDate: timeText(+start.add(6, 'day')),
      },
    }[unit],
  }
  // The key and value stay beside the record, so that ownValue and lastReward can look up a period
  // without knowing the fields of its unit.
  return { key, value, record }
}

/** Newest first. */
const rewards = slice('rank rewards', (world) => {
  // reward() runs here while the list is still being made, so it must not read `rewards`, not even
  // through ownValue.
  const won = (unit: Unit, periods: number[]) =>
    world.user.isNew ? [] : periods.map((ago) => reward(world, unit, ago))
  const days = Array.from({ length: 17 }, (_, index) => 1 + index * 3)
  // Each list of periods goes from recent to old, which gives the order promised above. No reward
  // is made for last month, so its lastReward starts as null.
  return { day: won('day', days), week: won('week', [1, 2, 5, 9]), month: won('month', [2, 4]) }
})

function statistics(world: World, units: Unit[]) {
  const amounts = units.flatMap((unit) => rewards(world)[unit].map(({ record }) => record.rewardAmount ?? 0))
  // The leading 0 gives a sum of 0 when there are no rewards.
  const brix = BigNumber.sum(0, ...amounts)
  return {
    rewardTimes: amounts.length,
    totalRewardAmount: brix.toFixed(),
    totalRewardAmountUSDT: brix.times(priceOf(world, 1)).toFixed(2),
  }
}

const lastReward = (unit: Unit) => (world: World) =>
  rewards(world)[unit].find(({ key }) => key === keyOf(world, unit, 1))?.record ?? null

const datePair = (unit: Unit) => ({ endDate: timeText(+startOf(unit, -1)), curDate: timeText(Date.now()) })

type Query = PageQuery & { queryWeek?: Id; queryDaily?: Id; queryDay?: Id }

/**
 * One handler serves all boards, so it accepts either name for the period. Without one, the
 * current period is shown; the all-time board ignores both.
 */
const leaderboard = (board: Board, path: string) =>
  endpoint<Query>('POST', path, (world, { body }) =>
    paged(
      rowsOf(world, board, board === 'all' ? 0 : periodsAgo(world, board, body.queryWeek ?? body.queryDaily)),
      body,
    ),
  )

const toggle = (board: Board) => (world: World) =>
  (state(world).shown[board] = !state(world).shown[board]) ? 'Shown' : 'Hidden'

export default feature({
  endpoints: [
    endpoint('POST', '/lottery/rank/month/rule', (world) => {
      const { day, week, month, all } = state(world).shown
      return { dayRankShow: day, weekRankShow: week, monthRankShow: month, overallRankShow: all }
    }),
    endpoint('GET', '/lottery/rank/month/record/show/rule', (world) =>
      UNITS.map((unit, index) => ({ rankRecordType: [4, 1, 2][index], recordShow: state(world).shown[unit] })),
    ),
    endpoint<unknown, LuckyCount>('POST', '/lottery/toy/lucky/count', (world) => ({
      current: luckHeld(world),
      dayRequire: ownValue(world, 'day', 0),
      dayRank: placeOn(world, 'day'),
      weekRequire: ownValue(world, 'week', 0),
      weekRank: placeOn(world, 'week'),
      monthRequire: ownValue(world, 'month', 0),
      monthRank: placeOn(world, 'month'),
      total: luckGained(world),
      totalRank: placeOn(world, 'all'),
    })),

    endpoint('GET', '/lottery/rank/cur/week', weekNumber),
    endpoint('POST', '/lottery/rank/week/date/pair', () => datePair('week')),
    endpoint('POST', '/lottery/rank/day/date/pair', (world) => ({ ...datePair('day'), daily: keyOf(world, 'day', 0) })),
    leaderboard('day', '/lottery/rank/day'),
    leaderboard('week', '/lottery/rank/week'),
    leaderboard('month', '/lottery/rank/month/'),
    leaderboard('all', '/lottery/rank/all'),
    endpoint('GET', '/lottery/rank/day/self', (world) => ownRow(world, 'day')),
    endpoint('GET', '/lottery/rank/week/self/:id', (world, { id }) => ownRow(world, id === 'true' ? 'week' : 'all')),
    endpoint('GET', '/lottery/rank/month/self', (world) => ownRow(world, 'month')),

    endpoint<Query>('POST', '/lottery/rank/day/reward/amount', (world, { body }) =>
      poolOf(world, 'day', body.queryDay),
    ),
    endpoint<Query>('POST', '/lottery/rank/week/reward/amount', (world, { body }) =>
      poolOf(world, 'week', body.queryWeek),
    ),
    endpoint<Query>('POST', '/lottery/rank/month/reward/amount', (world, { body }) => ({
      reward: poolOf(world, 'month', body.queryWeek),
      endTime: timeText(+startOf('month', periodsAgo(world, 'month', body.queryWeek) - 1)),
    })),
    endpoint('GET', '/lottery/rank/total/reward', () => '128460.5'),

    endpoint('GET', '/lottery/rank/pre/day/reward', lastReward('day')),
    endpoint('GET', '/lottery/rank/pre/week/reward', lastReward('week')),
    endpoint('GET', '/lottery/rank/month/pre/reward', lastReward('month')),
    endpoint('GET', '/lottery/rank/reward/statistics', (world) => statistics(world, UNITS)),
    ...UNITS.flatMap((unit) => [
      endpoint('POST', `/lottery/rank/${unit}/reward/statistics`, (world) => statistics(world, [unit])),
      endpoint<PageQuery>('POST', `/lottery/rank/${unit}/reward/record`, (world, { body }) =>
        paged(
          rewards(world)[unit].map(({ record }) => record),
          body,
        ),
      ),
    ]),
    endpoint<{ associationId: Id; businessType: number }>(
      'POST',
      '/gral/brix/busi/bill/detail',
      (world, { body }) =>
        billsOf(world, 1).find(
          (bill) => bill.businessType === body.businessType && bill.associationId === String(body.associationId),
        ) ?? refuse(100404, 'There is no such bill'),
    ),
  ],

  operator: {
    'End the ranking week, with a reward': (world) => {
      // Must come before reward(): with the number raised from 80 to 81, one week ago means 80,
      // the week just ended. The user's value for the new week starts again from now.
      Object.assign(state(world), { weeksEnded: state(world).weeksEnded + 1, weekBegan: Date.now() })
      // Passes the present time because the calendar week may not be over yet, and the default
      // date would be its Monday.
      const won = reward(world, 'week', 1, Date.now())
      rewards(world).week.unshift(won)
      return `Place ${won.record.rewardRank}: the rankings greet you at their next opening`
    },
    'Show or hide the day board': toggle('day'),
    'Show or hide the week board': toggle('week'),
    'Show or hide the month board': toggle('month'),
    'Show or hide the all-time board': toggle('all'),
  },
})
