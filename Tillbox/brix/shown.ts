import { amountAsSent, type Amount, type LoadedRecord } from '#common'
import { t } from '#shell/i18n'

/** The days of a count-down, in two digits or more. */
export function daysText(days: number) {
  const day = String(days).padStart(2, '0')
  return days === 1 ? day + t('pledgeRecords.TIAN') : t('{day}天', { day })
}

/** A sum of a record: "--" where it could not be had, 0 where nothing has come together. */
export const sumOf = <Field extends string>(
  { record }: LoadedRecord<Partial<Record<Field, Amount>>>,
  field: Field,
): string => amountAsSent(record.value?.[field], record.value && '0')
