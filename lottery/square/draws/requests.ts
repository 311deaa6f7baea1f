import type { Amount, Id, PageQuery, PageResult } from '#common'
import type { LotteryDrawRecord } from '#shell/requests'
import { results } from '#shell/server'

export interface PeriodWinner {
  id?: Id
  userId?: Id
  amount?: Amount
  currency?: string
  rewardType?: number
  lotteryTicket?: string
  lotteryDrawTicket?: string
}

/**
 * For the first two prize levels, the server lists the winners. For the others, it sends one record with the prize, and
 * the number of winners.
 */
export interface LotteryPeriodInfo {
  drawRecord?: LotteryDrawRecord
  firstPrize?: PeriodWinner[]
  secondPrize?: PeriodWinner[]
  thirdPrize?: PeriodWinner
  fourthPrize?: PeriodWinner
  fivePrize?: PeriodWinner
  sixPrize?: PeriodWinner
  thirdPrizeNum?: number
  fourthPrizeNum?: number
  fivePrizeNum?: number
  sixPrizeNum?: number
}

export const DrawRecordAPI = results.post<PageResult<LotteryDrawRecord>, PageQuery>('/lottery/draw/record')
export const PeriodInfoAPI = results.postBare<LotteryPeriodInfo>('/lottery/periods/info/')
