import type { Amount, PageQuery, PageResult } from '#common'
import { post, postBare } from '#shell/server'
import type {
  BeginnerReceiveRecord,
  BeginnerRewardCount,
  BeginnerTaskInfo,
  ReceivedReward,
} from '../brix/invite/records'

/** Requests of invites and beginner tasks. */

export const getInviterDataViewApi = post<{ inviteTotal?: number }>('/inviter/dataView')
export const getBeginnerRewardCountApi = post<BeginnerRewardCount>('/beginner/reward/count')
export const getBeginnerRuleApi = post('/beginner/rule')
export const receiveAllBeginnerRewardApi = post<ReceivedReward>('/beginner/receive/all')
export const receiveBeginnerRewardApi = postBare<ReceivedReward>('/beginner/receive/')
export const getBeginnerTaskListApi = post<BeginnerTaskInfo>('/beginner/task/list')
export const bindInviterApi = post<unknown, { inviterCode: string }>('/user/bind/inviter')
/** Whether beginner tasks apply to the user. */
export const checkBeginnerStatusApi = post<boolean>('/beginner/check/status')
export const getBeginnerReceiveRecordApi = post<PageResult<BeginnerReceiveRecord>, PageQuery>(
  '/beginner/receive/record',
)
/** The Brix that the user can still earn from beginner tasks. */
export const getBeginnerRemainRewardApi = postBare<Amount>('/beginner/remain/reward')
