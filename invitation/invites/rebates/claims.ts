import { resultOf, type Amount } from '#common'
import { readAfter } from '#shell/readAfter'
import { WaitSettlementApi } from '../requests'

/** The user's last claim since the page set was opened. */
let last: { amount?: Amount; at?: number } = {}

export const noteClaim = (amount: Amount | undefined) => void (last = { amount, at: Date.now() })

/** What is settled and not yet claimed. */
export const loadClaimable = () =>
  readAfter(
    last.at,
    () => resultOf(WaitSettlementApi()),
    (amount) => amount === last.amount,
  )
