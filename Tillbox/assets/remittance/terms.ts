import { amountOrZero, decimal, formartNumByBigNumber, roundHalfUp, type Amount, type AmountLike } from '#common'
import type { RemittanceRule } from '../identity/requests'

/** The terms of a remittance, most of them formatted as texts. Unknown values are shown as "--". */

/** Formats an amount, rounded half up to four decimals. */
export const nearestText = (value: AmountLike) =>
  value === undefined || value === null ? '--' : amountOrZero(roundHalfUp(value, 4), 4)

export const balanceText = (balance: Amount | undefined) =>
  balance === undefined ? '--' : `${nearestText(balance)}USDT`

const rateOf = (rule: RemittanceRule | undefined) => decimal(rule?.exchangeRate)

export const rateText = (rule: RemittanceRule | undefined) => (rateOf(rule).gt(0) ? nearestText(rateOf(rule)) : '--')

/** The fee in USDT. It is 0 if the rule has no fee rate. */
export const feeText = (amount: string, rule: RemittanceRule | undefined) =>
  rule ? nearestText(decimal(amount).times(decimal(rule.feeRate))) : '--'

/** The amount that will arrive, in CNY. Undefined while the exchange rate is unknown. */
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

/** Whether the amount can be sent. The server checks the daily limit. */
export const isSendable = (amount: string, rule: RemittanceRule | undefined) =>
  rateOf(rule).gt(0) && decimal(amount).gt(0) && !isBelowMinimum(amount, rule)
