import { decimal, type Amount } from '#common'
import type { WithdrawRule } from './requests'

type Fees = Pick<WithdrawRule, 'feeAmount' | 'originalFeeAmount'>
export type Limits = Pick<WithdrawRule, 'minLimit' | 'maxAmount'>

/** What arrives of an amount. Below zero where the fee is higher. */
export const receivedOf = (amount: Amount, { feeAmount }: Fees) => decimal(amount).minus(decimal(feeAmount))

/** The fee that the fee-free quota saves. */
export const waivedFee = ({ originalFeeAmount, feeAmount }: Fees) =>
  decimal(originalFeeAmount).minus(decimal(feeAmount))

/** The limit that an amount breaks. A limit of zero is none. */
export function brokenLimit(amount: Amount, { minLimit, maxAmount }: Limits): 'minimum' | 'maximum' | undefined {
  const most = decimal(maxAmount)
  if (!most.isZero() && decimal(amount).gt(most)) return 'maximum'
  return decimal(amount).lt(decimal(minLimit)) ? 'minimum' : undefined
}
