import { decimal, toast, usePayment, type Amount } from '#common'
import { t } from '#shell/i18n'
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
  const tellNothing = () => toast(t('沒有可領取的獎勵'))
  const steps = { name: `task claim ${type} ${taskCode}`, take: (claim: TaskClaim) => claim, empty: null }
  return type === 1
    ? usePayment({
        ...steps,
        send: ReceiveTicketAPI,
        done: (tickets = []) => (tickets.length ? board.receive(tickets) : tellNothing()),
      })
    : usePayment({
        ...steps,
        send: LuckyTaskReceiveAPI,
        done: (amount) => (decimal(amount).gt(0) ? board.luckyReceive(amount) : tellNothing()),
      })
}
