import type { Amount } from '#common'
import { post, postBare } from '#shell/server'

/** Requests of invites and beginner tasks. */

export const getInviterDataViewApi = post<unknown, object>('/inviter/dataView')
export const getBeginnerRewardCountApi = post<unknown, object>('/beginner/reward/count')
export const getBeginnerRuleApi = post<unknown, object>('/beginner/rule')
export const getInviterInfoApi = post<unknown, object>('/inviter/query')
export const receiveAllBeginnerRewardApi = post<unknown, object>('/beginner/receive/all')
export const receiveBeginnerRewardApi = postBare('/beginner/receive/')
export const getBeginnerTaskListApi = post<unknown, object>('/beginner/task/list')
export const bindInviterApi = post<unknown, object>('/user/bind/inviter')
export const checkBeginnerStatusApi = post<unknown, object>('/beginner/check/status')
export const getBeginnerReceiveRecordApi = post<unknown, object>('/beginner/receive/record')
/** The Brix that the user can still earn from beginner tasks. */
export const getBeginnerRemainRewardApi = postBare<Amount>('/beginner/remain/reward')
