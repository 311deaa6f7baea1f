import dayjs from 'dayjs'
import type { World } from './world'

export const HOUR = 60 * 60 * 1000
export const DAY = 24 * HOUR

/** The moment so many days ago at that time of day; a negative number looks ahead. */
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

/** The form "YYYY-MM-DD HH:mm:ss", in which part of the server writes its times. */
export const timeText = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

const isTime = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value > Date.UTC(2001) && value < Date.UTC(2100)

function age(record: object) {
  for (const [key, value] of Object.entries(record)) {
    if (isTime(value)) Object.assign(record, { [key]: value - DAY })
    else if (typeof value === 'object' && value !== null) age(value)
  }
}

/**
 * Lets a day pass by making every record a day older. The clocks of server and page stay the same, so that pages which
 * count down or compare with the present see what they would see tomorrow.
 */
export const passDay = (world: World) => age(world.slices)
