import { isYes } from '../host/isYes'
import { showFailure } from '../notices/failures'
import { RequestFailure } from '../server/failure'
import type { ApiEnvelope } from '../server/records'
import { resultOf, type ResultOf } from '../server/results'

/** What has come of a request that changes something. */
export type Outcome<Result> =
  | { is: 'booked'; result: Result }
  | { is: 'refused'; reply: ApiEnvelope }
  /** It may have been booked. `message` are the server's words, if it had any; `late` is what the host may yet say. */
  | { is: 'unknown'; message?: string; late?: Promise<Outcome<Result>> }

/** The host's wallet has been silent for long. Its answer may still come. */
class Silence extends RequestFailure {
  constructor(readonly answer: Promise<unknown>) {
    super('The host’s wallet is silent')
  }
}

export async function outcomeOf<Answer>(
  request: Promise<Answer>,
  isPayment: boolean,
): Promise<Outcome<ResultOf<Answer>>> {
  try {
    return { is: 'booked', result: await resultOf(request) }
  } catch (error) {
    if (!(error instanceof RequestFailure)) throw error
    const { reply, status = 0 } = error
    // A server that stumbles may have done so after it had booked.
    const isRefusal = reply && !(isPayment && status >= 500)
    if (isRefusal) return { is: 'refused', reply }
    showFailure(error)
    const late = error instanceof Silence ? outcomeOf(error.answer as Promise<Answer>, isPayment) : undefined
    return { is: 'unknown', message: reply?.message, late }
  }
}

/** Milliseconds in sight of the user after which the host's wallet counts as silent. */
const PATIENCE = 60_000

async function silence(answer: Promise<unknown>): Promise<never> {
  // A hidden page lies below the host's own screen, where the user still reads.
  do await new Promise((resolve) => setTimeout(resolve, PATIENCE))
  while (document.hidden)
  throw new Silence(answer)
}

/**
 * Waits for the host's wallet, but not for ever: after a long silence nobody knows, until it answers after all. For the
 * `send` of a payment in which its no is no refusal.
 */
export const patiently = <Answer>(answer: Promise<Answer>): Promise<Answer> => Promise.race([answer, silence(answer)])

/**
 * For a payment that the host's wallet makes or signs: `send: () => byWallet(host.ask('withdrawal', order))`. A no and an
 * error are refusals.
 */
export const byWallet = (answer: Promise<unknown>): Promise<void> =>
  patiently(
    answer.then((hasPaid) => {
      if (!isYes(hasPaid)) throw new RequestFailure('Refused by the host’s wallet', undefined, { code: -1 })
    }),
  )
