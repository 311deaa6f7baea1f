import type { Inviter } from '#shell/requests'
import { createRecentChangesBy } from '#common/server/recentChanges'
import type { BeginnerRewardCount, BeginnerTaskInfo } from './records'

/**
 * The user's new inviter and the rewards just received, applied to answers that may be outdated. Kept when the page closes.
 */
export const bindings = createRecentChangesBy<Inviter>('parentUserCode')
export const claimsOfAll = createRecentChangesBy<BeginnerRewardCount>('brixWaitReceiveAmount')
export const claimsOfOne = createRecentChangesBy<BeginnerTaskInfo>('status', ({ rewardId }) => rewardId)
