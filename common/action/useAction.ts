import { computed, nextTick, onScopeDispose, shallowReactive } from 'vue'
import type { LoadedRecord } from '../composables/useRecord'
import { useWhileShown } from '../composables/useWhileShown'
import { waitForNetwork } from '../network'
import { showFailure, silenceFailure } from '../notices/failures'
import { toast } from '../notices/toast'
import { RequestFailure, SESSION_EXPIRED } from '../server/failure'
import { noteNewOrder } from '../server/recentChanges'
import type { ApiEnvelope, Id } from '../server/records'
import type { ResultOf } from '../server/results'
import { useShell } from '../shell'
import { AttemptEnded, createAttempt, type Attempt, type Guard } from './attempt'
import { isHastyTap, isSecondTap, pendingConsents, type Consent } from './haste'
import { keepOpenDuring, openLayers } from './layers'
import { outcomeOf, type Outcome } from './outcomes'
import { isNothing, judgeTerms, type Terms } from './terms'

export interface ActionSteps<Args extends unknown[], Order, Answer> {
  /** Only one request with this name can be in flight, across all pages. */
  name?: string
  /** For actions on list rows: returns the row's id. While the action runs for one row, the user can start it for others. */
  row?: (order: NoInfer<Order>) => Id
  /**
   * Reads the order from the page: what the user has entered or chosen and, in `terms`, what the server says about it. Called
   * several times, so it must have no side effects. If the entries change before the request is sent, the attempt is
   * cancelled; terms may change. Return nothing if there is nothing to do.
   */
  take?: (...args: Args) => Order | undefined | null | false
  /**
   * Data that must be loaded and recent, such as prices. It is checked before the guards, and again before `confirm`.
   */
  needs?: Pick<LoadedRecord<unknown>, 'ensure'>[]
  /** Checks that run one after the other. The first one that doesn't return true stops the action. */
  guards?: Guard<NoInfer<Order>>[]
  /** Asks the user to confirm in the host app. Runs after the guards. */
  confirm?: Guard<NoInfer<Order>>
  /** Sends the request. Leave it out for actions that only open a sheet. */
  send?: (order: NoInfer<Order>) => Promise<Answer>
  /** Runs after a success even if the user has left the page: messages to a chat, updates of a store. */
  booked?: (result: ResultOf<Answer>, order: Order) => void
  /** Runs after a success if the user is still on the page. The action stays busy until `done` has finished. */
  done?: (result: ResultOf<Answer>, attempt: Attempt<Order>) => unknown
  /** Runs if the server refuses. Return true if the page tells the user about it; otherwise the server's message is shown. */
  refused?: (reply: ApiEnvelope, order: Order) => boolean | void
  /** Runs if the request got no reply, so that nobody knows whether it took effect. */
  unknown?: (order: Order) => void
  /** Loads the affected data again, after refusals too: a refusal may mean that the data has changed. */
  reload?: () => unknown
}

/** How `usePayment` extends an action. */
export interface Settling<Order, Result> {
  /** The user only receives something, so a hasty first tap counts, too. */
  isClaim?: boolean
  /**
   * Runs after every outcome. If `isLast` is false, the user has already started something else, which must stay untouched.
   */
  settle: (outcome: Outcome<Result>, order: Order, isLast: boolean) => void
  /** Runs after a success if the user has moved on and would not notice it. */
  missed: (result: Result, order: Order, hasLeft: boolean) => void
}

/** Older prices are loaded again before the user pays. */
const MAX_PRICE_AGE_MS = 30_000

/** The requests in flight of all pages, by the keys that `keyOf` makes of an action's name and row. */
const requestsInFlight = shallowReactive(new Set<string>())

/**
 * Runs what a tap starts: checks, the confirmation, one request, and what follows. Use `usePayment` if money moves.
 *
 *     const { busy, run: join } = useAction({ take: () => ({ id: city.value }), send: joinCity, done: showJoined })
 *     <AppButton :loading="busy" @click="join()">…</AppButton>
 *
 * The steps run in this order: `take`, `needs`, `guards`, `needs` once more, `confirm`, `send`. After a success follow
 * `booked`, `done` and `reload`, after a refusal `refused` and `reload`, without a reply `unknown` and `reload`. Further
 * taps are ignored while the action is `busy`; for actions on list rows, ask `isBusyWith(id)`.
 *
 * Before the request is sent, the attempt is cancelled if the user leaves the page, closes the sheet or changes the entries.
 * After that it can't be cancelled, but it changes nothing that the user has started since.
 */
export function useAction<Args extends unknown[] = [], Order = undefined, Answer = undefined>(
  steps: ActionSteps<Args, Order, Answer>,
  payment?: Settling<Order, ResultOf<Answer>>,
) {
  type Result = ResultOf<Answer>
  type OwnAttempt = ReturnType<typeof createAttempt<Order>>
  const { name, needs = [], guards = [], confirm = () => true } = steps
  const { texts } = useShell()
  /** Whether the tap itself is the user's consent to the payment, since the host app asks for no confirmation. */
  const isTapConsent = payment !== undefined && !steps.confirm

  /** The running attempts of this action, by the id of the list row. */
  const attempts = shallowReactive(new Map<string, OwnAttempt>())
  const keyOf = (row: string) => (name ? `${name}\n${row}` : '')
  const isBusyWith = (row: string) =>
    attempts.get(row)?.isHostSilent.value === false || requestsInFlight.has(keyOf(row))
  const busy = computed(() => ['', ...attempts.keys()].some(isBusyWith))

  let isUnmounted = false
  onScopeDispose(() => (isUnmounted = true))
  useWhileShown(() => () => attempts.forEach((attempt) => attempt.phase === 'asking' && attempt.end()))

  /**
   * Shows why the server refused. Each tap gets this toast, even if a failed state on the page already shows the same
   * text.
   */
  function explain(reply: ApiEnvelope) {
    if (showFailure(reply)) return
    toast(reply.message || (reply.code === SESSION_EXPIRED ? texts.value.expired : texts.value.refused))
  }

  const loadNeeds = (attempt: OwnAttempt) => attempt.wait(Promise.all(needs.map((one) => one.ensure(MAX_PRICE_AGE_MS))))

  /** Checks that all data is loaded and the terms are no worse than at the tap, then puts the latest terms into the order. */
  async function termsHold(attempt: OwnAttempt, takeOrder: () => Order) {
    if ((await loadNeeds(attempt)).includes(false)) return toast(texts.value.failed)
    if (!steps.take) return true
    const found = takeOrder()
    if (isNothing(found)) return toast(isNothing(attempt.seen) ? texts.value.failed : texts.value.changed)
    const [seen, now] = [attempt.seen, found].map((order) => (order as { terms?: Terms } | undefined)?.terms)
    const verdict = isNothing(attempt.seen) ? 'new' : judgeTerms(seen, now)
    attempt.order = found
    return verdict === 'good' || toast(verdict === 'new' ? texts.value.onlyNow : texts.value.changed)
  }

  /** Checks that there is still an order after the host's confirmation: the user may have cleared a field. */
  async function hasOrder(attempt: OwnAttempt, takeOrder: () => Order) {
    const isThere = () => !steps.take || !isNothing(takeOrder())
    if (!isThere()) await loadNeeds(attempt)
    return isThere() || toast(texts.value.changed)
  }

  /** Runs all checks up to the request. Resolves to false if one of them stops the action. */
  async function passesChecks(attempt: OwnAttempt, takeOrder: () => Order, row: string, consent?: Consent) {
    const stillHold = () => termsHold(attempt, takeOrder)
    const isMeant = () => !consent || consent.isMeant || consent.refuse()
    // Check the network before and after the confirmation: the phone may go to sleep while the host's screen is open.
    const isConnected = async () =>
      !(payment || steps.confirm) || (await waitForNetwork()) || toast(texts.value.offline)
    const last = [isMeant, stillHold, isConnected, confirm, isConnected, () => hasOrder(attempt, takeOrder)]
    if (consent) pendingConsents.add(consent)
    try {
      for (const guard of [stillHold, ...guards, ...last]) {
        if ((await attempt.wait(Promise.resolve(guard(attempt)))) !== true) return false
      }
    } finally {
      if (consent) pendingConsents.delete(consent)
    }
    // Another request with this name may have been sent meanwhile.
    return !requestsInFlight.has(keyOf(row))
  }

  async function send(attempt: OwnAttempt, row: string): Promise<Outcome<Result>> {
    if (!steps.send) return { is: 'booked', result: undefined as Result }
    attempt.phase = 'sent'
    const request = outcomeOf(steps.send(attempt.order), Boolean(payment))
    if (name) requestsInFlight.add(keyOf(row))
    return keepOpenDuring(attempt.sheet, request).finally(() => requestsInFlight.delete(keyOf(row)))
  }

  async function conclude(attempt: OwnAttempt, outcome: Outcome<Result>) {
    const { order, sheet } = attempt
    const isLast = !attempt.isOvertaken()
    if (steps.send && outcome.is !== 'refused') noteNewOrder()
    if (outcome.is === 'refused' && !attempt.hasLeft) {
      const hasOwnWords = isLast && steps.refused?.(outcome.reply, order)
      if (hasOwnWords) silenceFailure(outcome.reply)
      else explain(outcome.reply)
    }
    if (sheet && isLast && (outcome.is === 'unknown' || (outcome.is === 'booked' && payment))) sheet.shown.value = false
    payment?.settle(outcome, order, isLast)
    if (outcome.is === 'unknown') steps.unknown?.(order)
    if (outcome.is === 'booked') {
      steps.booked?.(outcome.result, order)
      if (isLast && !attempt.hasLeft) {
        attempt.phase = 'following'
        return attempt.wait(Promise.all([steps.done?.(outcome.result, attempt), steps.reload?.()]))
      }
      payment?.missed(outcome.result, order, attempt.hasLeft)
    }
    const isSessionOver = outcome.is === 'refused' && outcome.reply.code === SESSION_EXPIRED
    if (!isUnmounted && !isSessionOver) steps.reload?.()
  }

  async function run(...args: Args) {
    if (isTapConsent && isSecondTap()) return
    const takeOrder = () => steps.take?.(...args) as Order
    const seen = takeOrder()
    if (isUnmounted || (steps.take && isNothing(seen) && !needs.length)) return
    const row = steps.row && !isNothing(seen) ? String(steps.row(seen)) : ''
    if (isBusyWith(row)) return
    // Cancels an earlier attempt that still waits for a silent host. The new attempt replaces it.
    attempts.get(row)?.end()
    const attempt = createAttempt(takeOrder, () => toast(texts.value.changed))
    const consent = isTapConsent
      ? { isMeant: payment.isClaim || !isHastyTap(), refuse: () => toast(texts.value.onlyNow) }
      : undefined
    attempts.set(row, attempt)
    try {
      // Wait first: if the same tap closes a sheet, the attempt belongs to the page and not to that sheet.
      await Promise.resolve().then(() => nextTick())
      attempt.belongTo(openLayers[openLayers.length - 1])
      if (await passesChecks(attempt, takeOrder, row, consent)) await conclude(attempt, await send(attempt, row))
    } catch (error) {
      if (error instanceof AttemptEnded) return
      // A `RequestFailure` comes from a request made by a guard or by `done`. Any other error is a bug.
      if (!(error instanceof RequestFailure)) throw error
      if (error.reply) explain(error.reply)
      else showFailure(error)
    } finally {
      attempt.end()
      if (attempts.get(row) === attempt) attempts.delete(row)
    }
  }

  return { busy, isBusyWith: (row: Id) => isBusyWith(String(row)), run }
}
