import { decimal, type Amount } from '#common'
import type { WithdrawRule } from './requests'

type Fees = Pick<WithdrawRule, 'feeAmount' | 'originalFeeAmount'>
export type Limits = Pick<WithdrawRule, 'minLimit' | 'maxAmount'>

/** Returns the amount that arrives after the fee. It is negative if the fee is higher. */
export const receivedOf = (amount: Amount, { feeAmount }: Fees) => decimal(amount).minus(decimal(feeAmount))

/** Returns how much of the fee is waived because of the fee-free quota. */
export const waivedFee = ({ originalFeeAmount, feeAmount }: Fees) =>
  decimal(originalFeeAmount).minus(decimal(feeAmount))

/** Returns which limit an amount breaks, if any. Zero means that there is no limit. */
export function brokenLimit(amount: Amount, { minLimit, maxAmount }: Limits): 'minimum' | 'maximum' | undefined {
  const most = decimal(maxAmount)
  if (!most.isZero() && decimal(amount).gt(most)) return 'maximum'
  return decimal(amount).lt(decimal(minLimit)) ? 'minimum' : undefined
}
