import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { holders } from '#shell/server'

const { get, post, postBare, postTo } = holders

export interface InviterInfo {
  myInviterCode?: string
  /** The invite code of the platform's account, for users whom nobody has invited. */
  defaultCode?: string
  /** The user's inviter. Missing until the user has bound one. */
  parenetUserInfoVo?: object | null
}

export interface CodeOwner {
  displayName?: string
  portrait?: string
  address?: string
  /** Shown instead of the address if the address is empty. */
  name?: string
}

export interface InviteInfo {
  /** Empty until the user has bound an inviter. */
  inviterUserId?: string
  portrait?: string
  displayName?: string
  bindTime?: Moment
  totalInvite?: number
  activeInvite?: number
  indirectInvite?: number
}

export interface InviteeRow {
  userId: Id
  userAddress: string
  portrait?: string
  displayName?: string
  createAt?: Moment
  activeStatus?: boolean
}

export interface InviteeDetail {
  portrait?: string
  displayName?: string
  mpcAddress?: string
  inviteTime?: Moment
  activeStatus?: boolean
  activeTime?: Moment
  directInviteCount?: number
  directRebateAmount?: Amount
  indirectRebateAmount?: Amount
}

export interface ListQuery {
  startTime?: number
  endTime?: number
  userAddress?: string
}

export interface InviteeQuery extends ListQuery {
  activeStatus?: boolean
}

export interface RebateQuery extends ListQuery {
  settlementStatus?: boolean
  rebateType?: number
}

export interface RebateRecord {
  id: Id
  /** 1 = for an invitee of this user. Other values = for somebody whom an invitee of this user has invited. */
  rebateType?: number
  amount?: Amount
  createAt?: Moment
  settlementStatus?: boolean
  settlementAt?: Moment
  fromUserDisplayName?: string
}

export interface RebateSummary {
  rebateAmount?: Amount
  /** The value of `rebateAmount` in US dollars. */
  utAmount?: Amount
  waitSettlementCount?: number
  waitSettlementAmount?: Amount
}

export interface RebateRankRow {
  userId: string
  displayName?: string
  rebateAmount?: Amount
  rank?: number
}

export interface PartnerLevelInfo {
  partnerLevel?: number
  periodEndTime?: Moment
  inviteActiveCount?: number
  retainActiveCount?: number
  upgradeActiveCount?: number
  rebateAmount?: Amount
  retainRewardAmount?: Amount
  upgradeRewardAmount?: Amount
  collect?: {
    privilegeName?: string
    privilegeRebateConfigBO?: { directRebatePercent?: Amount; indirectRebatePercent?: Amount }
  }[]
}

export const InviterQueryApi = post<InviterInfo>('/inviter/query')
export const UserQueryApi = postBare<CodeOwner>('/user/query/')
export const BindInviterApi = post<unknown, { inviterCode: string }>('/user/bind/inviter')

export const InviteInfoApi = post<InviteInfo>('/partner/invite/info')
export const InvitePageApi = post<PageResult<InviteeRow>, PageQuery & InviteeQuery>('/partner/invite/page')
export const PartnerSubInfoApi = (address: string) => postTo<InviteeDetail>('/partner/sub/info/')(address, {})
/** Returns the amount of Brix that an invitee must have brought in as rebates to count as active. */
export const ActiveAmountApi = get<Amount>('/partner/active/amount')

export const RebateRewardApi = post<RebateSummary>('/partner/rebate/reward')
export const RebateRecordApi = post<PageResult<RebateRecord>, PageQuery & RebateQuery>('/partner/rebate/record')
export const RebateDetailApi = post<RebateRecord, { id: Id }>('/partner/rebate/detail')
export const RebateRankApi = alwaysList(post<RebateRankRow[]>('/partner/rebate/rank'))
/** Returns the amount of rebates that are settled but not claimed yet. */
export const WaitSettlementApi = get<Amount>('/partner/wait/received/settlement')
/** Claims the settled rebates, although it is a GET request. */
export const ReceiveSettlementApi = get<unknown>('/partner/received/settlement')

export const PartnerLevelApi = post<PartnerLevelInfo>('/partner/level/info')
