import { decimal, isKnown, roundDown, type Amount } from '#common'
import type { FinancePortfolio } from '../requests'

/** Returns the amount that "Max" fills in: the user's balance, but no more than the product still accepts. */
export function maxDeposit(balance: Amount | undefined, product?: FinancePortfolio): string {
  const [available, quota] = [decimal(balance), decimal(product?.remindDepositAmount)]
  const max = roundDown(available.lt(quota) ? available : quota, 2)
  return max === '0' ? '' : max
}

export const isBelowMinimum = (amount: string, product?: FinancePortfolio) =>
  decimal(amount).lt(decimal(product?.minDepositAmount))

/**
 * Whether the amount is more than the product still accepts. False if that limit is missing: the server then has to check
 * it.
 */
export const exceedsQuota = (amount: string, product?: FinancePortfolio) =>
  isKnown(product?.remindDepositAmount) && decimal(amount).gt(decimal(product?.remindDepositAmount))
