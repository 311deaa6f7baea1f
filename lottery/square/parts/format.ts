import { exactAmount, formatMoment, readTime, type AmountLike, type Moment } from '#common'
import { t } from '#shell/i18n'
import type { LotteryDrawRecord } from '#shell/requests'

/** A figure of a record: "--" until the record is there, and 0 where the record leaves it out. */
export const figureOf = <Field extends string>(record: { [Name in Field]?: AmountLike } | undefined, field: Field) =>
  exactAmount(record && (record[field] || 0))

export const recordTime = (moment?: Moment) => formatMoment(moment, 'YYYY.MM.DD HH:mm:ss')

const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'] as const

export const periodName = (period: LotteryDrawRecord['lotteryPeriods']) => t('{num}期', { num: period ?? '--' })

/** "12.26 (Saturday)" */
export function drawDay(moment?: Moment) {
  const day = readTime(moment)
  return day ? `${day.format('MM.DD')} (${t(WEEKDAYS[day.day()])})` : ''
}

/** The fields of a record that the host is to get, in this order. */
export const pick = <Row>(row: Row, fields: readonly (keyof Row)[]) =>
  Object.fromEntries(fields.map((field) => [field, row[field]]))
