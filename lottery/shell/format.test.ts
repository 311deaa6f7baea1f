import { expect, it } from 'vitest'
import {
  checkTime,
  formatCompactAmount,
  formatTimeFromSeconds,
  formatUserNickname,
  getMonthStartAndEnd,
} from './format'

it.each([
  [undefined, '0'],
  [-5, '-5'],
  [999.99999, '999.9999'],
  [1000, '1K'],
  [1_999_999, '1.99M'],
  ['1234567890', '1.23B'],
])('writes %s as %s', (value, text) => {
  expect(formatCompactAmount(value)).toBe(text)
})

it.each([
  ['2034-12-26 09:59:59', 1],
  ['2034-12-26 10:00:00', 2],
  ['2034-12-26 10:05:00', 3],
])('at %s a round is in state %s', (now, state) => {
  expect(checkTime(now, '2034-12-26 10:00:00', '2034-12-26 10:05:00')).toBe(state)
})

it.each([
  [5, '00:05'],
  [754, '12:34'],
  [3725, '01:02:05'],
])('counts %s seconds down as %s', (seconds, text) => {
  expect(formatTimeFromSeconds(seconds)).toBe(text)
})

it('keeps nicknames to one line, without cutting a sign in two', () => {
  expect(formatUserNickname(' Ana\nMaría ')).toBe('Ana María')
  expect(formatUserNickname('🍀'.repeat(20))).toBe(`${'🍀'.repeat(13)}…`)
})

it('knows the first and the last day of a month', () => {
  expect(getMonthStartAndEnd('202802')).toEqual({ firstDay: '2028/02/01', lastDay: '2028/02/29' })
})
