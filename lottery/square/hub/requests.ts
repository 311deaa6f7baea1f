import { alwaysList, type Amount, type Id } from '#common'
import type { VisitLog } from '#common/server/visits'
import { post, postBare } from '#shell/server'
import type { TicketCode } from '../tickets/requests'

export interface PrizePool {
  prizeBrix?: Amount
  prizeUsdt?: Amount
  /** Totals of all users: how many times they took part, and the value of their rewards in dollars. */
  participantNumber?: Amount
  issueAmount?: Amount
}

export interface TodayTicketInfo {
  myLotteryTicket?: string[]
  /** The number of winning tickets, by prize level. */
  prizeMap?: Partial<Record<number, number>>
  waitReceive?: boolean
}

export interface RecentWinner {
  userId: Id
  userAddress?: string
  /** 1 if the account has been deleted. */
  del?: number
  rewardLevel?: number
}

export interface SquareTask {
  taskCode: string
  taskName: string
  content?: string
  targetQuantity?: number
  finishQuantity?: number
  finishNumber: number
  /** Negative if there is no limit. */
  canFinishNumber: number
  waitReceiveNum: number
  receiveNum?: number
  /** The reward for each completion, in tickets or in lucky value. */
  lotteryCount?: number
  luckyNumber?: number
}

type TaskMap = Partial<Record<number, SquareTask[]>>

export interface LotteryTaskBoard {
  taskMap?: TaskMap
  todayReceive?: Amount
  yesterdayWaitReceive?: Amount
  currentCanReceive?: Amount
  /** False if unclaimed tickets can only be claimed tomorrow. */
  receiveStatus?: boolean
}

export interface LuckyTaskBoard {
  taskMap?: TaskMap
  receiveAmount?: Amount
}

/** Claims the rewards of one task or yesterday's tickets. Without any field, claims everything of today. */
export interface TaskClaim {
  taskCode?: string
  receiveYesterday?: boolean
}

export interface RedeemResult {
  /** 1 vouchers, 2 gacha draws, 3 envelopes, 4 exclusive envelopes. */
  giftType?: number
  giftImage?: string
  quantity?: number
}

export const PrizePoolAPI = post<PrizePool>('/lottery/prize/pool')
export const TodayTicketAPI = post<TodayTicketInfo>('/lottery/today/ticket')
export const RecentWinnerAPI = alwaysList(post<RecentWinner[]>('/lottery/recent/winner'))
export const visitAddLog = post<unknown, VisitLog>('/visit/addLog')

export const LotteryTaskAPI = post<LotteryTaskBoard>('/lottery/task')
export const LuckyTaskListAPI = postBare<LuckyTaskBoard>('/lucky/task/list')
export const ReceiveTicketAPI = alwaysList(post<TicketCode[], TaskClaim>('/lottery/receive/ticket'))
export const LuckyTaskReceiveAPI = post<Amount, TaskClaim>('/lucky/task/receive')

export const RedeemCodeAPI = postBare<RedeemResult>('/lottery/exchange/')
