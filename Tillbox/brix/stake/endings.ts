import { createRecentChangesBy } from '#common/server/recentChanges'
import type { PledgeOrder } from './records'

/**
 * The orders that the user has just redeemed, re-invested or upgraded. For some seconds, the server may still return
 * their old status, so the pages replace it with the new one.
 */
export const endings = createRecentChangesBy<PledgeOrder>('pledgeStatus', ({ id }) => id)
