import dayjs from 'dayjs'
import { readTime, type Moment } from '#common'

const DAY = 86_400_000

/** The day before the server's `daily`, as a UTC date-time. A day without an offset counts as one of UTC. */
export function dayBefore(daily: Moment): string | undefined {
  const time = readTime(daily)
  if (!time) return undefined
  const isAbsolute = /^\d{9,}$|Z$|[+-]\d\d:?\d\d$/.test(String(daily))
  return new Date(+time + (isAbsolute ? 0 : time.utcOffset() * 60_000) - DAY).toISOString()
}

/** This month by the phone's clock, or the one before, as "YYYYMM". */
export const monthKey = (previous: boolean) => dayjs().subtract(Number(previous), 'month').format('YYYYMM')
