import { decimal, listOf } from '#common'
import type { CreatorGiftLevel } from './records'

export const hasNextLevel = (level: CreatorGiftLevel) => decimal(level.levelMaxUAmount).gt(0)

/** How far the creator has come within the level, from 0 to 100. The highest level is full. */
export function levelProgress(level: CreatorGiftLevel): number {
  const start = decimal(level.levelMinUAmount)
  const span = decimal(level.levelMaxUAmount).minus(start)
  if (!span.gt(0)) return 100
  return Math.max(0, Math.min(100, decimal(level.totalReceivedUAmount).minus(start).div(span).times(100).toNumber()))
}

/** A level badge's background; none without two stops. A colour is never more than a colour: no picture is fetched. */
export function levelGradient(stopsText: string | undefined): string | undefined {
  try {
    const stops = listOf<{ color: string; percent: number }>(JSON.parse(stopsText ?? '')).slice(0, 2)
    if (stops.length < 2 || !stops.every(({ color }) => /^(#?\w+|(rgb|hsl)a?\([^()]*\))$/i.test(color.trim()))) return
    return `linear-gradient(86.51deg, ${stops.map(({ color, percent }) => `${color} ${Number(percent) || 0}%`).join(', ')})`
  } catch {
    return
  }
}
