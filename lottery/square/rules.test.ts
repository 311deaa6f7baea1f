/*
 * Checks the calculations behind the lottery pages with literal values: costs, limits, input
 * errors, quotes, offers and dates. Each test calls one or two imported functions directly,
 * without a browser or server. The objects `day` and `task` are shared by the cases of their
 * tests, which must leave them unchanged.
 */
import { expect, it } from 'vitest'
import type { LuckyYaroExchangeConfig } from '../lucky3/replies'
import { boostTotal, obstacleToUse } from './boosts/rules'
import { quote } from './exchange/rules'
import { artOf, drawsToBuy } from './gacha/prizes'
import { forHost, offersOf } from './hub/tasks'
import { dayBefore } from './ranks/periods'
import { countError, unclaimedPrizes } from './tickets/rules'

const day = {
  coupons: 10,
  dailyExchangeCount: 5,
  exchangeCouponCount: 2,
}

// In coin 1 the price is cut to four decimals before multiplying: 33.33339 becomes 33.3333, times
// 3 is 99.9999. A count of 0 costs as much as 1.
it.each([
  [2, 3, '0.3'],
  [1, 3, '99.9999'],
  [1, 0, '33.3333'],
])('in coin %s, %s boosts cost %s', (coinType, count, total) => {
  expect(boostTotal({ uprice: 0.1, brixPrice: '33.33339' }, coinType, count)).toBe(total)
})

it('returns no total without a price', () => {
  expect([boostTotal(undefined, 2, 1), boostTotal({ uprice: 1 }, 1, 1)]).toEqual([undefined, undefined])
})

// Of 5 uses a day 2 are spent, so 3 vouchers still pass and 4 do not. When closed, that obstacle
// is returned before the limit.
it.each([
  [true, 3, undefined],
  [true, 4, 1],
  [false, 4, 2],
])('if vouchers can be used now: %s, using %s of them returns obstacle %s', (isOpen, count, type) => {
  expect(obstacleToUse(day, isOpen, count)).toBe(type)
})

it.each([
  ['', '請輸入使用數量'],
  ['00', '輸入數量不可小於1'],
  ['3', undefined],
])('for the input "%s", returns the error %s', (typed, fault) => {
  expect(countError(typed)).toBe(fault)
})

it('rounds the fee of an exchange up and the result down', () => {
  const config: LuckyYaroExchangeConfig = {
    limit: 1,
    utPrice: 0.12345,
    usdtFeeRate: 0.1,
    brixFeeRate: 0,
    brix2UsdtRate: 0.007,
    brixPrice: 1,
  }
  // The fee 0.012345 is rounded up to 0.0124. That leaves 0.11105, which is cut to 0.1110 for the
  // amount.
  expect(quote(config, 2, 1)).toEqual({ amount: '0.111', quota: '0.11105' })
  // 0.12345 / 0.007 is 17.63571…, cut to four decimals.
  expect(quote(config, 1, 1)).toEqual({ amount: '17.6357', quota: '0.12345' })
  expect(quote({ ...config, brix2UsdtRate: 0 }, 1, 1)).toBeUndefined()
  expect(quote({ ...config, usdtFeeRate: '' }, 2, 1)).toBeUndefined()
})

// A price of 0 or none buys nothing instead of dividing to Infinity or NaN.
it.each([
  [250, 100, 2],
  [99, 100, 0],
  [250, 0, 0],
  [250, undefined, 0],
])('with a lucky value of %s and a price of %s, buys %s draws', (residual, needCount, draws) => {
  expect(drawsToBuy({ residual, needCount })).toBe(draws)
})

it('finds unclaimed prizes of every kind', () => {
  expect(unclaimedPrizes({ rewardCountMap: { 1: { waitReceiveAmount: '0' }, 2: {} } })).toEqual([])
  expect(unclaimedPrizes({ rewardCountMap: { 5: { waitReceiveAmount: 0.5 } } })).toEqual([{ kind: 5, amount: 0.5 }])
})

const task = {
  taskCode: 'LOTTERY_DAILY_RED_GAME2',
  taskName: '',
  waitReceiveNum: 0,
  finishNumber: 1,
  canFinishNumber: 1,
}

it.each([
  [{}, true, ['done']],
  [{ finishNumber: 2 }, true, []],
  [{ waitReceiveNum: 1 }, false, ['tomorrow']],
  [{ waitReceiveNum: 1, canFinishNumber: -1 }, true, ['claim', 'go']],
])('for a task with %j, claimable today: %s, shows %j', (fields, status, offers) => {
  expect(
    Object.entries(offersOf({ ...task, ...fields }, status)).flatMap(([offer, isOn]) => (isOn ? offer : [])),
  ).toEqual(offers)
})

it('changes the code of a task only in the copy for the host', () => {
  expect([forHost(task).taskCode, task.taskCode]).toEqual(['LOTTERY_DAILY_RED_GAME', 'LOTTERY_DAILY_RED_GAME2'])
})

it('finds the picture of the grand prize and the day before a date', () => {
  expect(artOf({ superReward: 1, extType: 1 })).toBe('crown')
  expect(dayBefore('2024-05-01')).toBe('2024-04-30T00:00:00.000Z')
  // Midnight at +08:00 is 16:00 UTC on 30 April, and a day earlier is the 29th.
  expect(dayBefore('2024-05-01T00:00:00+08:00')).toBe('2024-04-29T16:00:00.000Z')
})
