import { decimal, isKnown, roundDown, type Amount } from '#common'
import type { FinancePortfolio } from '../requests'

/** The amount that "Max" fills in: what the user has, up to what the product still takes. */
export function maxDeposit(balance: Amount | undefined, product?: FinancePortfolio): string {
  const [available, quota] = [decimal(balance), decimal(product?.remindDepositAmount)]
  const max = roundDown(available.lt(quota) ? available : quota, 2)
  return max === '0' ? '' : max
}

export const isBelowMinimum = (amount: string, product?: FinancePortfolio) =>
  decimal(amount).lt(decimal(product?.minDepositAmount))

/** False if the limit is missing: then the server has to check it. */
export const exceedsQuota = (amount: string, product?: FinancePortfolio) =>
  isKnown(product?.remindDepositAmount) && decimal(amount).gt(decimal(product?.remindDepositAmount))
