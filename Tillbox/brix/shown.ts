import { amountAsSent, type Amount, type LoadedRecord } from '#common'
import { t } from '#shell/i18n'

/** The days of a countdown, with at least two digits. */
export function daysText(days: number) {
  const day = String(days).padStart(2, '0')
  return days === 1 ? day + t('pledgeRecords.TIAN') : t('{day}天', { day })
}

/** A total in a record: "--" if the record couldn't be loaded, 0 if the server's answer leaves the total out. */
export const totalOf = <Field extends string>(
  { record }: LoadedRecord<Partial<Record<Field, Amount>>>,
  field: Field,
): string => amountAsSent(record.value?.[field], record.value && '0')
