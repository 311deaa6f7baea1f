import { listed } from '#common/server/results'
import { apiClient, get, post } from './server'

/** Which ranking boards are open. */
export interface RankShowRule {
  dayRankShow: boolean
  weekRankShow: boolean
  monthRankShow: boolean
  overallRankShow: boolean
}

/** A kind of ranking reward: 1 week, 2 month, 4 day. */
export interface RankRecordShow {
  rankRecordType: number
  recordShow: boolean
}

/** What the square tells everybody. */
export interface Broadcast {
  id?: number | string
  content: string
  contentEn: string
}

export const RankShowRuleAPI = post<RankShowRule>('/lottery/rank/month/rule')
export const RankRecordShowAPI = listed(get<RankRecordShow[]>('/lottery/rank/month/record/show/rule'))

/** Completes with the whole reply. */
export const SquareBroadcastAPI = () =>
  apiClient.request<Broadcast>({ method: 'POST', url: '/lottery/square/broadcast' })
