import { resultOf, type Amount } from '#common'
import { createRecentChanges } from '#common/server/recentChanges'
import { WaitSettlementApi } from '../requests'

const claims = createRecentChanges<Amount | undefined>()

/** Call after a claim, so that an outdated answer doesn't offer the same rewards again. */
export const noteClaim = (claimed: Amount | undefined) => claims.note((amount) => (amount === claimed ? 0 : amount))

/** Loads the amount of the rewards that are settled and not claimed yet. */
export const loadClaimable = async () => claims.applyTo(await resultOf(WaitSettlementApi()))
