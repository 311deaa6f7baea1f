import { createRecentChangesBy } from '#common/server/recentChanges'
import type { PledgeOrder } from './records'

/** The orders that the user has just redeemed, re-invested or upgraded, applied to answers that may be outdated. */
export const endings = createRecentChangesBy<PledgeOrder>('pledgeStatus', ({ id }) => id)
