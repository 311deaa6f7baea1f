import type { Inviter } from '#shell/requests'
import { createAcceptedChanges } from '../acceptedChanges'
import type { BeginnerRewardCount, BeginnerTaskInfo } from './records'

/** Changes that the user has made on the invite page. They are remembered when the page is left. */
export const bindings = createAcceptedChanges<Inviter>('parentUserCode')
export const claimsOfAll = createAcceptedChanges<BeginnerRewardCount>('brixWaitReceiveAmount')
export const claimsOfOne = createAcceptedChanges<BeginnerTaskInfo>('status', ({ rewardId }) => rewardId)
