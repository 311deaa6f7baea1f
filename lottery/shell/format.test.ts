/*
 * Checks the limits of the formatters: rounding, units, long nicknames and leap years.
 */
import { expect, it } from 'vitest'
import { formatCompactAmount, formatUserNickname, getMonthStartAndEnd } from './format'

// Rounding down keeps 999.99999 below the next unit, and 1,999,999 / 1e6 = 1.999999 becomes 1.99.
it.each([
  [undefined, '0'],
  [-5, '-5'],
  [999.99999, '999.9999'],
  [1000, '1K'],
  [1_999_999, '1.99M'],
  ['1234567890', '1.23B'],
])('formats %s as %s', (value, text) => {
  expect(formatCompactAmount(value)).toBe(text)
})

it('puts nicknames on one line, and shortens them without splitting an emoji', () => {
  expect(formatUserNickname(' Ana\nMaría ')).toBe('Ana María')
  // Each of these emoji takes two UTF-16 units. Counted as letters, 13 and the ellipsis make 14.
  expect(formatUserNickname('🍀'.repeat(20))).toBe(`${'🍀'.repeat(13)}…`)
})

it('returns the first and last day of a month', () => {
  expect(getMonthStartAndEnd('202802')).toEqual({ firstDay: '2028/02/01', lastDay: '2028/02/29' })
})
