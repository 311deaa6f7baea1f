import { t } from '#shell/i18n'

/** The days of a count-down, in two digits or more. */
export function daysText(days: number) {
  const day = String(days).padStart(2, '0')
  return days === 1 ? day + t('pledgeRecords.TIAN') : t('{day}天', { day })
}
