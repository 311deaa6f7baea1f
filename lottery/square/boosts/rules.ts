import { decimal, roundDown } from '#common'
import { BRIX } from '../parts/coins'
import type { TicketVoucherDay } from '../tickets/requests'
import { usesLeft } from '../tickets/rules'
import type { DonatePrice } from './requests'

/** The price of `count` boosts in a coin. A count of 0 is treated as 1. Undefined if the price is unknown. */
export function boostTotal(price: DonatePrice | undefined, coinType: number, count: number): string | undefined {
  const each = decimal(coinType === BRIX ? roundDown(price?.brixPrice, 4) : price?.uprice)
  return each.gt(0) ? roundDown(each.times(count || 1), 4) : undefined
}

/** A boost that was not bought, since its vouchers can't be used now. */
export interface DonateFailInfo {
  /** 1 if the vouchers exceed today's limit, 2 if no vouchers can be used at this time of day. */
  type: 1 | 2
  amount: number
  coinType: number
}

/** Why this number of vouchers can't be used now, or undefined if it can. */
export function obstacleToUse(
  day: TicketVoucherDay,
  isOpen: boolean,
  count: number,
): DonateFailInfo['type'] | undefined {
  if (!isOpen) return 2
  return count > usesLeft(day) ? 1 : undefined
}
