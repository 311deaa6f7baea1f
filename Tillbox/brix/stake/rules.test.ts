/*
 * Pins down the arithmetic of stakes: rewards, the largest stake, the terms open to an upgrade,
 * the body of a change and the granted quota. The fixtures cover both kinds of package: `months`
 * has a fixed term of 30 days a month, `custom` a term chosen in days.
 */
import { expect, test } from 'vitest'
import type { PledgeOrder, PledgePackage } from './records'
import * as rules from './rules'

const months = (pledgeTime: number, rate = '0.1'): PledgePackage => ({
  id: pledgeTime,
  pledgeType: 1,
  pledgeTime,
  rate,
})
const custom: PledgePackage = {
  id: 5,
  pledgeType: 5,
  pledgeTime: null,
  customPackage: true,
  limitPledgeDay: 360,
  rate: '0.12',
}
const order = (fields: Partial<PledgeOrder>): PledgeOrder => ({ id: 7, ...fields })

// 1000 at 0.1 earns 0.27777… a day, cut to 0.2777, so 90 days give 24.993 and not 25. The 400 days
// passed below only count for `custom`: 0.3333 × 400 = 133.32.
test.each([
  ['1000', months(3), '24.993'],
  ['1000', months(12, '0.12'), '119.988'],
  ['1000', custom, '133.32'],
  ['', months(3), '0'],
  ['1000', months(3, '0'), '0'],
  ['1000', undefined, '0'],
])('rounds the daily reward of "%s", not the total (%#)', (amount, item, reward) => {
  expect(rules.estimateReward(amount, item, 400)).toBe(reward)
})

// The smaller value counts and is cut to whole Brix. Below 1, the result is an empty text, not
// "0".
test.each([
  ['1000.9', '500', '500'],
  ['80.7', '500', '80'],
  ['50', '0', ''],
])('with %s Brix and a quota of %s, the largest stake is "%s"', (available, remaining, most) => {
  expect(rules.largestStake(available, remaining)).toBe(most)
})

test('offers only upgrades that last longer than the order', () => {
  const unusable = { id: 9, pledgeTime: null }
  // With 100 days remaining, 3 months (90 days) drop out and 6 months (180 days) stay. The custom
  // package stays whatever remains, while `unusable` has neither a term nor the custom flag.
  expect(rules.upgradesFor([months(3), months(6), unusable, custom], 100)).toEqual([months(6), custom])
  // A term of equal length is not an upgrade.
  expect(rules.upgradesFor([months(3)], 90)).toEqual([])
  // 720 − 620 leaves 100 days, so the package's 360 wins; with 700 days left, the order wins. The
  // last order had a fixed term, so its full 720 days count.
  expect(rules.upgradeBaseOf(order({ customPackage: true, pledgeDays: 720, issueDays: 620 }), custom)).toBe(360)
  expect(rules.upgradeBaseOf(order({ customPackage: true, pledgeDays: 720, issueDays: 20 }), custom)).toBe(700)
  expect(rules.upgradeBaseOf(order({ pledgeDays: 720, issueDays: 620 }), custom)).toBe(720)
})

test('sends the months of a fixed package but the days of a custom term, which has a limit', () => {
  const chosen = (item: PledgePackage, days: number) => rules.choiceOf('1000', item, days)
  const sent = (item: PledgePackage) => rules.changeOf({ recordId: 7, ...chosen(item, 400) })
  expect(sent(months(12))).toEqual({ pledgeType: 1, pledgeDay: 12, recordId: 7 })
  expect(sent(custom)).toEqual({ pledgeType: 5, pledgeDay: 400, recordId: 7 })
  const isTooLong = (days: number) => rules.isTooLong(chosen(custom, days), { pledgeUpperLimitDay: 3600 })
  expect([3600, 3601].map(isTooLong)).toEqual([false, true])
  // Without a rule the limit is 0, so the custom term is too long, but a fixed package is exempt
  // from the limit.
  expect([custom, months(3)].map((item) => rules.isTooLong(chosen(item, 361), undefined))).toEqual([true, false])
})

// A `grantedFeeQuotaAmount` of null still counts as present, so `freeWithdrawQuota` is not used in
// its place. `feeQuotaGranted` only rules a quota out if it is false, not if it is missing.
test.each([
  [{ grantedFeeQuotaAmount: null, freeWithdrawQuota: 30 }, undefined],
  [{ freeWithdrawQuota: 30 }, '30'],
  [{ freeWithdrawQuota: 30, feeQuotaGranted: false }, undefined],
  [{ grantedFeeQuotaAmount: '12.9', feeQuotaGranted: true }, '12'],
])('finds in %j a quota of %s', (fields, quota) => {
  expect(rules.grantedQuotaOf(order(fields))).toBe(quota)
})
