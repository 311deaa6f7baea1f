/** My lottery is kept alive. What other pages do to tickets, vouchers and wins is noted here for its next showing. */
export const ticketChanges = { pending: false }

export const noteTicketChange = () => void (ticketChanges.pending = true)
