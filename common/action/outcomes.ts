import { isYes } from '../host/isYes'
import { showFailure } from '../notices/failures'
import { RequestFailure } from '../server/failure'
import type { ApiEnvelope } from '../server/records'
import { resultOf, type ResultOf } from '../server/results'
import { pause } from '../timeout'

/** The outcome of a request that changes something. */
export type Outcome<Result> =
  | { is: 'booked'; result: Result }
  | { is: 'refused'; reply: ApiEnvelope }
  /**
   * Nobody knows whether the request was booked. `message` is the server's, if there is one. `late` is there if the host's
   * wallet has not answered in time, and resolves if the wallet answers after all.
   */
  | { is: 'unknown'; message?: string; late?: Promise<Outcome<Result>> }

/** The host's wallet has not answered in time. `answer` may still resolve. */
class Silence extends RequestFailure {
  constructor(readonly answer: Promise<unknown>) {
    super('The host’s wallet is silent')
  }
}

/** Waits for a request and resolves to its outcome, also if the request fails. Rejects only after errors in our own code. */
export async function outcomeOf<Answer>(
  request: Promise<Answer>,
  isPayment: boolean,
): Promise<Outcome<ResultOf<Answer>>> {
  try {
    return { is: 'booked', result: await resultOf(request) }
  } catch (error) {
    if (!(error instanceof RequestFailure)) throw error
    const { reply, status = 0 } = error
    // A server error may have happened after the payment was booked, so it doesn't count as a refusal.
    const isRefusal = reply && !(isPayment && status >= 500)
    if (isRefusal) return { is: 'refused', reply }
    showFailure(error)
    const late = error instanceof Silence ? outcomeOf(error.answer as Promise<Answer>, isPayment) : undefined
    return { is: 'unknown', message: reply?.message, late }
  }
}

/** How long to wait for the host's wallet while the page is visible. */
const WALLET_TIMEOUT_MS = 60_000

async function silence(answer: Promise<unknown>): Promise<never> {
  // While the page is hidden, the user is still busy with the host's own screen, so wait longer.
  do await pause(WALLET_TIMEOUT_MS)
  while (document.hidden)
  throw new Silence(answer)
}

/**
 * Waits for the host's wallet up to `WALLET_TIMEOUT_MS`; after that, the outcome of the payment is unknown. Use it in
 * the `send` of payments for which a "no" from the wallet doesn't mean that the payment was refused. Otherwise,
 * use `byWallet`.
 */
export const withWalletTimeout = <Answer>(answer: Promise<Answer>): Promise<Answer> =>
  Promise.race([answer, silence(answer)])

/**
 * For payments that the host's wallet makes or signs. If the wallet answers no, the payment counts as refused.
 *
 *     send: () => byWallet(host.ask('withdrawal', order))
 */
export const byWallet = (answer: Promise<unknown>): Promise<void> =>
  withWalletTimeout(
    answer.then((hasPaid) => {
      if (!isYes(hasPaid)) throw new RequestFailure('Refused by the host’s wallet', undefined, { code: -1 })
    }),
  )
