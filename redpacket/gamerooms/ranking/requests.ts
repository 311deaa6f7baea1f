/*
 * Declares the requests for the lucky player, game room and group rankings, with their rows and
 * queries.
 */
import type { Amount, Id, PageQuery, PageResult } from '#common'
import { alwaysList } from '#common/server/results'
import { post } from '#shell/server'
import type { Code } from '../../envelopes/codes'

/**
 * `useUserBoard` turns `tsLevel` into the mark beside a name; if no level is known, there is no
 * mark.
 */
export interface LuckyPlayerRankRow {
  userId?: Id
  tsLevel?: number
}

export interface ChainFlowRankRow extends LuckyPlayerRankRow {
  userAddress?: string
  week?: number
}

export interface GroupRankRow {
  groupId?: Id
  countOrder?: number
  totalSendAmount?: Amount
}

/**
 * The token is required, so these rankings are always requested for one coin.
 */
export type FlowQuery = PageQuery & { coinType: Code }

export const squareLuckyPlayerRank = post<PageResult<LuckyPlayerRankRow>, PageQuery>(
  '/square/redPacket/rank/luckyPlayer',
)
export const gameRoomWeekRank = post<PageResult<ChainFlowRankRow>, FlowQuery>('/game/room/week/rank')
export const gameRoomAllRank = post<PageResult<ChainFlowRankRow>, FlowQuery>('/game/room/all/rank')
export const gameRoomAllRankPeriod = post<Id>('/game/room/all/rank/period')
/**
 * Unlike the other rankings, this one answers with a bare list instead of a page.
 */
export const squareGroupRank = alwaysList(post<GroupRankRow[], PageQuery>('/square/redPacket/rank/group'))
