import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { alwaysList } from '#common/server/results'
import { getBy, get, post } from '#shell/server'
import type { Code } from '../codes'

export interface LuckyBoxAwardItem {
  /** From 1; only in a draft. */
  awardRound?: number
  coinType: number
  /** What each winner gets. */
  perAwardFee: Amount
  /** The number of winners. */
  awardVotes: number
}

export interface LuckyBoxJoinRule {
  /** The most participations of one person. */
  joinVotes?: number
  joinCostFee?: Amount
  coinType?: number
}

/** A free draw has no join rule. */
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
  /** The initiator. */
  userId?: Id
  owner?: boolean
  participateStatus?: boolean
  activityStatus?: Code
  lotteryType?: Code
  /** The target number of participations. */
  joinVisitors?: number
  totalJoinVotes?: number
  /** The same, in the list of the user's boxes. */
  alreadyJoinVisitors?: number
  activityBlessing?: string
  activityCloseAt?: Moment
  /** All prizes in US dollars. */
  totalAmount?: Amount
  joinRule?: LuckyBoxJoinRule
  activityAwards?: LuckyBoxAwardItem[]
  /** The user's own codes, and what they have won. */
  joinOrderVos?: LuckyJoinOrder[]
  joinOrderAwardVos?: LuckyWinSummary[]
  awardGroupVos?: LuckyAwardGroup[]
}

/** A missing bound is no limit. */
export interface LuckyBoxRule {
  minVisitors?: number
  maxVisitors?: number
  /** Minutes from now. */
  minCloseDuration?: number
  maxCloseDuration?: number
  /** The fraction of the target that one person may take. */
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
  /** The initiator. */
  userId?: Id
  activityStatus?: Code
  /** Not every server tells it. */
  activityCloseAt?: Moment
  currentJoinVisitors?: number
  joinVisitors?: number
  /** The user's own participations. */
  joinCount?: number
  award?: boolean
}

export interface LuckyCreatedRow {
  id: Id
  activityStatus?: Code
  activityCloseAt?: Moment
  joinCount?: number
  joinVisitors?: number
  /** In US dollars. */
  income?: Amount
}

/** 0 = in progress, 1 = ended. */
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
