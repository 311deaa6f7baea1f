/*
 * Builds the request functions for invitations and beginner rewards, which callers run with a
 * body, as in `getInviterDataViewApi({})`. The first type argument describes the answer and the
 * second, where there is one, the body that the caller must pass. Lists that come in pages take a
 * `PageQuery` and answer with a `PageResult`.
 */
import type { PageQuery, PageResult } from '#common'
import { post, postBare } from '#shell/server'
import type {
  BeginnerReceiveRecord,
  BeginnerReward,
  BeginnerRewardCount,
  BeginnerTaskInfo,
  CodeOwner,
  InviteeRow,
  ReceivedReward,
} from './records'

export const getInviterDataViewApi = post<{ inviteTotal?: number }>('/inviter/dataView')
export const getBeginnerRewardCountApi = post<BeginnerRewardCount>('/beginner/reward/count')
export const getBeginnerRuleApi = post('/beginner/rule')
export const receiveAllBeginnerRewardApi = post<ReceivedReward>('/beginner/receive/all')
export const receiveBeginnerRewardApi = postBare<ReceivedReward>('/beginner/receive/')
export const getBeginnerTaskListApi = post<BeginnerTaskInfo>('/beginner/task/list')
export const bindInviterApi = post<unknown, { inviterCode: string }>('/user/bind/inviter')
/** Resolves to whether there are beginner tasks for the user. */
export const checkBeginnerStatusApi = post<boolean>('/beginner/check/status')
export const getBeginnerReceiveRecordApi = post<PageResult<BeginnerReceiveRecord>, PageQuery>(
  '/beginner/receive/record',
)
export const getInviterListApi = post<PageResult<InviteeRow>, PageQuery>('/inviter/page')
export const getBeginnerInviteListApi = post<PageResult<InviteeRow>, PageQuery>('/beginner/invite/list')
/**
 * `receiveStatus` is required, so a caller has to name the statuses along with the page.
 */
export const getBeginnerRewardPageApi = post<PageResult<BeginnerReward>, PageQuery & { receiveStatus: number[] }>(
  '/beginner/reward/page',
)
export const userQuery = postBare<CodeOwner>('/user/query/')
