import dayjs, { type Dayjs } from 'dayjs'

/** A moment as the server sends it: milliseconds, or "YYYY-MM-DD HH:mm:ss", which some phones' own dates can't read. */
export type Moment = number | string

export function readTime(moment: Moment | null | undefined): Dayjs | undefined {
  if (!moment) return undefined
  const time = dayjs(/^\d{9,}$/.test(String(moment)) ? Number(moment) : moment)
  return time.isValid() ? time : undefined
}

/** The moment in the phone's local time; "--" where there is none. */
export function formatMoment(moment: Moment | null | undefined, form = 'YYYY-MM-DD HH:mm:ss'): string {
  return readTime(moment)?.format(form) ?? '--'
}

/** The forms that most records have: 2026/12/26 08:30:00, and the day alone. */
export const timeText = (moment: Moment | null | undefined) => formatMoment(moment, 'YYYY/MM/DD HH:mm:ss')
export const dayText = (moment: Moment | null | undefined) => formatMoment(moment, 'YYYY/MM/DD')

/** A span of milliseconds as hours, minutes and seconds; the hours count on past 24, and nothing goes below zero. */
export function clockText(span: number): string {
  const seconds = Math.max(0, Math.round(span / 1000))
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60]
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(':')
}
