/*
 * Checks that `clockText` lets hours pass 24, rounds to seconds and stops at zero.
 */
import { expect, it } from 'vitest'
import { clockText } from './time'

it.each([
  [26 * 60 * 60 * 1000, '26:00:00'],
  [3_723_400, '01:02:03'],
  [-5000, '00:00:00'],
])('formats %i ms as %s', (span, text) => {
  expect(clockText(span)).toBe(text)
})
