/*
 * Checks the remittance terms as pure functions of an amount and a rule. Unknown figures give
 * "--", whereas a missing fee rate counts as 0.
 */
import { expect, it } from 'vitest'
import { balanceText, estimateText, feeText, isSendable, quotaText, rateText } from './terms'

// In the first case 1% is taken off before converting: 100 × 0.99 × 7.2 = 712.8. A rate of 0
// counts as unknown, not as an arrival of 0.
it.each([
  ['100', { feeRate: '0.01', exchangeRate: '7.2' }, '712.8'],
  ['1', { exchangeRate: 7.12345 }, '7.1235'],
  ['1234.5', { feeRate: 0, exchangeRate: '7.1' }, '8,764.95'],
  ['', { exchangeRate: '7.1' }, '0'],
  ['100', { feeRate: '0.01', exchangeRate: 0 }, '--'],
  ['100', undefined, '--'],
])('%j USDT with the rule %j arrive as %s CNY', (amount, rule, estimate) => {
  expect(estimateText(amount, rule)).toBe(estimate)
})

it('formats the fee, the balance, the exchange rate and the remaining daily limit', () => {
  expect([feeText('100', { feeRate: '0.01' }), feeText('100', {}), feeText('100', undefined)]).toEqual(['1', '0', '--'])
  expect(balanceText('12.34567')).toBe('12.3457USDT')
  expect(balanceText(undefined)).toBe('--')
  expect(rateText({ exchangeRate: '7.12345' })).toBe('7.1235')
  expect(rateText({})).toBe('--')
  expect(quotaText({ dailyLimit: 1500, todayWithdraw: '0.5' })).toBe('1,499.5')
  // Having sent 1600 of 1500 leaves −100, which is shown as nothing left.
  expect(quotaText({ dailyLimit: 1500, todayWithdraw: 1600 })).toBe('0.00')
  expect(quotaText(undefined)).toBe('--')
  expect(quotaText({})).toBe('--')
})

// The minimum itself is accepted. Without one, an empty or zero amount is still refused.
it.each([
  ['10', { limit: '10', exchangeRate: 7 }, true],
  ['9.99', { limit: '10', exchangeRate: 7 }, false],
  ['0', { exchangeRate: 7 }, false],
  ['', { exchangeRate: 7 }, false],
  ['100', { limit: '10' }, false],
  ['100', undefined, false],
])('says whether %j USDT can be sent with the rule %j: %s', (amount, rule, sendable) => {
  expect(isSendable(amount, rule)).toBe(sendable)
})
