/*
 * Checks which statuses get the beginner tasks before, at and after the stop time, and how the
 * days left are rounded, with a fixed `now` so that the clock has no influence.
 */
import { expect, test } from 'vitest'
import { daysLeft, offersTasks } from './rules'

const now = Date.UTC(2026, 5, 1)
const inHours = (hours: number) => now + hours * 3_600_000

test.each([
  [5, [0, 1, 3, 5]],
  [0, [1]],
  [-5, [1]],
])('offers the tasks with %s hours left if the status is one of %j', (hours, states) => {
  expect([0, 1, 2, 3, 4, 5].filter((status) => offersTasks({ stopTime: inHours(hours), status }, now))).toEqual(states)
})

test('rounds the days left to the nearest whole day', () => {
  // 36 hours are 1.5 days and round up to 2, while 30 hours are 1.25 days and give 1.
  expect([36, 30, 11].map((hours) => daysLeft(inHours(hours), now))).toEqual([2, 1, 0])
})
