import type { Amount, GroupRow, Id, Moment, PageQuery, PageResult } from '#common'
import { alwaysList } from '#common/server/results'
import type { Coin } from '#shell/coins'
import { get, getBy, post } from '#shell/server'
import type { Code } from './codes'

export interface RedPacketDraft {
  redPacketScope: 1
  redPacketType: Code
  /** The total amount, without the fee. */
  amount: string
  /** The amount of each share in a normal envelope. Empty for the other kinds. */
  sendUnitAmount: string
  sendCount: number | string
  blessing: string
  coinType: Code
  /** Whether to send no messages about claims to the chat. */
  shieldMsg: boolean
  toUserId?: string
  toUserAddress?: string
  groupId?: string
  conferenceId?: string
  conferenceTargetId?: string
}

export interface ClaimDuration {
  /** The unit of `limit`: 0 = hours, 1 = days. */
  type: 0 | 1
  limit: number | string
  /** The index of the duration in the server's list. Missing if the user has typed a duration of their own. */
  id?: number
}

export interface CityRow {
  id: Id
  logo?: string
  cityName?: string
  cityCode?: string
  focusCount?: number
}

/** The envelope of a post. The host keeps it with the post, and returns it when the user edits the envelope. */
export interface PostRedPacketDraft extends RedPacketDraft {
  claimConditionType: Code
  claimConditionDuration: ClaimDuration | null
  claimConditionValue?: CityRow | GroupRow
  coinData: Coin
}

export interface RedPacketRule {
  /** Hours after which unclaimed shares are returned to the sender. */
  expiredTime?: number
  maxSendCount?: number
  conferenceMaxSendCount?: number
  /** The least average share of a lucky envelope. */
  avgClaimAmount?: Amount
}

export interface ClaimConditionOption {
  conditionType: Code
}

export interface ClaimLimit {
  /** The durations to choose from, in hours. */
  limitDuration?: (number | string)[]
}

export interface RedPacketClaim {
  id: Id
  redPacketId: Id
  claimAmount?: Amount
  claimStatus?: Code
  claimTime?: Moment
  coinType?: Code
  /** The claimer. Only in an envelope's list of claims. */
  userId?: Id
  luckyPlayer?: boolean
  /** The sender of the envelope. Only in the list of the user's own claims. */
  senderUserId?: Id
  redPacketType?: Code
}

export interface RedPacketDetail {
  redPacketId: Id
  redPacketType?: Code
  redPacketStatus?: Code
  redPacketExpired?: boolean
  senderUserId?: Id
  /** The only user who may claim an exclusive envelope. */
  canClaimUserId?: Id
  blessing?: string
  coinType?: Code
  amount?: Amount
  sendCount?: number | string
  claimCount?: number | string
  /** Seconds from sending to the last claim. */
  claimAllDuration?: number
  shieldMsg?: boolean
  selfAlreadyClaim?: boolean
  selfClaimAmount?: Amount
  claimId?: Id
  claimStatus?: Code
  /** The type of the condition. Missing or 0 if there is none. */
  claimConditionType?: Code
  claimConditionValue?: Id
  conditionValueName?: string
  /** How long the user has to keep the condition, in hours. */
  claimConditionDuration?: number | string
  claimMembers?: RedPacketClaim[]
}

export interface RedPacketClaimDetail {
  id?: Id
  redPacketId: Id
  coinType?: Code
  claimAmount?: Amount
  claimStatus?: Code
  claimTime?: Moment
  comeInTime?: Moment
  /** When the user broke the condition, for example by leaving the group. */
  comeBackTime?: Moment
  conditionType?: Code
  conditionValueName?: string
  /** The user who was unfollowed. */
  focusUserId?: Id
}

export interface SentRedPacket {
  id: Id
  redPacketType?: Code
  amount?: Amount
  coinType?: Code
  createAt?: Moment
  claimCount?: number
  sendCount?: number
}

export interface RedPacketStatistics {
  allCount?: number
  allAmount?: Amount
}

export interface RecordQuery {
  pageNo: number
  pageSize: number
  /** The year, as a time stamp from `yearStamp`. */
  year: number
  coinType: Code
}

export interface StatisticsQuery {
  /** Which envelopes to count: 0 = sent, 1 = received. */
  statisticsType: 0 | 1
  coinType: Code
  yearDate: number
}

export const redPacketCreate = post<object, RedPacketDraft>('/social/redPacket/create')
export const getRedPacketRule = get<RedPacketRule>('/social/redPacket/getRedPacketRule')
/** The fee rate as a fraction: 0.01 is 1 %. */
export const redPacketFeeRateNew = post<Amount, { redPacketType: Code; coinType: Code }>(
  '/social/redPacket/feeRate/new',
)
export const redPacketClaimConditions = alwaysList(get<ClaimConditionOption[]>('/social/redPacket/claimConditions'))
export const getClaimLimit = getBy<ClaimLimit>('/social/redPacket/getClaimLimit/')
export const getRedPacketDetail = post<RedPacketDetail, { redPacketId: Id }>('/social/redPacket/detail')
export const redPacketClaim = post<unknown, { redPacketId: Id; articleId?: Id }>('/social/redPacket/claim')
export const redPacketClaimDetail = getBy<RedPacketClaimDetail>('/social/redPacket/detail/claim/')
export const redPacketClaimList = post<PageResult<RedPacketClaim>, RecordQuery>('/social/redPacket/claimList')
export const redPacketSenderList = post<PageResult<SentRedPacket>, RecordQuery>('/social/redPacket/senderList')
export const redPacketStatistics = post<RedPacketStatistics, StatisticsQuery>('/social/redPacket/statistics/multi')
export const userBanSubDetail = post<{ banStatus?: boolean }, { banType: 4; subType: 4 }>('/user/ban/sub/detail')
export const cityPage = post<PageResult<CityRow>, PageQuery & { cityStatus: 3; cityOpen: true }>('/city/cityPage')
export const myFocusCityList = alwaysList(post<CityRow[]>('/city/square/myFocusCityList'))
/** The group into which a new game room can be shared, if there is one. */
export const gameRoomShareGroup = get<Id>('/game/room/share/group')
