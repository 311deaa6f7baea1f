import dayjs from 'dayjs'
import type { World } from './world'

/** In milliseconds, like all times here. */
export const HOUR = 60 * 60 * 1000
export const DAY = 24 * HOUR

/** Returns the moment `days` ago at this time of day. Negative days are in the future. */
export function daysAgo(days: number, time = '12:00'): number {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return dayjs()
    .subtract(days, 'day')
    .hour(hour)
    .minute(minute)
    .second(Math.abs(days) % 60)
    .millisecond(0)
    .valueOf()
}

/** Formats a time as "YYYY-MM-DD HH:mm:ss". Some parts of the server send times in this form. */
export const timeText = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

const isTime = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value > Date.UTC(2001) && value < Date.UTC(2100)

function makeDayOlder(record: object) {
  for (const [key, value] of Object.entries(record)) {
    if (isTime(value)) Object.assign(record, { [key]: value - DAY })
    else if (typeof value === 'object' && value !== null) makeDayOlder(value)
  }
}

/**
 * Simulates that a day has passed, by making all records a day older. The clocks stay unchanged, so that pages which
 * compare records with the present time show what they would show tomorrow.
 */
export const passDay = (world: World) => makeDayOlder(world.slices)
