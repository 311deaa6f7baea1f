/*
 * Prepares names and moments for display, with a dash for unreadable moments.
 */
import { formatMoment, readTime, type Moment } from '#common'

export const quoted = (name: string | undefined) => name && `“${name}”`

export const timeText = (moment: Moment | null | undefined, form: string) =>
  readTime(moment) ? formatMoment(moment, form) : '-'
