import dayjs from 'dayjs'
import { readTime } from '#common'
import type { DepositDates } from '../requests'

/** The last day on which money arrives that leaves today. */
function latestArrival(businessDays: number) {
  let day = dayjs()
  for (let left = businessDays; left > 0; day.day() % 6 && left--) day = day.add(1, 'day')
  return day
}

/**
 * A running deposit has one arrival for two ways out. One after the term is that of leaving today only where this takes
 * as long: in the deposit's last days.
 */
export function isEarlyArrival({ redeemedIncomeAt, interestEndDate }: DepositDates, businessDays: number): boolean {
  const [arrival, term] = [readTime(redeemedIncomeAt), readTime(interestEndDate)]
  return !arrival || !term || arrival.isBefore(term) || !arrival.isAfter(latestArrival(businessDays), 'day')
}
