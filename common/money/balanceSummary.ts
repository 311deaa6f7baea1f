import type { UserTsfInfo } from '../server/records'
import { decimal } from './amounts'

/** Brix and USDT as decimal texts: in all, available and frozen. None is there until the server has told. */
export interface BalanceSummary {
  brixBalance?: string
  brixAvailableBalance?: string
  brixFreezeBalance?: string
  usdtBalance?: string
  usdtAvailableBalance?: string
  usdtFreezeBalance?: string
}

export const NO_BALANCE: BalanceSummary = {}

/** In an answer, the server leaves out what the user has none of. */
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
