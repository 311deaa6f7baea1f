/*
 * Pins down how amounts become text: rounding, grouping by thousands, sums of balances and
 * percentages. The cases are tables of input and expected text, chosen where binary fractions,
 * exponents or missing values would show.
 */
import { expect, it } from 'vitest'
import { amountOrZero, formartNumByBigNumber, groupThousands, percentOf, roundDown, roundHalfUp } from './amounts'
import { summarizeBalance } from './balanceSummary'

// Zero, empty and invalid input give "0.00", but an amount too small for four decimals gives "0".
// Scaled values are divided by 10^18.
it.each([
  ['', false, '0.00'],
  ['0', false, '0.00'],
  ['none', false, '0.00'],
  ['0.00001', false, '0'],
  ['1234567.891234', false, '1,234,567.8912'],
  ['1.5e18', true, '1.5'],
] as const)('formats %j (scaled: %s) as %s', (value, scaled, text) => {
  expect(formartNumByBigNumber(value, scaled)).toBe(text)
})

// Rounding to the nearest would turn -0.00019 into -0.0002, and 16208.21789 into 16,208.2179.
it('rounds towards zero or to the nearest, without trailing zeros or exponents', () => {
  expect(roundDown('12.30009', 4)).toBe('12.3')
  expect(roundDown('-0.00019', 4)).toBe('-0.0001')
  expect(roundDown('1e-9', 8)).toBe('0')
  expect(roundDown('1e21', 2)).toBe('1000000000000000000000')
  expect(roundHalfUp('7.12345', 4)).toBe('7.1235')
  expect(amountOrZero('16208.21789', 4)).toBe('16,208.2178')
})

it.each([
  ['999.12345', '999.12345'],
  ['-1234567.60', '-1,234,567.60'],
  ['--', '--'],
])('groups %s as %s', (amount, text) => {
  expect(groupThousands(amount)).toBe(text)
})

// With binary numbers, 0.1 + 0.2 would give 0.30000000000000004. The given `brixBalance` is only
// the available part; the returned one includes the frozen part.
it('adds available and frozen balances as decimals and takes missing ones as 0', () => {
  expect(summarizeBalance({ brixBalance: '0.1', brixFreezeBalance: '0.2', usdtBalance: 12.5 })).toEqual({
    brixBalance: '0.3',
    brixAvailableBalance: '0.1',
    brixFreezeBalance: '0.2',
    usdtBalance: '12.5',
    usdtAvailableBalance: '12.5',
    usdtFreezeBalance: '0',
  })
})

it.each([
  ['0.0015', '0.15', '0.15', '0.15'],
  [0.00129, '0.129', '0.12', '0.13'],
  [0.12345, '12.345', '12.34', '12.35'],
  [0.1, '10', '10', '10'],
  [undefined, '0', '0', '0'],
])('converts the fraction %s to %s percent', (fraction, ...forms) => {
  // `undefined` stands for no rounding, so the expected forms are in this order: exact, rounded
  // down, rounded half up. For 0.12345 these are 12.345, 12.34 and 12.35.
  expect([undefined, roundDown, roundHalfUp].map((round) => percentOf(fraction, round))).toEqual(forms)
})
