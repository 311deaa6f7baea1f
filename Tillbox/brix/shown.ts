import { asReceived, formatMoment, isTold, type Amount, type Moment } from '#common'
import { t } from '#shell/i18n'

/** An amount as the server has sent it; `none` where it has sent none. */
export const asSent = (amount: Amount | null | undefined, none = '0') => (isTold(amount) ? asReceived(amount) : none)

/** The days of a count-down, in two digits or more. */
export function daysText(days: number) {
  const day = String(days).padStart(2, '0')
  return days === 1 ? day + t('pledgeRecords.TIAN') : t('{day}天', { day })
}

export const dayText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD')
export const timeText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD HH:mm:ss')
