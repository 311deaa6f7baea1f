import { computed, nextTick, onScopeDispose, shallowReactive } from 'vue'
import type { LoadedRecord } from '../composables/useRecord'
import { useWhileShown } from '../composables/useWhileShown'
import { networkBack } from '../network'
import { showFailure } from '../notices/failures'
import { toast } from '../notices/toast'
import { RequestFailure, SESSION_EXPIRED } from '../server/failure'
import type { ApiEnvelope, Id } from '../server/records'
import type { ResultOf } from '../server/results'
import { useShell } from '../shell'
import { AttemptEnded, createAttempt, type Attempt, type Guard } from './attempt'
import { isHastyTap, isSecondTap, lastWords, type LastWord } from './haste'
import { holding, openLayers } from './layers'
import { outcomeOf, type Outcome } from './outcomes'
import { isNothing, judgeTerms, type Terms } from './terms'

export interface ActionSteps<Args extends unknown[], Order, Answer> {
  /** While its request is out, no action of this name begins, on whatever page. */
  name?: string
  /** For an action on each row of a list: what tells the rows apart. They don't wait for each other. */
  row?: (order: NoInfer<Order>) => Id
  /**
   * The order as it stands on the screen: what the user has entered or chosen and, in `terms`, what the server says of it.
   * Terms may move; once other entries stand there before the request leaves, the attempt is over. It only reads. With
   * nothing, there is nothing to do.
   */
  take?: (...args: Args) => Order | undefined | null | false
  /** Prices, terms and limits that must be known: before the first guard, and still before the host is asked. */
  needs?: Pick<LoadedRecord<unknown>, 'ensure'>[]
  /** Asked one after the other. */
  guards?: Guard<NoInfer<Order>>[]
  /** The user's confirmation at the host, which comes last. After it, only the user stops the request. */
  confirm?: Guard<NoInfer<Order>>
  /** The one request. An action that only leads to a sheet has none. */
  send?: (order: NoInfer<Order>) => Promise<Answer>
  /** What has to follow even where the user has left meanwhile: the host's message to a chat, a store. */
  booked?: (result: ResultOf<Answer>, order: Order) => void
  /** What follows on the page. The action stays busy while it runs. */
  done?: (result: ResultOf<Answer>, attempt: Attempt<Order>) => unknown
  /** Answers `true` where the page has its own words for this refusal; else the server's message shows. */
  refused?: (reply: ApiEnvelope, order: Order) => boolean | void
  /** The request got no reply, so it may have been booked. */
  unknown?: (order: Order) => void
  /** Loads what the action changes, whatever came of it: a refusal may say that something has changed. */
  reload?: () => unknown
}

/** What a payment does beside the rest, as soon as its outcome is there. */
export interface Settling<Order, Result> {
  /** It costs nothing. */
  isClaim?: boolean
  /** `isLast`: the user has begun nothing newer, which nothing may touch. */
  settle: (outcome: Outcome<Result>, order: Order, isLast: boolean) => void
  /** It is booked, but the user has gone on, and sees nothing of what follows. */
  missed: (result: Result, order: Order, hasLeft: boolean) => void
}

/** In milliseconds: an older price counts as unknown. */
const OLDEST_PRICE = 30_000

/** The requests that are out, by name and row. */
const requestsOut = shallowReactive(new Set<string>())

/**
 * What a tap sets off: busy from the tap to the outcome, and deaf in between. Until its request leaves, an attempt belongs
 * to its page, to the sheet or dialog in which it began, and to the entries that it has taken. From then on it outlives
 * them, but touches nothing that the user has begun since.
 */
export function useAction<Args extends unknown[] = [], Order = undefined, Answer = undefined>(
  steps: ActionSteps<Args, Order, Answer>,
  payment?: Settling<Order, ResultOf<Answer>>,
) {
  type Result = ResultOf<Answer>
  type OwnAttempt = ReturnType<typeof createAttempt<Order>>
  const { name, needs = [], guards = [], confirm = () => true } = steps
  const { texts } = useShell()
  /** Of a payment that no host confirms, the user's last tap is the last word. */
  const isLastWord = payment !== undefined && !steps.confirm

  /** Of this page, by row. */
  const attempts = shallowReactive(new Map<string, OwnAttempt>())
  const outKey = (row: string) => (name ? `${name}\n${row}` : '')
  const isBusyWith = (row: string) => attempts.get(row)?.isHostSilent.value === false || requestsOut.has(outKey(row))
  const busy = computed(() => ['', ...attempts.keys()].some(isBusyWith))

  let isGone = false
  onScopeDispose(() => (isGone = true))
  useWhileShown(() => () => attempts.forEach((attempt) => attempt.phase === 'asking' && attempt.end()))

  /** A tap always gets an answer, even if the client has none or a failed state says the same. */
  function explain(reply: ApiEnvelope) {
    if (showFailure(reply)) return
    toast(reply.message || (reply.code === SESSION_EXPIRED ? texts.value.expired : texts.value.refused))
  }

  const haveNeeds = (attempt: OwnAttempt) => attempt.wait(Promise.all(needs.map((one) => one.ensure(OLDEST_PRICE))))

  /** The guard that what is needed is known, and no worse than it was at the tap. The order takes the terms of now. */
  async function termsHold(attempt: OwnAttempt, find: () => Order) {
    if ((await haveNeeds(attempt)).includes(false)) return toast(texts.value.failed)
    if (!steps.take) return true
    const found = find()
    if (isNothing(found)) return toast(isNothing(attempt.seen) ? texts.value.failed : texts.value.changed)
    const [seen, now] = [attempt.seen, found].map((order) => (order as { terms?: Terms } | undefined)?.terms)
    const verdict = isNothing(attempt.seen) ? 'new' : judgeTerms(seen, now)
    attempt.order = found
    return verdict === 'good' || toast(verdict === 'new' ? texts.value.onlyNow : texts.value.changed)
  }

  /**
   * The guard for after the host's yes. Other entries have ended the attempt by then, but an emptied field gives nothing,
   * as do new entries until their figures are there.
   */
  async function isStillThere(attempt: OwnAttempt, find: () => Order) {
    const isThere = () => !steps.take || !isNothing(find())
    if (!isThere()) await haveNeeds(attempt)
    return isThere() || toast(texts.value.changed)
  }

  async function mayLeave(attempt: OwnAttempt, find: () => Order, row: string, word?: LastWord) {
    const stillHold = () => termsHold(attempt, find)
    const isMeant = () => !word || word.isMeant || word.refuse()
    // Nobody confirms what can't leave. The host's screen, too, may have been left for another app, or in the dark.
    const isConnected = async () => !(payment || steps.confirm) || (await networkBack()) || toast(texts.value.offline)
    const last = [isMeant, stillHold, isConnected, confirm, isConnected, () => isStillThere(attempt, find)]
    if (word) lastWords.add(word)
    try {
      for (const guard of [stillHold, ...guards, ...last]) {
        if ((await attempt.wait(Promise.resolve(guard(attempt)))) !== true) return false
      }
    } finally {
      if (word) lastWords.delete(word)
    }
    // Another of this name may have left while this one was still asking.
    return !requestsOut.has(outKey(row))
  }

  async function send(attempt: OwnAttempt, row: string): Promise<Outcome<Result>> {
    if (!steps.send) return { is: 'booked', result: undefined as Result }
    attempt.phase = 'sent'
    const request = outcomeOf(steps.send(attempt.order), Boolean(payment))
    if (name) requestsOut.add(outKey(row))
    return holding(attempt.sheet, request).finally(() => requestsOut.delete(outKey(row)))
  }

  async function conclude(attempt: OwnAttempt, outcome: Outcome<Result>) {
    const { order, sheet } = attempt
    const isLast = !attempt.isOvertaken()
    if (outcome.is === 'refused' && !attempt.hasLeft && !(isLast && steps.refused?.(outcome.reply, order))) {
      explain(outcome.reply)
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
    if (!isGone && !isSessionOver) steps.reload?.()
  }

  async function run(...args: Args) {
    if (isLastWord && isSecondTap()) return
    const find = () => steps.take?.(...args) as Order
    const seen = find()
    if (isGone || (steps.take && isNothing(seen) && !needs.length)) return
    const row = steps.row && !isNothing(seen) ? String(steps.row(seen)) : ''
    if (isBusyWith(row)) return
    // One that a silent host holds up gives way.
    attempts.get(row)?.end()
    const attempt = createAttempt(find, () => toast(texts.value.changed))
    const word = isLastWord
      ? { isMeant: payment.isClaim || !isHastyTap(), refuse: () => toast(texts.value.onlyNow) }
      : undefined
    attempts.set(row, attempt)
    try {
      // A sheet that the same tap closes, before or after this, has handed over to the page.
      await Promise.resolve().then(() => nextTick())
      attempt.belongTo(openLayers[openLayers.length - 1])
      if (await mayLeave(attempt, find, row, word)) await conclude(attempt, await send(attempt, row))
    } catch (error) {
      if (error instanceof AttemptEnded) return
      // A question of a guard or of `done`.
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
