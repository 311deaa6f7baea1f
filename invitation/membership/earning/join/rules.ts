import { decimal, isTold, roundDown, type Amount } from '#common'
import type { Key } from '#shell/i18n'
import type { FinancePortfolio } from '../requests'

export function mostOf(balance: Amount | undefined, product: FinancePortfolio): string {
  const [own, room] = [decimal(balance), decimal(product.remindDepositAmount)]
  const most = roundDown(own.lt(room) ? own : room, 2)
  return most === '0' ? '' : most
}

/** Why this can't be put in. A limit that the server hasn't told is the server's to check. */
export function objectionTo(amount: string, product: FinancePortfolio, balance: Amount | undefined): Key | undefined {
  const exceeds = (limit?: Amount) => isTold(limit) && decimal(amount).gt(decimal(limit))
  if (decimal(amount).lt(decimal(product.minDepositAmount))) return '未达到最低起投数量'
  if (exceeds(balance)) return '余额不足'
  if (exceeds(product.remindDepositAmount)) return '剩余可投数量不足'
}
