/*
 * Feeds `wheelsFor` wanted dates inside and outside the limits and compares each wheel's value and
 * range, written as "value (first-last)".
 */
import { expect, it } from 'vitest'
import { momentOf, wheelsFor } from './wheels'

const min = momentOf([2023, 3, 10, 14, 30])
const max = momentOf([2025, 6, 20, 9, 5])

// Limits apply from left to right. For 2025-12-31 23:59 the month drops to 6, the latest one, so
// the day is then capped at 20, the hour at 9 and the minute at 5.
it.each([
  ['a leap February', [2024, 2, 31], 'day', '2024 (2023-2025) 2 (1-12) 29 (1-29)'],
  [
    'before the earliest day',
    [2023, 1, 1, 0, 0],
    'minute',
    '2023 (2023-2025) 3 (3-12) 10 (10-31) 14 (14-23) 30 (30-59)',
  ],
  ['the day after it', [2023, 3, 11, 0, 0], 'minute', '2023 (2023-2025) 3 (3-12) 11 (10-31) 0 (0-23) 0 (0-59)'],
  ['past the latest day', [2025, 12, 31, 23, 59], 'minute', '2025 (2023-2025) 6 (1-6) 20 (1-20) 9 (0-9) 5 (0-5)'],
  ['a month', [2025, 9, 9], 'month', '2025 (2023-2025) 6 (1-6)'],
  ['a year', [2030], 'year', '2025 (2023-2025)'],
] as const)('keeps to the calendar and the limits: %s', (_name, wanted, unit, shown) => {
  const wheels = wheelsFor([...wanted], unit, min, max)
  expect(wheels.map(({ value, first, last }) => `${value} (${first}-${last})`).join(' ')).toBe(shown)
})

it('offers only the earliest day if the latest one is before it', () => {
  // The limits are swapped here, so both ends become 2025-06-20.
  expect(momentOf(wheelsFor([2024, 1, 1], 'day', max, min).map(({ value }) => value))).toBe(+new Date(2025, 5, 20))
})
