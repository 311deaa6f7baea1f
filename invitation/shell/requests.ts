import type { Amount, UserTsfInfo } from '#common/server/records'
import { get, post } from './server'

/** How the fixed-term product pays back. */
export interface RedeemRule {
  /** Business days until the money arrives. */
  redeemIncomeDuration?: number
  /** From this amount on the platform reviews the redemption. */
  redeemAuditAmount?: Amount
}

export const UserBalanceApi = post<UserTsfInfo>('/user/tsf/info')
export const ConfigRuleApi = get<RedeemRule>('/finance/redeem/usdt/config')
