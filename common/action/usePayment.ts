import { useWhileShown } from '../composables/useWhileShown'
import { notifyUser } from '../notices/askUser'
import { SESSION_EXPIRED } from '../server/failure'
import type { ResultOf } from '../server/results'
import { useShell } from '../shell'
import type { Outcome } from './outcomes'
import { notePayment } from './payments'
import { useAction, type ActionSteps } from './useAction'

export interface PaymentSteps<Args extends unknown[], Order, Answer> extends Omit<
  ActionSteps<Args, Order, Answer>,
  'unknown' | 'reload'
> {
  name: string
  /** Sends the request, or asks the host's wallet through `byWallet`. */
  send: (order: NoInfer<Order>) => Promise<Answer>
  /** Clears the amount, so that the same payment can't be sent again by mistake. `null` if the form has no amount. */
  empty: ((order: NoInfer<Order>) => void) | null
  /** Keeps the amount after a success, for payments that are often repeated. */
  keepsEntries?: boolean
  /** The user only receives something, possibly in a race with others, so a quick first tap counts. */
  isClaim?: boolean
  /** Tells the user about a success after they have moved on. By default, a notice says that the payment has gone through. */
  tellLate?: (result: ResultOf<Answer>, order: NoInfer<Order>) => unknown
}

/** The names of the payments on visible pages. */
const visiblePayments: string[] = []

/**
 * An action that moves money.
 *
 *     const { busy, run: submit } = usePayment({
 *       name: 'withdrawal',
 *       take: () => ({ amount: amount.value, terms: { pays: total.value, gets: received.value } }),
 *       needs: [quote],
 *       guards: [coveredBy({ balance, reload, cost: ({ amount }) => amount, short })],
 *       confirm: confirmed,
 *       send: submitWithdraw,
 *       empty: () => (amount.value = ''),
 *       done: showSuccess,
 *     })
 *     followPayments(balance, quote)
 *
 * `useAction` explains the steps. A payment has one of three outcomes:
 * - booked: closes its sheet and clears the amount;
 * - refused: keeps everything for another try;
 * - unknown, after a lost reply or a server error: clears the amount and says that the payment may have gone through.
 *
 * In all cases, data passed to `followPayments` is loaded again.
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
    visiblePayments.push(steps.name)
    return () => void visiblePayments.splice(visiblePayments.indexOf(steps.name), 1)
  })

  type Result = ResultOf<Answer>

  function tellBooked(result: Result, order: Order) {
    if (tellLate) tellLate(result, order)
    else void notify(texts.value.earlierPaid)
  }

  /** Shows a notice that the payment may have gone through. It closes by itself if the host's wallet answers after all. */
  function tellUnknown({ message, late }: Extract<Outcome<Result>, { is: 'unknown' }>, order: Order) {
    const title = message || texts.value.noReply
    void notify(texts.value.mayBePaid, { title, until: late }).then(() => notePayment())
    void late?.then((outcome) => {
      notePayment()
      if (outcome.is === 'booked') tellBooked(outcome.result, order)
      if (outcome.is === 'refused') void notify(outcome.reply.message || texts.value.refused)
    })
  }

  return useAction(steps, {
    isClaim,

    settle(outcome, order, isLast) {
      if (outcome.is === 'refused') {
        if (outcome.reply.code !== SESSION_EXPIRED) notePayment()
        return
      }
      const isKnown = outcome.is === 'booked'
      notePayment({ isKnown })
      if (isLast && !(isKnown && keepsEntries)) empty?.(order)
      if (outcome.is === 'unknown') tellUnknown(outcome, order)
    },

    missed(result, order, hasLeft) {
      // Users who have left the page get a notice only if they have come back: the page is then a new one that doesn't know
      // about this payment. `tellLate` always runs.
      if (tellLate || !hasLeft || visiblePayments.includes(steps.name)) tellBooked(result, order)
    },
  })
}
