import { createRecentChangesBy } from '#common/server/recentChanges'
import type { PledgeOrder } from './records'

/** Orders that have been redeemed, re-invested or upgraded. */
export const endings = createRecentChangesBy<PledgeOrder>('pledgeStatus', ({ id }) => id)
