import { expect, it, vi } from 'vitest'
import { isEarlyArrival } from './arrival'

// The columns: a description, the arrival date that the server has sent, the end of the term, and whether the arrival
// date is for a redemption today. Today is Thursday, 18 June 2026.
it.each([
  ['before the term', '2026-06-19', '2026-08-01', true],
  ['after a distant term', '2026-08-02', '2026-08-01', false],
  ['on the last day, tomorrow', '2026-06-19', '2026-06-19', true],
  ['after a term that ends tomorrow', '2026-06-20', '2026-06-19', false],
  ['without a date', undefined, '2026-06-19', true],
])(
  'an arrival %s (%s, with the term until %s) counts as early: %s',
  (_when, redeemedIncomeAt, interestEndDate, isEarly) => {
    vi.setSystemTime('2026-06-18T12:00')
    expect(isEarlyArrival({ redeemedIncomeAt, interestEndDate }, 1)).toBe(isEarly)
  },
)

it('doesn’t count weekends as business days', () => {
  vi.setSystemTime('2026-06-19T12:00')
  const dates = { redeemedIncomeAt: '2026-06-22 12:00:00', interestEndDate: '2026-06-20 12:00:00' }
  expect(isEarlyArrival(dates, 1)).toBe(true)
})
