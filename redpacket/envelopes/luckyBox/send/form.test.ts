/*
 * Checks the rules for a new box, the sums of its prizes and the draft to send. The table starts
 * from one valid set of entries, so the reported fields follow from the changes in each row.
 */
import { expect, it } from 'vitest'
import type { Coin } from '#shell/coins'
import { draftOf, mostPerPerson, problemsOf, totalsOf, type BoxEntries } from './form'

const coin = (coinType: number) => ({ coinType }) as Coin
const prize = (coinType: number, amountPerCount: string, count: number) => ({
  coin: coin(coinType),
  amountPerCount,
  count,
})
const rule = {
  minVisitors: 2,
  maxVisitors: 100,
  minCloseDuration: 10,
  maxCloseDuration: 60,
  maxJoinVotesPercent: 0.1,
  minJoinVotes: 1,
}
/**
 * These values sit on the edges of the rule: 20 + 5 winners equal the target of 25, 600,000 ms is
 * exactly 10 minutes after a `now` of 0, and 10% of 25 rounds down to 2 participations.
 */
const entries: BoxEntries = {
  isPaid: true,
  target: '25',
  closeAt: 600_000,
  perPerson: 2,
  price: '1.50',
  priceCoin: coin(2),
  prizes: [prize(2, '0.1', 20), prize(1, '3', 5)],
  message: 'Hi',
}

it.each<[Partial<BoxEntries>, string[]]>([
  [{}, []],
  [{ target: '24' }, ['target']],
  [{ target: '101' }, ['target']],
  [{ closeAt: 599_999 }, ['closeAt']],
  [{ closeAt: 3_600_001 }, ['closeAt']],
  [{ perPerson: 3 }, ['perPerson']],
  [{ price: '0.99' }, ['price']],
  [{ price: '99999' }, []],
  [{ priceCoin: undefined }, ['price']],
  [{ isPaid: false, price: '', perPerson: 9, priceCoin: undefined }, []],
  [{ prizes: [] }, ['prizes']],
])('finds what is wrong with %o', (changes, fields) => {
  // The limit's coin type is a string, but still matches the coin's number. Its maximum of 0 lets
  // the price 99999 pass.
  const problems = problemsOf({ ...entries, ...changes }, rule, [{ coinType: '2', minPayFee: 1, maxPayFee: 0 }], 0)
  expect(Object.entries(problems).flatMap(([field, problem]) => (problem ? field : []))).toEqual(fields)
})

it('lets one person join at least as often as the rule’s minimum', () => {
  // 10% of 25 rounds down to 2, so the minimum of 3 wins.
  expect(mostPerPerson('25', { ...rule, minJoinVotes: 3 })).toBe(3)
  // In floating point, 100 * 0.29 is slightly less than 29 and would round down to 28.
  expect(mostPerPerson('100', { maxJoinVotesPercent: 0.29 })).toBe(29)
})

it('sums the prizes by token, in the order of the coin types', () => {
  const totals = totalsOf([prize(2, '0.1', 3), prize(1, '1234.5', 1), prize(2, '0.2', 1)])
  expect(totals.map(({ total }) => total.toFormat())).toEqual(['1,234.5', '0.5'])
})

it('sends no price with a free draw', () => {
  expect(Object.keys(draftOf({ ...entries, isPaid: false }))).toEqual([
    'joinVisitors',
    'activityCloseAt',
    'lotteryType',
    'awardItems',
    'activityBlessing',
  ])
})
