import { groupThousands, isKnown } from '#common'
import { t, type Key } from '#shell/i18n'
import { daysText } from '../shown'
import type { PledgeOrder, PledgePackage } from './records'
import { estimateReward, monthsOf, remainingDays } from './rules'

export type Hue = 'sky' | 'amber' | 'green' | 'grey' | 'blue' | 'violet'

/** By `PledgeStatus`. */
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

/** A package as the user has chosen it. */
export const choiceText = (item: PledgePackage, customDay: number) =>
  packageName(item.customPackage, item.pledgeTime) +
  (item.customPackage ? ` · ${t('{day}天', { day: customDay })}` : '')

export const termText = (order: PledgeOrder) =>
  order.pledgeType === CUSTOM_TYPE ? t('{day}天', { day: order.pledgeDays ?? 0 }) : packageName(false, monthsOf(order))

/** What an order would earn in another package; "--" until there is one. */
export const rewardText = ({ pledgeAmount }: PledgeOrder, item: PledgePackage | undefined, customDay: number) =>
  item && isKnown(pledgeAmount) ? `+ ${groupThousands(estimateReward(pledgeAmount, item, customDay))}` : '--'

/** Empty on the last day. */
export function countdownText(order: PledgeOrder) {
  const days = Math.floor(remainingDays(order))
  return days ? daysText(days) : ''
}

/** The day that lies so many days ahead on the phone's calendar. */
export function daysAhead(days: number): number {
  const date = new Date()
  return date.setDate(date.getDate() + days)
}
