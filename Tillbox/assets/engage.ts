/*
 * Builds typed request functions from endpoint paths, with the type of the answer first and the
 * type of the data to send second. `logVisit` adds the client's platform and the current time to
 * one of these requests.
 */
import { onSuccess, type Id } from '#common'
import { navigatorUserAgent } from '#common/host/platform'
import { get, post } from '#shell/server'
import type { EarnTotals, NewPledge, PledgeConfig, PledgeCurrent, PledgeRewardCount } from '../brix/stake/records'

/** Requests around the Brix engagement, the visit log and the ban check. */

export interface VisitLog {
  funCode: string
  eventCode: 1
  /** In milliseconds. */
  visitTime: number
  /** 1 Android, 2 iOS, 0 any other. */
  clientType: 0 | 1 | 2
}

export const pledge_config = post<PledgeConfig>('/brix/pledge/config')
export const pledge_join = post<Id, NewPledge>('/brix/pledge/')
export const pledge_current = post<PledgeCurrent>('/brix/pledge/current')
export const brixPledgeRewardCount = post<PledgeRewardCount>('/brix/pledge/reward/count')
export const visitAddLog = post<unknown, VisitLog>('/visit/addLog')
export const userBanSubDetail = post<{ banStatus?: boolean }, { banType: number; subType: number }>(
  '/user/ban/sub/detail',
)
export const financeStatistics = get<EarnTotals>('/finance/statistics')

/**
 * Callers get nothing to await: `void` drops the promise, and the empty callback does nothing with
 * a successful answer.
 */
export function logVisit(funCode: string) {
  const platform = navigatorUserAgent()
  // For example, 'ios' gives 2, and a platform that is neither of the two names gives 0.
  const clientType = platform === 'android' ? 1 : platform === 'ios' ? 2 : 0
  void onSuccess(visitAddLog({ funCode, eventCode: 1, visitTime: Date.now(), clientType }), () => {})
}
