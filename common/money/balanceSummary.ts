import { BigNumber } from 'bignumber.js'
import type { Amount, UserTsfInfo } from '../server/records'

/** Brix and USDT: in all, available and frozen. */
export interface BalanceSummary {
  brixBalance: number
  brixAvailableBalance: number
  brixFreezeBalance: number
  usdtBalance: number
  usdtAvailableBalance: number
  usdtFreezeBalance: number
}

export const NO_BALANCE: BalanceSummary = {
  brixBalance: 0,
  brixAvailableBalance: 0,
  brixFreezeBalance: 0,
  usdtBalance: 0,
  usdtAvailableBalance: 0,
  usdtFreezeBalance: 0,
}

export function summarizeBalance(info: UserTsfInfo): BalanceSummary {
  const sum = (available: Amount | undefined, frozen: Amount | undefined) =>
    new BigNumber(available || 0).plus(frozen || 0).toNumber()
  return {
    brixBalance: sum(info.brixBalance, info.brixFreezeBalance),
    brixAvailableBalance: Number(info.brixBalance || 0),
    brixFreezeBalance: Number(info.brixFreezeBalance || 0),
    usdtBalance: sum(info.usdtBalance, info.usdtFreezeBalance),
    usdtAvailableBalance: Number(info.usdtBalance || 0),
    usdtFreezeBalance: Number(info.usdtFreezeBalance || 0),
  }
}
