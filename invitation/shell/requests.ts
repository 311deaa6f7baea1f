import type { Amount, UserTsfInfo } from '#common/server/records'
import { get, post } from './server'

/** How fixed-term deposits are paid back. */
export interface RedeemRule {
  /** Business days until the money arrives. */
  redeemIncomeDuration?: number
  /** The platform reviews redemptions of this amount or more. */
  redeemAuditAmount?: Amount
}

export const UserBalanceApi = post<UserTsfInfo>('/user/tsf/info')
export const ConfigRuleApi = get<RedeemRule>('/finance/redeem/usdt/config')
