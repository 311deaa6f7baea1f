import type { Moment } from '#common/format/time'
import type { Amount, Id } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { apiClient, get, post, results } from './server'

/** Says which ranking boards are open. */
export interface RankShowRule {
  dayRankShow: boolean
  weekRankShow: boolean
  monthRankShow: boolean
  overallRankShow: boolean
}

/** Whether the user can open the records of a kind of ranking reward. The kinds are 1 week, 2 month, 4 day. */
export interface RankRecordShow {
  rankRecordType: number
  recordShow: boolean
}

/** An announcement to all users. */
export interface Broadcast {
  id?: number | string
  content: string
  contentEn: string
}

export interface CoinPrices {
  btcPrice?: Amount
  ethPrice?: Amount
  bnbPrice?: Amount
}

/** The result of a period of the ticket lottery, with the token prices at its draw. */
export interface LotteryDrawRecord extends CoinPrices {
  id?: Id
  lotteryPeriods?: Id
  /** The winning number of the first prize. */
  lotteryTicket?: string
  drawDate?: Moment
  /** The prize pool in Brix. */
  poolPrize?: Amount
  winnerNumber?: number
}

export interface LotteryCurrentInfo {
  /** The seconds until today's draw. */
  drawTime?: Amount
  participantNumber?: number
  lotteryPeriods?: Id
  lotteryCoinPrice?: CoinPrices
  prizeUsdt?: Amount
  prizeBrix?: Amount
  /** Missing until the period has been drawn. */
  drawRecord?: LotteryDrawRecord | null
}

export const CurrentInfoAPI = results.postBare<LotteryCurrentInfo>('/lottery/current/info')

export const RankShowRuleAPI = post<RankShowRule>('/lottery/rank/month/rule')
export const RankRecordShowAPI = alwaysList(get<RankRecordShow[]>('/lottery/rank/month/record/show/rule'))

/** Resolves to the whole reply. */
export const SquareBroadcastAPI = () =>
  apiClient.request<Broadcast>({ method: 'POST', url: '/lottery/square/broadcast' })
