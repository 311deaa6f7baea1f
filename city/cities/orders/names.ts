/*
 * Turns a City order into the texts of the order pages and tells slot orders from the others.
 */
import { amountOrDash, isKnown } from '#common'
import { t, type Key } from '#shell/i18n'
import type { CityOrder } from './requests'

const names: Record<number, Key> = {
  1: 'order.KTCITY',
  2: 'order.CITYSJPU',
  3: 'order.CITYSJCJ',
  4: 'order.CITPTSJ',
  5: 'order.CITYCJSJ',
}

/**
 * A missing type counts as 1, an opening; an unlisted one such as 9 gives a dash.
 */
export const orderName = ({ orderType }: CityOrder) => (names[orderType ?? 1] ? t(names[orderType ?? 1]) : '-')

export const paidText = ({ amount }: CityOrder) => (isKnown(amount) ? `-${amountOrDash(amount)}` : '--')

export const isForSlots = ({ orderType }: CityOrder) => [2, 3].includes(Number(orderType))
