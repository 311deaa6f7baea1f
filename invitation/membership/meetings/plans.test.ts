/*
 * Checks the discount texts for both kinds of language and the line with the Brix rate.
 */
import { expect, it } from 'vitest'
import { discountOf, rateText } from './plans'

// 0.66666 is cut to 66.66 % paid, which leaves 100 - 66.66 = 33.34 % saved.
it.each([
  [0.85, '8.5', '15%'],
  ['0.855', '8.55', '14.5%'],
  [0.66666, '6.66', '33.34%'],
  [1, '', ''],
  [0, '', ''],
  [undefined, '', ''],
])('paying %s of the price is a discount of "%s" in Chinese and "%s" in other languages', (paid, chinese, other) => {
  expect([discountOf(paid, true), discountOf(paid, false)]).toEqual([chinese, other])
})

it('writes small rates without an exponent, and "--" for a missing one', () => {
  // `String(2e-7)` would give "2e-7".
  expect([2e-7, undefined].map(rateText)).toEqual(['1BRIX = 0.0000002USDT', '1BRIX = --'])
})
