import { get, post } from '#shell/server'

/** Requests around the Brix engagement, the visit log and the ban check. */

export interface VisitLog {
  funCode: string
  eventCode: 1
  /** In milliseconds. */
  visitTime: number
  /** 1 Android, 2 iOS, 0 any other. */
  clientType: 0 | 1 | 2
}

export const pledge_config = post<unknown, object>('/brix/pledge/config')
export const pledge_join = post<unknown, object>('/brix/pledge/')
export const pledge_current = post<unknown, object>('/brix/pledge/current')
export const brixPledgeRewardCount = post<{ totalReward?: string | number }>('/brix/pledge/reward/count')
export const visitAddLog = post<unknown, VisitLog>('/visit/addLog')
export const userBanSubDetail = post<{ banStatus?: boolean }, { banType: number; subType: number }>(
  '/user/ban/sub/detail',
)
export const financeStatistics = get('/finance/statistics')
