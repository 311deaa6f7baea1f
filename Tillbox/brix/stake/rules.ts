import { decimal, readTime, roundDown, type AmountLike } from '#common'
import type { Change, PackageChoice, PledgeChange, PledgeOrder, PledgePackage, PledgeRule } from './records'

export const DAYS_PER_MONTH = 30
const DAYS_PER_YEAR = 360

/** A custom term must be longer than this, in days, unless its package says otherwise. */
export const DEFAULT_BASE = 360

export const termDays = (item: PledgePackage, customDay: number) =>
  item.customPackage ? customDay : (item.pledgeTime ?? 0) * DAYS_PER_MONTH

/** The reward of a whole term. Rewards are paid daily, so the daily reward is rounded, not the total. */
export function estimateReward(amount: AmountLike, item: PledgePackage | undefined, customDay: number): string {
  if (!item) return '0'
  const daily = roundDown(decimal(item.rate).times(decimal(amount)).div(DAYS_PER_YEAR), 4)
  return decimal(daily).times(termDays(item, customDay)).toFixed()
}

export const choiceOf = (amount: AmountLike, item: PledgePackage, customDay: number): PackageChoice => ({
  packageId: item.id,
  days: termDays(item, customDay),
  terms: { gets: estimateReward(amount, item, customDay), item },
})

/** The days of an order that are not paid out yet. Less than one counts as 0. */
export function remainingDays({ pledgeDays, issueDays }: PledgeOrder): number {
  const days = decimal(pledgeDays).minus(decimal(issueDays))
  return days.gte(1) ? days.toNumber() : 0
}

export const monthsOf = ({ pledgeDays }: PledgeOrder) => decimal(pledgeDays).idiv(DAYS_PER_MONTH).toNumber()

export const baseOf = (item: PledgePackage) => Number(item.limitPledgeDay ?? DEFAULT_BASE)

/**
 * A custom term for an upgrade must be longer than this, in days: longer than the package requires, and longer than the
 * order's own term. If that was a custom term, only its remaining days count.
 */
export function upgradeBaseOf(order: PledgeOrder, item: PledgePackage): number {
  const outlasted = order.customPackage ? remainingDays(order) : decimal(order.pledgeDays).toNumber()
  return Math.floor(Math.max(outlasted, baseOf(item)))
}

export const upgradesFor = (packages: PledgePackage[], remainDays: number) =>
  packages.filter(({ customPackage, pledgeTime }) =>
    pledgeTime ? pledgeTime * DAYS_PER_MONTH > remainDays : customPackage,
  )

/** Whether a custom term is longer than the rule allows. If the rule is missing, every custom term is too long. */
export const isTooLong = ({ days, terms }: PackageChoice, rule: PledgeRule | undefined) =>
  Boolean(terms.item.customPackage) && days > Number(rule?.pledgeUpperLimitDay ?? 0)

export const changeOf = ({ recordId, days, terms: { item } }: Change): PledgeChange => ({
  pledgeType: item.pledgeType ?? 0,
  pledgeDay: item.customPackage ? days : (item.pledgeTime ?? 0),
  recordId,
})

export const upgradeOpensAt = (order: PledgeOrder, rule: PledgeRule | undefined) =>
  readTime(order.createAt)
    ?.add(Number(rule?.upgradeIntervalDay ?? 0), 'day')
    .valueOf()

/** Whether rewards were being settled when the rule was loaded, by the server's clock. */
export const isSettling = (rule: PledgeRule | undefined) =>
  readTime(rule?.banedTime)?.isAfter(readTime(rule?.systemTime) ?? Date.now()) ?? false

/** The quota for withdrawals without a fee that came with an order, in whole Brix. Undefined if there is none. */
export function grantedQuotaOf(order: PledgeOrder): string | undefined {
  const quota = decimal('grantedFeeQuotaAmount' in order ? order.grantedFeeQuotaAmount : order.freeWithdrawQuota)
  return quota.gt(0) && order.feeQuotaGranted !== false ? roundDown(quota, 0) : undefined
}

export function largestStake(available: AmountLike, remaining: AmountLike): string {
  const most = decimal(available).gt(decimal(remaining)) ? decimal(remaining) : decimal(available)
  return most.gte(1) ? roundDown(most, 0) : ''
}
