import { decimal } from '#common'
import type { Key } from '#shell/i18n'
import type { LotteryParticipateInfo, TicketParticipation, TicketVoucherDay } from './requests'

/** How many vouchers can still be used today. */
export const usesLeft = (day: TicketVoucherDay) =>
  decimal(day.dailyExchangeCount).minus(decimal(day.exchangeCouponCount)).toNumber()

/**
 * Checks the number of vouchers that the user has typed. Returns the key of an error message, or undefined if the
 * number is valid.
 */
export function countError(count: string): Key | undefined {
  if (!count) return '請輸入使用數量'
  if (Number(count) < 1) return '輸入數量不可小於1'
}

/** The prizes that have not been claimed yet, by kind. */
export const unclaimedPrizes = ({ rewardCountMap }: LotteryParticipateInfo) =>
  [1, 2, 3, 4, 5]
    .map((kind) => ({ kind, amount: rewardCountMap?.[kind]?.waitReceiveAmount }))
    .filter(({ amount }) => decimal(amount).gt(0))

/** Groups rows by period, in the order of their first rows. */
export function byPeriod(rows: TicketParticipation[]): TicketParticipation[][] {
  const groups = new Map<string, TicketParticipation[]>()
  for (const row of rows) {
    const period = String(row.lotteryPeriods)
    groups.set(period, [...(groups.get(period) ?? []), row])
  }
  return [...groups.values()]
}
