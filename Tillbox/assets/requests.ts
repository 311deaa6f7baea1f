import { listed, onSuccess, type CoinBalance, type CoinConfig, type Id, type PageQuery, type PageResult } from '#common'
import { navigatorUserAgent } from '#common/host/platform'
import { askWhile } from '#common/server/createApiClient'
import { post, postTo } from '#shell/server'
import type { PledgeRewardCount } from '../brix/stake/records'

/** Requests that several features of the wallet share. */

export const user_coin_page = post<PageResult<CoinConfig>, PageQuery>('/user/coin/page')
export const user_balance_list = listed(post<CoinBalance[], { coinTypes: Id[] }>('/user/balance/list'))
export const coinOfType = listed(post<CoinConfig[], { coinType: number }>('/user/coin/list'))
export const brixPledgeRewardCount = post<PledgeRewardCount>('/brix/pledge/reward/count')
export const userBanSubDetail = post<{ banStatus?: boolean }, { banType: number; subType: number }>(
  '/user/ban/sub/detail',
)
export const media_upload = postTo<{ url?: string }, FormData>('/media/upload/')

export interface VisitLog {
  funCode: string
  eventCode: 1
  /** In milliseconds. */
  visitTime: number
  /** 1 Android, 2 iOS, 0 any other. */
  clientType: 0 | 1 | 2
}

export const visitAddLog = post<unknown, VisitLog>('/visit/addLog')

export function logVisit(funCode: string) {
  const platform = navigatorUserAgent()
  const clientType = platform === 'android' ? 1 : platform === 'ios' ? 2 : 0
  // Nobody waits for it, so nobody is told when it fails.
  const visit = { funCode, eventCode: 1, visitTime: Date.now(), clientType } as const
  void askWhile(
    () => false,
    () => onSuccess(visitAddLog(visit), () => {}),
  )
}
