import { formatMoment, readTime } from '#common/format/time'
import { decimal } from '#common/money/amounts'
import type { ChartRow } from '../records'

export interface Day {
  date: string
  price: number
}

/** The days with trades. */
export const daysOf = (rows: ChartRow[]): Day[] =>
  rows
    .filter(({ tradeDate, tradeAvgPrice }) => readTime(tradeDate) && decimal(tradeAvgPrice).gt(0))
    .map(({ tradeDate, tradeAvgPrice }) => ({
      date: formatMoment(tradeDate, 'YYYY-MM-DD'),
      price: Number(tradeAvgPrice),
    }))

/**
 * The data of the chart's three series. The first has all prices, the second only the highest price, and the third only
 * the lowest. If several days have that price, only the first of them counts.
 */
export function seriesOf(days: Day[]) {
  const prices = days.map(({ price }) => price)
  function only(extreme: number) {
    const first = prices.indexOf(extreme)
    return prices.map((price, index) => (index === first ? price : null))
  }
  return [prices, only(Math.max(...prices)), only(Math.min(...prices))]
}
