import dayjs, { type Dayjs } from 'dayjs'

/** A time as the server sends it: milliseconds, or "YYYY-MM-DD HH:mm:ss", which `new Date()` can't read on some phones. */
export type Moment = number | string

export function readTime(moment: Moment | null | undefined): Dayjs | undefined {
  if (!moment) return undefined
  const time = dayjs(/^\d{9,}$/.test(String(moment)) ? Number(moment) : moment)
  return time.isValid() ? time : undefined
}

/** Formats a time in the phone's time zone. "--" if it is missing. */
export function formatMoment(moment: Moment | null | undefined, form = 'YYYY-MM-DD HH:mm:ss'): string {
  return readTime(moment)?.format(form) ?? '--'
}

/** The usual format of dates with a time: 2026/12/26 08:30:00. */
export const timeText = (moment: Moment | null | undefined) => formatMoment(moment, 'YYYY/MM/DD HH:mm:ss')
/** The usual format of dates: 2026/12/26. */
export const dayText = (moment: Moment | null | undefined) => formatMoment(moment, 'YYYY/MM/DD')

/** Formats milliseconds as 07:05:09. Hours can exceed 24; negative durations are 00:00:00. */
export function clockText(span: number): string {
  const seconds = Math.max(0, Math.round(span / 1000))
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60]
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(':')
}
