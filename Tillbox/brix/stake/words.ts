import { groupThousands, isKnown } from '#common'
import { t, type Key } from '#shell/i18n'
import { daysText } from '../shown'
import type { PledgeOrder, PledgePackage } from './records'
import { estimateReward, monthsOf, remainingDays } from './rules'

export type Hue = 'sky' | 'amber' | 'green' | 'grey' | 'blue' | 'violet'

/** The text and colour of each `PledgeStatus`. */
export const statuses: Partial<Record<number, { text: Key; hue: Hue }>> = {
  0: { text: '参与中', hue: 'sky' },
  1: { text: '待赎回', hue: 'amber' },
  2: { text: '赎回中', hue: 'green' },
  3: { text: '已到账', hue: 'grey' },
  4: { text: '已续投', hue: 'blue' },
  5: { text: '已升级', hue: 'violet' },
}

export const termHues: Hue[] = ['sky', 'violet', 'amber']

const CUSTOM_TYPE = 5

export const packageName = (isCustom: boolean | undefined, months: number | null | undefined) =>
  isCustom ? t('自定义') : t('pledgeRecords.GY', { data: months ?? 0 })

/** The name of the chosen package. For a custom package, also the number of days. */
export const choiceText = (item: PledgePackage, customDay: number) =>
  packageName(item.customPackage, item.pledgeTime) +
  (item.customPackage ? ` · ${t('{day}天', { day: customDay })}` : '')

export const termText = (order: PledgeOrder) =>
  order.pledgeType === CUSTOM_TYPE ? t('{day}天', { day: order.pledgeDays ?? 0 }) : packageName(false, monthsOf(order))

/** The reward that an order would earn in another package. "--" if no package is chosen. */
export const rewardText = ({ pledgeAmount }: PledgeOrder, item: PledgePackage | undefined, customDay: number) =>
  item && isKnown(pledgeAmount) ? `+ ${groupThousands(estimateReward(pledgeAmount, item, customDay))}` : '--'

/** The days until an order matures. Empty on the last day. */
export function countdownText(order: PledgeOrder) {
  const days = Math.floor(remainingDays(order))
  return days ? daysText(days) : ''
}

/** The time `days` days from now, by the phone's calendar. */
export function daysAhead(days: number): number {
  const date = new Date()
  return date.setDate(date.getDate() + days)
}
