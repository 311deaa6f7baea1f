import { decimal, roundDown } from '#common'
import { BRIX } from '../parts/coins'
import type { TicketVoucherDay } from '../tickets/requests'
import { usesLeft } from '../tickets/rules'
import type { DonatePrice } from './requests'

/** What so many boosts cost in a coin, one where none is chosen; nothing without a price. */
export function boostTotal(price: DonatePrice | undefined, coinType: number, count: number): string | undefined {
  const each = decimal(coinType === BRIX ? roundDown(price?.brixPrice, 4) : price?.uprice)
  return each.gt(0) ? roundDown(each.times(count || 1), 4) : undefined
}

/** A boost whose vouchers can't be used at once. */
export interface DonateFailInfo {
  /** 1 = too few uses left today, 2 = outside the window. */
  type: 1 | 2
  amount: number
  coinType: number
}

export function obstacleToUse(
  day: TicketVoucherDay,
  isOpen: boolean,
  count: number,
): DonateFailInfo['type'] | undefined {
  if (!isOpen) return 2
  return count > usesLeft(day) ? 1 : undefined
}
