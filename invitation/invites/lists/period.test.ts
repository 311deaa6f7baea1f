/*
 * Checks how a filter's period becomes the query's start and end times, with now fixed at 20 March
 * 2025, 15:00 local time.
 */
import { expect, it } from 'vitest'
import { NONE, periodQuery } from './period'

/**
 * Months count from 0, so 2 is March.
 */
const march = (...dayAndTime: [number, number?, number?, number?]) => +new Date(2025, 2, ...dayAndTime)

it.each([
  [{ dateIndex: 0 }, { startTime: march(13), endTime: march(20, 15) + 86_399_000 }],
  [
    { dateIndex: NONE, startTime: march(1), endTime: march(3) },
    { startTime: march(1), endTime: march(3, 23, 59, 59) },
  ],
  [{ dateIndex: NONE }, {}],
])('the period %j is sent as %j', (period, query) => {
  expect(periodQuery(period, march(20, 15))).toEqual(query)
})
