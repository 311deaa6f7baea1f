/*
 * Formats moments for display, either to the second or to the day, with year, month and day in the
 * same order in both.
 */
import { formatMoment, type Moment } from '#common'

/**
 * Uses a 24-hour clock (`HH`), so no AM or PM mark is needed. A missing moment is passed on to
 * `formatMoment` as it is.
 */
export const timeText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD HH:mm:ss')

/**
 * For places where the time of day doesn't matter; two moments on the same day give the same text.
 */
export const dayText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD')
