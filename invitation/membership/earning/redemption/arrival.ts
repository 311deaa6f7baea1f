import dayjs from 'dayjs'
import { readTime } from '#common'
import type { DepositDates } from '../requests'

/** Returns the latest day on which money that is redeemed today arrives. */
function latestArrival(businessDays: number) {
  let day = dayjs()
  for (let left = businessDays; left > 0; day.day() % 6 && left--) day = day.add(1, 'day')
  return day
}

/**
 * Whether `redeemedIncomeAt` is the day on which the money arrives if the user redeems the deposit today. For a running
 * deposit, the server sends only one arrival date, which may also be for a redemption at the end of the term. If the
 * date is after the end of the term, it is for a redemption today only if money that is redeemed today can arrive that
 * late.
 */
export function isEarlyArrival({ redeemedIncomeAt, interestEndDate }: DepositDates, businessDays: number): boolean {
  const [arrival, term] = [readTime(redeemedIncomeAt), readTime(interestEndDate)]
  return !arrival || !term || arrival.isBefore(term) || !arrival.isAfter(latestArrival(businessDays), 'day')
}
