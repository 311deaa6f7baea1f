import { useWhileShown } from '../composables/useWhileShown'
import { notifyUser } from '../notices/askUser'
import { SESSION_EXPIRED } from '../server/failure'
import type { ResultOf } from '../server/results'
import { useShell } from '../shell'
import type { Outcome } from './outcomes'
import { noteChange } from './payments'
import { useAction, type ActionSteps } from './useAction'

export interface PaymentSteps<Args extends unknown[], Order, Answer> extends Omit<
  ActionSteps<Args, Order, Answer>,
  'unknown' | 'reload'
> {
  name: string
  /** The request, or the host's wallet by `byWallet`. */
  send: (order: NoInfer<Order>) => Promise<Answer>
  /** Empties the amount: the form must not stand ready for the same once more. `null` where none is entered. */
  empty: ((order: NoInfer<Order>) => void) | null
  /** The next payment may start from this one: `empty` runs only where no reply has come. */
  keepsEntries?: boolean
  /** It only brings something, and others may be quicker: where no host confirms, only a second tap doesn't count. */
  isClaim?: boolean
  /** Tells of a success that comes when the user has gone on, where more than "has gone through" is to be said. */
  tellLate?: (result: ResultOf<Answer>, order: NoInfer<Order>) => unknown
}

/** The names of the payments that pages on screen offer. */
const offered: string[] = []

/**
 * An action that takes or moves money. It ends in one of three ways. Booked: it closes its sheet and empties its amount.
 * Refused: all stays for another try. Unknown, without a reply or by a server that stumbled: a notice says that it may have
 * been booked, and the amount goes. Whatever follows payments (`followPayments`) loads again.
 */
export function usePayment<Args extends unknown[] = [], Order = undefined, Answer = undefined>({
  empty,
  keepsEntries,
  isClaim,
  tellLate,
  ...steps
}: PaymentSteps<Args, Order, Answer>) {
  const { texts } = useShell()
  const notify = (message: string, about?: { title: string; until?: Promise<unknown> }) =>
    notifyUser({ ...about, message, button: texts.value.understood })
  useWhileShown(() => {
    offered.push(steps.name)
    return () => void offered.splice(offered.indexOf(steps.name), 1)
  })

  type Result = ResultOf<Answer>

  function tellBooked(result: Result, order: Order) {
    if (tellLate) tellLate(result, order)
    else void notify(texts.value.earlierPaid)
  }

  /** By the time that the user has read it, the network may be back, or the host's wallet has answered after all. */
  function tellUnknown({ message, late }: Extract<Outcome<Result>, { is: 'unknown' }>, order: Order) {
    const title = message || texts.value.noReply
    void notify(texts.value.mayBePaid, { title, until: late }).then(() => noteChange())
    void late?.then((outcome) => {
      noteChange()
      if (outcome.is === 'booked') tellBooked(outcome.result, order)
      if (outcome.is === 'refused') void notify(outcome.reply.message || texts.value.refused)
    })
  }

  return useAction(steps, {
    isClaim,

    settle(outcome, order, isLast) {
      if (outcome.is === 'refused') {
        if (outcome.reply.code !== SESSION_EXPIRED) noteChange()
        return
      }
      const isKnown = outcome.is === 'booked'
      noteChange({ isKnown })
      if (isLast && !(isKnown && keepsEntries)) empty?.(order)
      if (outcome.is === 'unknown') tellUnknown(outcome, order)
    },

    missed(result, order, hasLeft) {
      // Back on a page built anew, the user would see no more of it than a button that is free again.
      if (tellLate || !hasLeft || offered.includes(steps.name)) tellBooked(result, order)
    },
  })
}
