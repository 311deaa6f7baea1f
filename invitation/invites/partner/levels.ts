import { decimal, percentOf, type AmountLike } from '#common'

/** The three partner levels. `bright` is for bars and drawings, `deep` for backgrounds, `pale` for text in the dark theme. */
export const levels = [
  { bright: '#38bdf8', pale: '#7dd3fc', deep: ['#0369a1', '#123a7a'], condition: '（满足以下任意条件即可升级）' },
  {
    bright: '#8b5cf6',
    pale: '#c4b5fd',
    deep: ['#6d28d9', '#32127a'],
    condition: '（满足以下任意一个条件即可升级或保级）',
  },
  { bright: '#ff9900', pale: '#fbbf24', deep: ['#a84a08', '#5c2305'], condition: '（满足以下任意一个条件即可保级）' },
] as const

/**
 * Returns the value at the end of a progress bar: what the next level requires or, if there is no next level, twice what
 * keeps the current level.
 */
export const goalOf = (upgrade: AmountLike, retain: AmountLike) =>
  (decimal(upgrade).isZero() ? decimal(retain).times(2) : decimal(upgrade)).toFixed()

/** Returns the position of a value on a progress bar, from 0 to 100. */
export function positionOnBar(goal: AmountLike, value: AmountLike): number {
  if (!decimal(value).gt(0)) return 0
  return decimal(goal).gt(0) ? Math.min(decimal(value).times(100).div(decimal(goal)).toNumber(), 100) : 100
}

export const percentText = (fraction: AmountLike) => `${percentOf(fraction)}%`
