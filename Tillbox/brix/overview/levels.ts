import { decimal, roundHalfUp } from '#common'
import type { LevelColours, PledgeLevelInfo } from '../stake/records'

const DEFAULTS = ['#38BDF8', '#44C873', '#3C82F6', '#8B5CF6', '#FF9900', '#F05251']

const channelsOf = (color: string) => [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16))

/** Turns the level in a route or an answer into a whole number. Anything invalid is level 0. */
export const levelOf = (level: unknown) => Math.max(0, Math.floor(Number(level)) || 0)

/** The colours of a level: the server's if they are valid, else the default ones. Level 0 always has the default ones. */
export function coloursOf(level: unknown, fromServer: LevelColours = {}): Required<LevelColours> {
  const own = DEFAULTS[Math.min(levelOf(level), DEFAULTS.length - 1)]
  const { color, colorRgb } = levelOf(level) ? fromServer : ({} as LevelColours)
  return {
    color: color?.match(/^#[\da-f]{6}/i)?.[0] ?? own,
    colorRgb: colorRgb?.match(/^\d+, ?\d+, ?\d+$/)?.[0] ?? channelsOf(own).join(', '),
  }
}

/** How much of the level the user has reached, in percent. */
export function barPercent({ currentPledgeAmount, maxLimit }: PledgeLevelInfo = {}): number {
  const amount = decimal(currentPledgeAmount)
  if (amount.lte(0)) return 0
  return amount.gte(decimal(maxLimit)) ? 100 : Number(roundHalfUp(amount.div(decimal(maxLimit)).times(100), 1))
}
