import type { Inviter } from '#shell/requests'
import { createRecentChangesBy } from '#common/server/recentChanges'
import type { BeginnerRewardCount, BeginnerTaskInfo } from './records'

/** Changes that the user has made on the invite page. They are remembered when the page is left. */
export const bindings = createRecentChangesBy<Inviter>('parentUserCode')
export const claimsOfAll = createRecentChangesBy<BeginnerRewardCount>('brixWaitReceiveAmount')
export const claimsOfOne = createRecentChangesBy<BeginnerTaskInfo>('status', ({ rewardId }) => rewardId)
