/*
 * Checks the limits of a deposit: what "Max" fills in, and when an amount is too small or above
 * the quota.
 */
import { expect, it } from 'vitest'
import { exceedsQuota, isBelowMinimum, maxDeposit } from './rules'

// 12.3456 is cut to 12.34, since 12.35 would exceed the balance. A missing quota leaves the field
// empty.
it.each([
  ['100', 50, '50'],
  ['12.3456', 50, '12.34'],
  ['100', undefined, ''],
])('with a balance of %s and a quota of %s, "Max" fills in "%s"', (balance, remindDepositAmount, text) => {
  expect(maxDeposit(balance, { id: 1, remindDepositAmount })).toBe(text)
})

// Both limits are inclusive: 10 passes when minimum and quota are 10.
it.each([
  ['9.99', 50, [true, false]],
  ['10', 10, [false, false]],
  ['50.01', 50, [false, true]],
  ['60', undefined, [false, false]],
])('for %s with a quota of %s, [is below minimum, exceeds quota] is %j', (amount, remindDepositAmount, objections) => {
  const product = { id: 1, minDepositAmount: 10, remindDepositAmount }
  expect([isBelowMinimum(amount, product), exceedsQuota(amount, product)]).toEqual(objections)
})
