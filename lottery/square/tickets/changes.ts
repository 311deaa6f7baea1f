import { createChanges } from '#common'

/** My lottery is kept alive. What other pages do to tickets, vouchers and wins is noted here for its next showing. */
export const { edition: ticketEdition, note: noteTicketChange } = createChanges()

/** Notes the change as the request leaves: the user may be gone when it ends, and its outcome unknown. */
export function changingTickets<Call>(call: Call) {
  noteTicketChange()
  return call
}
