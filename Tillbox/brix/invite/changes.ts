import type { Inviter } from '#shell/requests'
import { createRecentChangesBy } from '#common/server/recentChanges'
import type { BeginnerRewardCount, BeginnerTaskInfo } from './records'

/** What the user has just done on the invite page, applied to answers that may be outdated. It outlives the page. */
export const bindings = createRecentChangesBy<Inviter>('parentUserCode')
export const claimsOfAll = createRecentChangesBy<BeginnerRewardCount>('brixWaitReceiveAmount')
export const claimsOfOne = createRecentChangesBy<BeginnerTaskInfo>('status', ({ rewardId }) => rewardId)
