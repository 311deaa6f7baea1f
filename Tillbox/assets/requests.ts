import {
  alwaysList,
  inBackground,
  type CoinBalance,
  type CoinConfig,
  type Id,
  type PageQuery,
  type PageResult,
} from '#common'
import { visitOf, type VisitLog } from '#common/server/visits'
import { post, postTo } from '#shell/server'
import type { PledgeRewardCount } from '../brix/stake/records'

/** Requests that several features of the wallet share. */

export const user_coin_page = post<PageResult<CoinConfig>, PageQuery>('/user/coin/page')
/** The answer leaves out coins that the user has never held. Without a list, all balances are unknown. */
export const user_balance_list = post<CoinBalance[], { coinTypes: Id[] }>('/user/balance/list')
export const coinOfType = alwaysList(post<CoinConfig[], { coinType: number }>('/user/coin/list'))
export const brixPledgeRewardCount = post<PledgeRewardCount>('/brix/pledge/reward/count')
export const userBanSubDetail = post<{ banStatus?: boolean }, { banType: number; subType: number }>(
  '/user/ban/sub/detail',
)
export const media_upload = postTo<{ url?: string }, FormData>('/media/upload/')

const visitAddLog = post<unknown, VisitLog>('/visit/addLog')
export const logVisit = (funCode: string) => inBackground(visitAddLog(visitOf(funCode)))
