import dayjs from 'dayjs'
import { readTime } from '#common'
import type { DepositDates } from '../requests'

/** The latest day on which money arrives that is redeemed today. */
function latestArrival(businessDays: number) {
  let day = dayjs()
  for (let left = businessDays; left > 0; day.day() % 6 && left--) day = day.add(1, 'day')
  return day
}

/**
 * Whether `redeemedIncomeAt` of a running deposit is the arrival date of a redemption today. It may also be that of a redemption
 * at maturity: the server sends only one of them. A date after the end of the term can only be meant for today in the last days
 * of the term, when money that is redeemed today arrives as late.
 */
export function isEarlyArrival({ redeemedIncomeAt, interestEndDate }: DepositDates, businessDays: number): boolean {
  const [arrival, term] = [readTime(redeemedIncomeAt), readTime(interestEndDate)]
  return !arrival || !term || arrival.isBefore(term) || !arrival.isAfter(latestArrival(businessDays), 'day')
}
