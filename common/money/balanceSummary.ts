import type { UserTsfInfo } from '../server/records'
import { decimal } from './amounts'

/** The user's BRIX and USDT as decimal texts: total, available and frozen. Empty until the server has answered. */
export interface BalanceSummary {
  brixBalance?: string
  brixAvailableBalance?: string
  brixFreezeBalance?: string
  usdtBalance?: string
  usdtAvailableBalance?: string
  usdtFreezeBalance?: string
}

export const NO_BALANCE: BalanceSummary = {}

/** The server leaves out coins of which the user has none, so a balance missing from its answer is 0. */
export function summarizeBalance(info: UserTsfInfo | undefined): BalanceSummary {
  if (!info) return NO_BALANCE
  const amounts = [info.brixBalance, info.brixFreezeBalance, info.usdtBalance, info.usdtFreezeBalance]
  const [brix, frozenBrix, usdt, frozenUsdt] = amounts.map((amount) => decimal(amount || 0))
  return {
    brixBalance: brix.plus(frozenBrix).toFixed(),
    brixAvailableBalance: brix.toFixed(),
    brixFreezeBalance: frozenBrix.toFixed(),
    usdtBalance: usdt.plus(frozenUsdt).toFixed(),
    usdtAvailableBalance: usdt.toFixed(),
    usdtFreezeBalance: frozenUsdt.toFixed(),
  }
}
