import { isYes } from '../host/isYes'
import { RequestFailure } from '../server/failure'
import type { ApiEnvelope } from '../server/records'
import { resultOf, type ResultOf } from '../server/results'

/** What has come of a request that changes something. */
export type Outcome<Result> =
  | { is: 'booked'; result: Result }
  | { is: 'refused'; reply: ApiEnvelope }
  /** It may have been booked. `message` are the server's words, if it had any. */
  | { is: 'unknown'; message?: string }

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
    return isRefusal ? { is: 'refused', reply } : { is: 'unknown', message: reply?.message }
  }
}

/** Milliseconds in sight of the user after which the host's wallet counts as silent. */
const PATIENCE = 60_000

async function silence(): Promise<never> {
  // A hidden page lies below the host's own screen, where the user still reads.
  do await new Promise((resolve) => setTimeout(resolve, PATIENCE))
  while (document.hidden)
  throw new RequestFailure('The host’s wallet is silent')
}

/**
 * For a payment that the host's wallet makes or signs: `send: () => byWallet(host.ask('withdrawal', order))`. A no and an
 * error are refusals; after a long silence nobody knows.
 */
export async function byWallet(answer: Promise<unknown>): Promise<void> {
  if (!isYes(await Promise.race([answer, silence()]))) {
    throw new RequestFailure('Refused by the host’s wallet', undefined, { code: -1 })
  }
}
