import { decimal, type AmountLike } from '#common'
import type { JoinedOption, Lucky3BetPriceRule } from './replies'

/**
 * The most bets that can be spread at random. They are spread one by one, so a much larger number would freeze the
 * page.
 */
export const MAX_RANDOM_JOINS = 1_000_000

/** Spreads a number of bets over the options at random. Returns how many bets each option gets. */
export function spreadJoins(options: number, joins: number): number[] {
  if (options <= 0) return []
  const counts = new Array<number>(options).fill(0)
  for (let left = Math.min(joins, MAX_RANDOM_JOINS); left > 0; left--) counts[Math.floor(Math.random() * options)]++
  return counts
}

/** How many lucky envelopes the user gets if all of these options win. */
export const rewardOf = (...options: JoinedOption[]) =>
  options.reduce((sum, { betTimes, betRewardOdds }) => sum.plus(decimal(betRewardOdds).times(betTimes)), decimal(0))

/** The most lucky envelopes that can be used for a bet. This depends on the price rule and on the user's balance. */
export function largestDeduction(rule: Lucky3BetPriceRule | undefined, held: AmountLike): number {
  if (!rule?.deductEnable) return 0
  const whole = (amount: AmountLike) => decimal(amount).idiv(1).toNumber()
  return Math.max(0, Math.min(whole(held), whole(rule.maxPayLuckyYaroAmount)))
}
