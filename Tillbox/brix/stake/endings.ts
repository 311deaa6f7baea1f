import { createAcceptedChanges } from '../acceptedChanges'
import type { PledgeOrder } from './records'

/** Orders that have been redeemed, re-invested or upgraded. */
export const endings = createAcceptedChanges<PledgeOrder>('pledgeStatus', ({ id }) => id)
