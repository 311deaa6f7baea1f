import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { alwaysList } from '#common/server/results'
import { getBy, get, post } from '#shell/server'
import type { Code } from '../codes'

export interface LuckyBoxAwardItem {
  /** The number of the prize, from 1. Only sent when a box is created; the server's answers leave it out. */
  awardRound?: number
  coinType: number
  /** What each winner gets. */
  perAwardFee: Amount
  /** The number of winners. */
  awardVotes: number
}

export interface LuckyBoxJoinRule {
  /** How often one person can join the box. */
  joinVotes?: number
  joinCostFee?: Amount
  coinType?: number
}

/** A new box. For a free draw, the fields of the join rule are missing. */
export interface LuckyBoxDraft extends LuckyBoxJoinRule {
  joinVisitors: number | string
  activityCloseAt: number
  lotteryType: 1 | 2
  awardItems: LuckyBoxAwardItem[]
  activityBlessing: string
}

/** One participation with its lucky code. */
export interface LuckyJoinOrder {
  userId?: Id
  userAddress?: string
  awardCode?: string
  awardRound?: number
  awardCoinType?: number
  awardStatus?: Code
  awardAmount?: Amount
  joinAt?: Moment
}

export interface LuckyWinSummary {
  awardRound?: number
  awardCount?: number
  awardAmount?: Amount
  coinType?: number
}

export interface LuckyAwardGroup {
  awardRound?: number
  totalAmount?: Amount
  coinType?: number
  awardJoinOrders?: LuckyJoinOrder[]
}

export interface LuckyBox {
  id: Id
  /** The user who has sent the box. */
  userId?: Id
  owner?: boolean
  participateStatus?: boolean
  activityStatus?: Code
  lotteryType?: Code
  /** The target number of participations. */
  joinVisitors?: number
  totalJoinVotes?: number
  /**
   * The number of participations so far. In answers of `luckyBoxAssociationPage`, it is here and not in
   * `totalJoinVotes`.
   */
  alreadyJoinVisitors?: number
  activityBlessing?: string
  activityCloseAt?: Moment
  /** The value of all prizes in US dollars. */
  totalAmount?: Amount
  joinRule?: LuckyBoxJoinRule
  activityAwards?: LuckyBoxAwardItem[]
  /** The user's own participations. */
  joinOrderVos?: LuckyJoinOrder[]
  /** What the user has won, by prize. */
  joinOrderAwardVos?: LuckyWinSummary[]
  awardGroupVos?: LuckyAwardGroup[]
}

/** The limits for a new box. A missing field means no limit. */
export interface LuckyBoxRule {
  minVisitors?: number
  maxVisitors?: number
  /** The earliest end time, in minutes from now. `maxCloseDuration` is the latest one. */
  minCloseDuration?: number
  maxCloseDuration?: number
  /** The largest part of the target number of participations that one person may take, as a fraction. */
  maxJoinVotesPercent?: Amount
  minJoinVotes?: number
}

export interface LuckyBoxCoinLimit {
  coinType: Code
  minPayFee?: Amount
  maxPayFee?: Amount
}

export interface LuckyBoxCounts {
  joinCount?: number
  createCount?: number
  awardCount?: number
}

export interface LuckyParticipationRow {
  redPacketId: Id
  /** The user who has sent the box. */
  userId?: Id
  activityStatus?: Code
  /** Some servers leave out the end time. */
  activityCloseAt?: Moment
  currentJoinVisitors?: number
  joinVisitors?: number
  /** How often the user has joined. */
  joinCount?: number
  award?: boolean
}

export interface LuckyCreatedRow {
  id: Id
  activityStatus?: Code
  activityCloseAt?: Moment
  joinCount?: number
  joinVisitors?: number
  /** What the participants have paid in total, in US dollars. */
  income?: Amount
}

/** `status`: 0 = in progress, 1 = ended. */
export type RecordFilter = { status: 0 | 1 }
export type ParticipationFilter = RecordFilter | { awardStatus: 2 }

export const luckyBoxCreate = post<{ id: Id }, LuckyBoxDraft>('/lucky/redPacket/create')
export const luckyBoxActivityRule = get<LuckyBoxRule>('/lucky/redPacket/activity/rule')
export const luckyBoxJoinOrders = post<PageResult<LuckyJoinOrder>, PageQuery & { id: Id }>(
  '/lucky/redPacket/detail/join/orders',
)
export const luckyBoxCoinConfigList = alwaysList(
  getBy<LuckyBoxCoinLimit[]>('/lucky/redPacket/activity/coin/configList/'),
)

export const luckyBoxCount = post<LuckyBoxCounts>('/lucky/redPacket/count')
export const luckyBoxParticipateRecord = post<PageResult<LuckyParticipationRow>, PageQuery & ParticipationFilter>(
  '/lucky/redPacket/participate/record',
)
export const luckyBoxCreateRecord = post<PageResult<LuckyCreatedRow>, PageQuery & RecordFilter>(
  '/lucky/redPacket/create/record',
)
export const getLuckyBoxDetail = post<LuckyBox, { id: Id }>('/lucky/redPacket/detail')
export const luckyBoxJoin = post<{ awardCode?: string }, { id: Id }>('/lucky/redPacket/join')
/** `queryType`: 1 = joined by the user, 2 = sent by them. */
export const luckyBoxAssociationPage = post<PageResult<LuckyBox>, PageQuery & { queryType: 1 | 2 }>(
  '/lucky/redPacket/association/activity/page',
)
/** `queryStatus`: 1 = in progress, 2 = drawn. */
export const luckyBoxActivityPage = post<PageResult<LuckyBox>, PageQuery & { queryStatus: 1 | 2 }>(
  '/lucky/redPacket/page/activity',
)
