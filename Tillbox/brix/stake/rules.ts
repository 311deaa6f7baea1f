import { decimal, readTime, roundDown, type AmountLike } from '#common'
import type { Change, PackageChoice, PledgeChange, PledgeOrder, PledgePackage, PledgeRule } from './records'

export const MONTH = 30
const YEAR = 360

/** A term of the user's own is longer than this, until its package says otherwise. */
export const DEFAULT_BASE = 360

export const termDays = (item: PledgePackage, customDay: number) =>
  item.customPackage ? customDay : (item.pledgeTime ?? 0) * MONTH

/** The reward of a whole term. It is paid by the day, so that the day's reward is what is rounded. */
export function estimateReward(amount: AmountLike, item: PledgePackage | undefined, customDay: number): string {
  if (!item) return '0'
  const daily = roundDown(decimal(item.rate).times(decimal(amount)).div(YEAR), 4)
  return decimal(daily).times(termDays(item, customDay)).toFixed()
}

export const choiceOf = (amount: AmountLike, item: PledgePackage, customDay: number): PackageChoice => ({
  packageId: item.id,
  days: termDays(item, customDay),
  terms: { gets: estimateReward(amount, item, customDay), item },
})

/** The days that an order has still to be paid for; less than one counts as none. */
export function remainingDays({ pledgeDays, issueDays }: PledgeOrder): number {
  const days = decimal(pledgeDays).minus(decimal(issueDays))
  return days.gte(1) ? days.toNumber() : 0
}

export const monthsOf = ({ pledgeDays }: PledgeOrder) => decimal(pledgeDays).idiv(MONTH).toNumber()

export const baseOf = (item: PledgePackage) => Number(item.limitPledgeDay ?? DEFAULT_BASE)

/** An upgrade to a term of the user's own has to outlast the order, too. */
export function upgradeBaseOf(order: PledgeOrder, item: PledgePackage): number {
  const outlasted = order.customPackage ? remainingDays(order) : decimal(order.pledgeDays).toNumber()
  return Math.floor(Math.max(outlasted, baseOf(item)))
}

export const upgradesFor = (packages: PledgePackage[], remainDays: number) =>
  packages.filter(({ customPackage, pledgeTime }) => (pledgeTime ? pledgeTime * MONTH > remainDays : customPackage))

/** Without a rule, no term of the user's own is allowed. */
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

/** By the server's clock as it stood when the rule was read. */
export const isSettling = (rule: PledgeRule | undefined) =>
  readTime(rule?.banedTime)?.isAfter(readTime(rule?.systemTime) ?? Date.now()) ?? false

/** The fee-free withdrawal quota that an order has brought, in whole Brix; nothing where it has brought none. */
export function grantedQuotaOf(order: PledgeOrder): string | undefined {
  const quota = decimal('grantedFeeQuotaAmount' in order ? order.grantedFeeQuotaAmount : order.freeWithdrawQuota)
  return quota.gt(0) && order.feeQuotaGranted !== false ? roundDown(quota, 0) : undefined
}

export function largestStake(available: AmountLike, remaining: AmountLike): string {
  const most = decimal(available).gt(decimal(remaining)) ? decimal(remaining) : decimal(available)
  return most.gte(1) ? roundDown(most, 0) : ''
}
