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

/** The data of the chart's three series: all prices, only the first highest, and only the first lowest. */
export function seriesOf(days: Day[]) {
  const prices = days.map(({ price }) => price)
  function only(extreme: number) {
    const first = prices.indexOf(extreme)
    return prices.map((price, index) => (index === first ? price : null))
  }
  return [prices, only(Math.max(...prices)), only(Math.min(...prices))]
}
