import { usePayment, type Amount } from '#common'
import type { TicketCode } from '../tickets/requests'
import { LuckyTaskReceiveAPI, ReceiveTicketAPI, type TaskClaim } from './requests'

/** 1 = tasks for tickets, 2 = for lucky value. */
export type TaskType = 1 | 2

/** What the board does with a claim's outcome. */
export interface TaskBoard {
  receive(tickets: TicketCode[]): void
  luckyReceive(amount: Amount | undefined): void
}

/** A claim of one task or, without its code, of many, on either board. */
export function useTaskClaim(type: TaskType, board: TaskBoard, taskCode = 'all') {
  const steps = { name: `task claim ${type} ${taskCode}`, take: (claim: TaskClaim) => claim, empty: null }
  return type === 1
    ? usePayment({
        ...steps,
        send: ReceiveTicketAPI,
        // A claim of all says so where it has brought nothing.
        done: (tickets = [], { order }) => (tickets.length || !order.taskCode) && board.receive(tickets),
      })
    : usePayment({ ...steps, send: LuckyTaskReceiveAPI, done: (amount) => board.luckyReceive(amount) })
}
