import { useAction, type Amount } from '#common'
import { changingTickets } from '../tickets/changes'
import type { TicketCode } from '../tickets/requests'
import { LuckyTaskReceiveAPI, ReceiveTicketAPI, type TaskClaim } from './requests'

/** 1 = tasks for tickets, 2 = for lucky value. */
export type TaskType = 1 | 2

/** What the board does with a claim's outcome. */
export interface TaskBoard {
  receive(tickets: TicketCode[]): void
  luckyReceive(amount: Amount | undefined): void
  reload(type: TaskType): unknown
}

/** A claim of one task or of many, on either board. */
export function useTaskClaim(type: TaskType, board: TaskBoard) {
  const steps = { take: (claim: TaskClaim) => claim, reload: () => board.reload(type) }
  return type === 1
    ? useAction({
        ...steps,
        send: (claim) => changingTickets(ReceiveTicketAPI(claim)),
        // A claim of all says so where it has brought nothing.
        done: (tickets = [], { order }) => (tickets.length || !order.taskCode) && board.receive(tickets),
      })
    : useAction({ ...steps, send: LuckyTaskReceiveAPI, done: (amount) => board.luckyReceive(amount) })
}
