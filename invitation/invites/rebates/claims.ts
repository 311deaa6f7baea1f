import { resultOf, type Amount } from '#common'
import { readAfter } from '#shell/readAfter'
import { WaitSettlementApi } from '../requests'

/** The last claim since the page set was opened. */
let lastClaim: { amount?: Amount; at?: number } = {}

export const noteClaim = (amount: Amount | undefined) => void (lastClaim = { amount, at: Date.now() })

/** Loads the rebates that can be claimed. Retries if the answer is still the amount just claimed. */
export const loadClaimable = () =>
  readAfter(
    lastClaim.at,
    () => resultOf(WaitSettlementApi()),
    (amount) => amount === lastClaim.amount,
  )
