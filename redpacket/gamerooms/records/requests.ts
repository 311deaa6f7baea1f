/*
 * Declares the requests for a user's game room records: a paged list of rooms and a total for one
 * token and year.
 */
import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { post } from '#shell/server'
import type { Code } from '../../envelopes/codes'

export interface RoomJoinRecord {
  /** The room's id. */
  id: Id
  userId?: Id
  coinType?: Code
  gameClaimAmount?: Amount
  gamePayAmount?: Amount
  createAt?: Moment
  roomStatus?: Code
}

export interface RoomStatistics {
  /** Received minus paid. */
  totalAmount?: Amount
}

/**
 * The literal type 0 keeps callers from asking for another kind of statistics.
 */
export type StatisticsQuery = { statisticsType: 0; coinType: Code; yearDate: number }
/**
 * The list is filtered by a date in text form, the statistics by a numeric year.
 */
export type RoomsQuery = PageQuery & { queryDate: string; coinType: Code }

export const gameRoomStatistics = post<RoomStatistics, StatisticsQuery>('/game/room/statistics/multi')
export const gameRoomJoinCreatePage = post<PageResult<RoomJoinRecord>, RoomsQuery>('/game/room/page/joinCreate')
