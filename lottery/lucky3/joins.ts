import { decimal, type AmountLike } from '#common'
import type { JoinedOption, Lucky3BetPriceRule } from './replies'

/** Each join is drawn by itself, so a far larger number would freeze the page. */
export const MOST_RANDOM_JOINS = 1_000_000

/** Lets each of the joins fall on one of so many options, all equally likely. */
export function spreadJoins(options: number, joins: number): number[] {
  if (options <= 0) return []
  const counts = new Array<number>(options).fill(0)
  for (let left = Math.min(joins, MOST_RANDOM_JOINS); left > 0; left--) counts[Math.floor(Math.random() * options)]++
  return counts
}

/** The lucky envelopes that options pay if they win. */
export const rewardOf = (...options: JoinedOption[]) =>
  options.reduce((sum, { betTimes, betRewardOdds }) => sum.plus(decimal(betRewardOdds).times(betTimes)), decimal(0))

/** The most lucky envelopes that the user can put into a bet of this price. */
export function largestDeduction(rule: Lucky3BetPriceRule | undefined, held: AmountLike): number {
  if (!rule?.deductEnable) return 0
  const whole = (amount: AmountLike) => decimal(amount).idiv(1).toNumber()
  return Math.max(0, Math.min(whole(held), whole(rule.maxPayLuckyYaroAmount)))
}
