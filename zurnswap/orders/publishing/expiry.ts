import dayjs from 'dayjs'
import { t } from '#shell/i18n'

/** When an order expires: after `time` minutes, hours, days or months. If the type is "custom", `time` is the timestamp. */
export interface ExpiryChoice {
  type: 'minute' | 'hour' | 'day' | 'month' | 'custom'
  time: number
}

export const DEFAULT_EXPIRY: ExpiryChoice = { type: 'day', time: 7 }

export const presets: ExpiryChoice[] = [
  { type: 'minute', time: 10 },
  { type: 'minute', time: 30 },
  { type: 'hour', time: 1 },
  { type: 'day', time: 1 },
  { type: 'day', time: 3 },
  DEFAULT_EXPIRY,
  { type: 'month', time: 1 },
  { type: 'month', time: 3 },
]

export const expiryMoment = ({ type, time }: ExpiryChoice, now = Date.now()) =>
  type === 'custom' ? time : dayjs(now).add(time, type).millisecond(0).valueOf()

/** The earliest date that the user can pick. The fee would be wasted on an order that expires sooner. */
export const earliestExpiry = () => expiryMoment(presets[0])

export const expiryText = ({ type, time }: ExpiryChoice) =>
  type === 'custom' ? t('postOrder.Customize') : t(`postOrder.amount ${type}${time === 1 ? '' : 's'}`, { amount: time })
