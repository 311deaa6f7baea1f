import uPlot from 'uplot'
import 'uplot/dist/uPlot.min.css'
import { seriesOf, type Day } from './days'

/** The space above and below the line, as a share of the price range. */
const PADDING_RATIO = 0.05

/**
 * Draws the prices into `frame`. Calls `onPoint` with the index of the day under the finger. Returns a function that
 * removes the chart.
 */
export function drawChart(frame: HTMLElement, days: Day[], onPoint: (index: number | undefined) => void) {
  const token = (name: string) => getComputedStyle(frame).getPropertyValue(name).trim()
  const colour = token('--accent-bright')
  const size = () => ({ width: frame.clientWidth, height: frame.clientHeight })

  function fill({ ctx, bbox }: uPlot) {
    const gradient = ctx.createLinearGradient(0, bbox.top, 0, bbox.top + bbox.height)
    gradient.addColorStop(0, `${colour}55`)
    gradient.addColorStop(1, `${colour}00`)
    return gradient
  }

  function range(_chart: uPlot, min: number, max: number): [number, number] {
    const room = (max - min || max) * PADDING_RATIO
    return [min - room, max + room]
  }

  const marker: uPlot.Series = { stroke: colour, paths: () => null, points: { show: true, size: 8, fill: colour } }
  const chart = new uPlot(
    {
      ...size(),
      padding: [6, 6, 6, 6],
      legend: { show: false },
      // Keep the day selected when the finger is lifted.
      cursor: {
        y: false,
        bind: { mouseleave: () => null },
        drag: { x: false, y: false },
        points: { size: 10, fill: colour },
      },
      scales: { x: { time: false, range: days.length > 1 ? [0, days.length - 1] : [-1, 1] }, y: { range } },
      axes: [
        { show: false },
        { size: 0, values: () => [], ticks: { show: false }, grid: { stroke: token('--line'), width: 1 } },
      ],
      series: [
        {},
        { stroke: colour, width: 2, fill, paths: uPlot.paths.spline?.(), points: { show: false } },
        marker,
        { ...marker },
      ],
      hooks: { setCursor: [({ cursor }) => onPoint(cursor.idx ?? undefined)] },
    },
    [days.map((_day, index) => index), ...seriesOf(days)],
    frame,
  )

  // Passes touches on to the chart, since the library handles only mouse events.
  function followFinger({ touches }: TouchEvent) {
    const { left, width } = chart.over.getBoundingClientRect()
    chart.setCursor({ left: Math.min(Math.max(touches[0].clientX - left, 0), width), top: 0 })
  }
  chart.over.addEventListener('touchstart', followFinger, { passive: true })
  chart.over.addEventListener('touchmove', followFinger, { passive: true })

  const resize = () => chart.setSize(size())
  window.addEventListener('resize', resize)
  return () => {
    window.removeEventListener('resize', resize)
    chart.destroy()
  }
}
