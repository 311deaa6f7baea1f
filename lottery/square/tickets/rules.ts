import { decimal } from '#common'
import type { Key } from '#shell/i18n'
import type { LotteryParticipateInfo, TicketParticipation, TicketVoucherDay } from './requests'

export const usesLeft = (day: TicketVoucherDay) =>
  decimal(day.dailyExchangeCount).minus(decimal(day.exchangeCouponCount)).toNumber()

/** What is wrong with a typed number of vouchers, whatever the user holds. */
export function typedFault(count: string): Key | undefined {
  if (!count) return '請輸入使用數量'
  if (Number(count) < 1) return '輸入數量不可小於1'
}

/** What a claim of all prizes brings, by their kinds. */
export const waitingPrizes = ({ rewardCountMap }: LotteryParticipateInfo) =>
  [1, 2, 3, 4, 5]
    .map((kind) => ({ kind, amount: rewardCountMap?.[kind]?.waitReceiveAmount }))
    .filter(({ amount }) => decimal(amount).gt(0))

/** The rows of each period together, in the order in which the periods come. */
export function byPeriod(rows: TicketParticipation[]): TicketParticipation[][] {
  const groups = new Map<string, TicketParticipation[]>()
  for (const row of rows) {
    const period = String(row.lotteryPeriods)
    groups.set(period, [...(groups.get(period) ?? []), row])
  }
  return [...groups.values()]
}
