import { decimal, listOf } from '#common'
import type { CreatorGiftLevel } from './records'

export const hasNextLevel = (level: CreatorGiftLevel) => decimal(level.levelMaxUAmount).gt(0)

/** The progress within a level, in percent. In the highest level it is 100. */
export function levelProgress(level: CreatorGiftLevel): number {
  const start = decimal(level.levelMinUAmount)
  const span = decimal(level.levelMaxUAmount).minus(start)
  if (!span.gt(0)) return 100
  return Math.max(0, Math.min(100, decimal(level.totalReceivedUAmount).minus(start).div(span).times(100).toNumber()))
}

/**
 * The gradient behind a level badge. Undefined unless the server sends two plain colours: other CSS values could load a
 * picture.
 */
export function levelGradient(stopsText: string | undefined): string | undefined {
  try {
    const stops = listOf<{ color: string; percent: number }>(JSON.parse(stopsText ?? '')).slice(0, 2)
    if (stops.length < 2 || !stops.every(({ color }) => /^(#?\w+|(rgb|hsl)a?\([^()]*\))$/i.test(color.trim()))) return
    return `linear-gradient(86.51deg, ${stops.map(({ color, percent }) => `${color} ${Number(percent) || 0}%`).join(', ')})`
  } catch {
    return
  }
}
