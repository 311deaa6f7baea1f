import { amountOrZero, decimal, formartNumByBigNumber, roundHalfUp, type Amount, type AmountLike } from '#common'
import type { RemittanceRule } from '../identity/requests'

/** What a remittance comes to, as texts for the screen. "--" stands for what the server has not told yet. */

/** An amount rounded to the nearest at four places. */
export const nearestText = (value: AmountLike) =>
  value === undefined || value === null ? '--' : amountOrZero(roundHalfUp(value, 4), 4)

export const balanceText = (balance: Amount | undefined) =>
  balance === undefined ? '--' : `${nearestText(balance)}USDT`

const rateOf = (rule: RemittanceRule | undefined) => decimal(rule?.exchangeRate)

export const rateText = (rule: RemittanceRule | undefined) => (rateOf(rule).gt(0) ? nearestText(rateOf(rule)) : '--')

/** The fee in USDT. A rule without a fee rate takes none. */
export const feeText = (amount: string, rule: RemittanceRule | undefined) =>
  rule ? nearestText(decimal(amount).times(decimal(rule.feeRate))) : '--'

/** What will arrive, in CNY. */
export function estimateOf(amount: string, rule: RemittanceRule | undefined) {
  if (!rateOf(rule).gt(0)) return undefined
  const share = decimal(1).minus(decimal(rule?.feeRate))
  return decimal(amount).times(share).times(rateOf(rule))
}

export const estimateText = (amount: string, rule: RemittanceRule | undefined) => nearestText(estimateOf(amount, rule))

/** How much USDT may still be sent today. */
export function quotaText(rule: RemittanceRule | undefined): string {
  if (rule?.dailyLimit === undefined || rule.dailyLimit === null) return '--'
  const left = decimal(rule.dailyLimit).minus(decimal(rule.todayWithdraw))
  return left.gt(0) ? formartNumByBigNumber(left) : '0.00'
}

export const isBelowMinimum = (amount: string, rule: RemittanceRule | undefined) =>
  amount !== '' && decimal(amount).lt(decimal(rule?.limit))

/** Whether the amount can be sent under this rule. The daily limit is the server's to check. */
export const isSendable = (amount: string, rule: RemittanceRule | undefined) =>
  rateOf(rule).gt(0) && decimal(amount).gt(0) && !isBelowMinimum(amount, rule)
