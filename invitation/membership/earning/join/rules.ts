import { acceptAmount, decimal, isTold, type Amount } from '#common'
import type { Key } from '#shell/i18n'
import type { FinancePortfolio } from '../requests'

/** What the amount field holds after a change, and the amount that is then to be quoted, if any. */
export function acceptDeposit(next: string, previous: string): { text: string; quote?: number } {
  const typed = next.includes(',') ? acceptAmount(next, previous) : next
  if (!typed || typed === previous) return { text: typed }
  if (Number.isNaN(Number(typed))) return { text: previous }

  const [whole, fraction] = typed.replace(/[^\d.]/g, '').split('.')
  const text = whole.slice(0, 8) + (fraction === undefined ? '' : `.${fraction.slice(0, 2)}`)
  if (Number(text) >= 1) return { text, quote: Number(text) }
  return fraction === undefined ? { text: '', quote: 0 } : { text }
}

export function mostOf(balance: Amount | undefined, product: FinancePortfolio): string {
  const [own, room] = [decimal(balance), decimal(product.remindDepositAmount)]
  return (own.lt(room) ? own : room).toFixed()
}

/** Why this can't be put in. A limit that the server hasn't told is the server's to check. */
export function objectionTo(amount: string, product: FinancePortfolio, balance: Amount | undefined): Key | undefined {
  const exceeds = (limit?: Amount) => isTold(limit) && decimal(amount).gt(decimal(limit))
  if (decimal(amount).lt(decimal(product.minDepositAmount))) return '未达到最低起投数量'
  if (exceeds(balance)) return '余额不足'
  if (exceeds(product.remindDepositAmount)) return '剩余可投数量不足'
}
