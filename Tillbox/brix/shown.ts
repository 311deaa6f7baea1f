import { decimal, formatMoment, isTold, type Amount, type Moment } from '#common'

/** An amount as the server has sent it, but never with an exponent; `none` where it has sent none. */
export function asSent(amount: Amount | null | undefined, none = '0'): string {
  if (!isTold(amount)) return none
  return /^-?[\d.]+$/.test(String(amount)) ? String(amount) : decimal(amount).toFixed()
}

export const dayText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD')
export const timeText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD HH:mm:ss')
