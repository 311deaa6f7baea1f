import { decimal, isKnown, roundDown, type Amount } from '#common'
import type { FinancePortfolio } from '../requests'

export function mostOf(balance: Amount | undefined, product?: FinancePortfolio): string {
  const [own, room] = [decimal(balance), decimal(product?.remindDepositAmount)]
  const most = roundDown(own.lt(room) ? own : room, 2)
  return most === '0' ? '' : most
}

export const isBelowLeast = (amount: string, product?: FinancePortfolio) =>
  decimal(amount).lt(decimal(product?.minDepositAmount))

/** A limit that the server hasn't told is the server's to check. */
export const exceedsRoom = (amount: string, product?: FinancePortfolio) =>
  isKnown(product?.remindDepositAmount) && decimal(amount).gt(decimal(product?.remindDepositAmount))
