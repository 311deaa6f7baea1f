import { resultOf, type Amount } from '#common'
import { readAfter } from '#shell/readAfter'
import { WaitSettlementApi } from '../requests'

/** The user's last claim of rebates since the page set was opened. */
let lastClaim: { amount?: Amount; at?: number } = {}

export const noteClaim = (amount: Amount | undefined) => void (lastClaim = { amount, at: Date.now() })

/**
 * Loads the amount of rebates that can be claimed. Loads again if the answer is outdated: it then still has the amount that
 * the user has just claimed.
 */
export const loadClaimable = () =>
  readAfter(
    lastClaim.at,
    () => resultOf(WaitSettlementApi()),
    (amount) => amount === lastClaim.amount,
  )
