import dayjs from 'dayjs'
import { readTime, type Moment } from '#common'

const DAY_MS = 86_400_000

/** The day before `daily`, in UTC and ISO format. A date without a time zone counts as UTC. */
export function dayBefore(daily: Moment): string | undefined {
  const time = readTime(daily)
  if (!time) return undefined
  const isAbsolute = /^\d{9,}$|Z$|[+-]\d\d:?\d\d$/.test(String(daily))
  return new Date(+time + (isAbsolute ? 0 : time.utcOffset() * 60_000) - DAY_MS).toISOString()
}

/** The current or the previous month by the phone's clock, as "YYYYMM". */
export const monthKey = (previous: boolean) => dayjs().subtract(Number(previous), 'month').format('YYYYMM')
