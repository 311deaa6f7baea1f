import type { Inviter } from '#shell/requests'
import { createRecentChangesBy } from '#common/server/recentChanges'
import type { BeginnerRewardCount, BeginnerTaskInfo } from './records'

/**
 * The user's new inviter, and the rewards that the user has just received. For some seconds, the server's answers may
 * not contain these changes yet, so the page adds them to the answers, even if it was closed and opened again.
 */
export const bindings = createRecentChangesBy<Inviter>('parentUserCode')
export const claimsOfAll = createRecentChangesBy<BeginnerRewardCount>('brixWaitReceiveAmount')
export const claimsOfOne = createRecentChangesBy<BeginnerTaskInfo>('status', ({ rewardId }) => rewardId)
