/*
 * Binds the lucky3 endpoints for the current round, winners, statistics, bet records and claims to
 * typed request callers. The first type argument is the reply and the second, where given, is the
 * body. These types are erased at run time, so they don't catch a reply of another shape.
 */
import { listed, type Amount, type PageQuery, type PageResult } from '#common'
import { get, getBy, post, results } from '#shell/server'
import type {
  Lucky3BetDetail,
  Lucky3BetRecord,
  Lucky3ClaimItem,
  Lucky3RewardSummary,
  Lucky3Round,
  Lucky3TypeStatistics,
  Lucky3WinDetail,
  Lucky3Winner,
  Lucky3WinRecord,
  RoundName,
} from './replies'

/** The requests of the game's home, its records and its claims. */

export { BetDrawRecordsAPI as DrawRecordPageAPI } from './bat'

export const CurrentBetAPI = get<Lucky3Round>('/lucky/yaro/current/bet')
export const BetWinUsersAPI = listed(get<Lucky3Winner[]>('/lucky/yaro/bet/win/users'))
export const BetVisitCacheAPI = post<unknown>('/lucky/yaro/bet/visit/cache')

export const BetRewardCountAPI = post<Lucky3RewardSummary>('/lucky/yaro/bet/reward/count')
export const LuckyYaroRewardWorthAPI = get<Amount>('/lucky/yaro/reward/worth')
export const BetTypeStatisticsAPI = post<Lucky3TypeStatistics, { type?: number }>('/lucky/yaro/bet/type/statistics')

/**
 * The type of `winStatus` admits true or nothing, so a caller can narrow the list to winning bets
 * but can't ask for losing ones.
 */
export const BetRecordsAPI = post<PageResult<Lucky3BetRecord>, PageQuery & { betType: number; winStatus?: true }>(
  '/lucky/yaro/bet/records',
)
export const BetDetailAPI = getBy<Lucky3BetDetail>('/lucky/yaro/bet/detail/')
export const BetWinRecordsAPI = results.post<PageResult<Lucky3WinRecord>, PageQuery & { recordStatus?: number }>(
  '/lucky/yaro/bet/win/records',
)
export const BetWinDetailAPI = post<Lucky3WinDetail, RoundName>('/lucky/yaro/bet/win/detail')

export const BetWinReceiveCheckAPI = get<boolean>('/lucky/yaro/bet/win/receive/check')
/**
 * Claims the one round named in the body, while the batch request below takes no round.
 */
export const BetWinReceiveAPI = listed(post<Lucky3ClaimItem[], RoundName>('/lucky/yaro/bet/win/receive'))
export const BetWinBatchReceiveAPI = listed(post<Lucky3ClaimItem[]>('/lucky/yaro/bet/win/batch/receive'))
