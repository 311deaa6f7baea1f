import type { PageQuery, PageResult } from '#common'
import { post, postBare } from '#shell/server'
import type { BeginnerReward, CodeOwner, InviteeRow } from './records'

export * from '../../assets/inviteapi'

export const getInviterListApi = post<PageResult<InviteeRow>, PageQuery>('/inviter/page')
export const getBeginnerInviteListApi = post<PageResult<InviteeRow>, PageQuery>('/beginner/invite/list')
export const getBeginnerRewardPageApi = post<PageResult<BeginnerReward>, PageQuery & { receiveStatus: number[] }>(
  '/beginner/reward/page',
)
export const userQuery = postBare<CodeOwner>('/user/query/')
