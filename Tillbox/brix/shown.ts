import { asReceived, type Amount } from '#common'
import { t } from '#shell/i18n'

/** An amount as the server has sent it; `none` where it has sent none. */
export const asSent = (amount: Amount | null | undefined, none = '0') => asReceived(amount, none)

/** The days of a count-down, in two digits or more. */
export function daysText(days: number) {
  const day = String(days).padStart(2, '0')
  return days === 1 ? day + t('pledgeRecords.TIAN') : t('{day}天', { day })
}
