import { computed, nextTick, onScopeDispose, ref, watch } from 'vue'
import { useWhileShown } from '../composables/useWhileShown'
import { hostQuestions } from '../host/calls'
import { onLeaving } from '../navigation/leaving'
import { notifyUser } from '../notices/askUser'
import { toast } from '../notices/toast'
import { RequestFailure, SESSION_EXPIRED, told } from '../server/failure'
import type { ApiEnvelope } from '../server/records'
import { resultOf, type ResultOf } from '../server/results'
import { useShell } from '../shell'
import { followUser } from './followUser'
import { figureGuards } from './funds'
import { openLayers, type Layer } from './layers'
import { outcomeOf, type Outcome } from './outcomes'
import { namesOut, noteChange } from './payments'

export interface Attempt<Order = unknown> {
  /** What `take` found at the tap. */
  order: Order
  /** Awaits a call to server or host and gives its result; once the attempt is given up, nothing after it runs. */
  wait<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer>>
}

/** Only `true` lets the action go on. A guard that stops it tells the user why: `enough || toast(why)`. */
export type Guard<Order = unknown> = (attempt: Attempt<Order>) => boolean | void | Promise<boolean | void>

interface Steps<Args extends unknown[], Order, Answer> {
  /** While its request is out, no action of this name begins, on whatever page. */
  name?: string
  /**
   * What stands on the screen, and so what is sent, with the price and the fee that the user sees. With nothing, nothing
   * happens. It only reads: should it find something else before the request leaves, the attempt is over. An argument may
   * name a row, but never hand over what can be changed meanwhile.
   */
  take?: (...args: Args) => Order | undefined | null | false
  /** Asked one after the other. */
  guards?: Guard<NoInfer<Order>>[]
  /** What has to follow even where the user has left meanwhile: the host's message to a chat, a store. */
  booked?: (result: ResultOf<Answer>, order: Order) => void
  /** What follows on the page. The action stays busy while it runs. */
  done?: (result: ResultOf<Answer>, attempt: Attempt<Order>) => unknown
  /** Answers `true` where the page has its own words for this refusal; else the server's message shows. */
  refused?: (reply: ApiEnvelope, order: Order) => boolean | void
}

export interface ActionSteps<Args extends unknown[], Order, Answer> extends Steps<Args, Order, Answer> {
  /** The one request. An action that only leads to a sheet has none. */
  send?: (order: NoInfer<Order>) => Promise<Answer>
  /** The request got no reply, so it may have been booked. Its sheet has closed, and `reload` runs. */
  unknown?: (order: Order) => void
  /** Loads what the action changes, whatever came of it: a refusal may say that something has changed. */
  reload?: () => unknown
}

interface Payment<Result, Order> {
  /** Empties the amount: the form must not stand ready for the same once more. `null` where none is entered. */
  empty: ((order: Order) => void) | null
  /** The next payment may start from this one: `empty` runs only where no reply has come. */
  keepsEntries?: boolean
  /** Tells of a success that comes when the user has gone on, where more than "has gone through" is to be said. */
  tellLate?: (result: Result, order: Order) => unknown
}

export interface PaymentSteps<Args extends unknown[], Order, Answer>
  extends Steps<Args, Order, Answer>, Payment<ResultOf<Answer>, NoInfer<Order>> {
  name: string
  /** The request, or the host's wallet by `byWallet`. */
  send: (order: NoInfer<Order>) => Promise<Answer>
}

/** A server that never answers must not lock the user in. */
const LONGEST_HOLD = 10_000

/** Nor must a host that never answers: so long after a question that comes before the request, a tap begins anew. */
const LONGEST_QUESTION = 8000

const never = new Promise<never>(() => {})

/** The names of the actions that pages on screen offer. */
const offered: string[] = []

async function holding<T>(layer: Layer | undefined, work: Promise<T>): Promise<T> {
  if (!layer) return work
  const release = () => (layer.held.value = false)
  const timer = setTimeout(release, LONGEST_HOLD)
  layer.held.value = true
  return work.finally(() => (clearTimeout(timer), release()))
}

/** A part of an attempt that can be given up: then nothing after it runs. */
function createStage() {
  let isOver = false
  let giveUp = () => {}
  const over = new Promise<false>((resolve) => (giveUp = () => ((isOver = true), resolve(false))))
  return { over, giveUp, isOver: () => isOver }
}
type Stage = ReturnType<typeof createStage>

/** Whether the user is still on the page of an action. Its tab may change: `onHidden` hears of both. */
function usePresence(name: string, onHidden: () => void) {
  let hasLeft = false
  let isGone = false
  useWhileShown(() => {
    hasLeft = false
    offered.push(name)
    return () => {
      offered.splice(offered.indexOf(name), 1)
      onHidden()
    }
  })
  onScopeDispose(() => (isGone = true))
  return {
    hasLeft: () => hasLeft,
    isGone: () => isGone,
    follow() {
      hasLeft = false
      return onLeaving((toTab) => (hasLeft ||= !toTab))
    },
  }
}

function useAttempts<Args extends unknown[], Order, Answer>(
  steps: ActionSteps<Args, Order, Answer>,
  payment?: Payment<ResultOf<Answer>, Order>,
) {
  type Result = ResultOf<Answer>
  const { name = '' } = steps
  const { texts } = useShell()
  const isTrying = ref(false)
  const busy = computed(() => isTrying.value || namesOut.has(name))
  let newest = 0
  /** What is asked before the request leaves, and what `done` asks. Both end with page and tab. */
  let asking: Stage | undefined
  let following: Stage | undefined
  let isSent = false
  const user = usePresence(name, () => {
    asking?.giveUp()
    // What has been sent outlives a change of tab.
    if (user.hasLeft() || !isSent) following?.giveUp()
  })

  const notify = (message: string, title?: string) => notifyUser({ title, message, button: texts.value.understood })
  const reload = () => user.isGone() || steps.reload?.()

  /** The client keeps quiet about some refusals; a tap is never left without an answer. */
  function explain(reply: ApiEnvelope, order: Order, isNewest = true) {
    if ((isNewest && steps.refused?.(reply, order)) || told.has(reply)) return
    toast(reply.message || (reply.code === SESSION_EXPIRED ? texts.value.expired : texts.value.refused))
  }

  const attemptIn = (stage: Stage, order: Order): Attempt<Order> => ({
    order,
    wait(call) {
      const setBusy = (now: boolean) => void (stage === asking && (isTrying.value = now))
      const timer = hostQuestions.has(call) ? setTimeout(setBusy, LONGEST_QUESTION, false) : undefined
      return resultOf(call).finally(() => {
        clearTimeout(timer)
        if (stage.isOver()) return never
        setBusy(true)
      })
    },
  })

  /** Asks the guards, as long as what was taken still stands there. */
  async function mayLeave(order: Order, find: () => unknown, layer: Layer | undefined) {
    const stage = (asking = createStage())
    function compare(found: string | undefined) {
      if (found === JSON.stringify(order)) return
      // Whoever has changed an entry knows; a price or a fee changes by itself.
      if (!window.event && !stage.isOver()) toast(texts.value.changed)
      stage.giveUp()
    }
    const ties = [
      onLeaving(stage.giveUp),
      watch(() => layer?.shown.value, stage.giveUp, { flush: 'sync' }),
      watch(() => JSON.stringify(find()), compare, { immediate: true, flush: 'sync' }),
    ]
    const attempt = attemptIn(stage, order)
    async function askAll() {
      const guards = steps.guards ?? []
      for (const guard of [...guards, ...guards.filter((one) => figureGuards.has(one))]) {
        if (stage.isOver() || (await guard(attempt)) !== true) return false
      }
      return !stage.isOver()
    }
    const mayGoOn = await Promise.race([stage.over, askAll()]).finally(() => ties.forEach((untie) => untie()))
    if (stage === asking) asking = undefined
    return mayGoOn
  }

  async function follow(result: Result, order: Order) {
    const stage = (following = createStage())
    await Promise.race([stage.over, Promise.all([steps.done?.(result, attemptIn(stage, order)), reload()])])
  }

  /** Nothing that the user has begun since is touched: then `isNewest` is false. */
  async function conclude(outcome: Outcome<Result>, order: Order, isNewest: boolean, layer: Layer | undefined) {
    const closeSheet = () => layer && (layer.shown.value = false)

    if (outcome.is === 'refused') {
      if (!user.hasLeft()) explain(outcome.reply, order, isNewest)
      if (outcome.reply.code === SESSION_EXPIRED) return
      if (payment) noteChange()
      return void reload()
    }

    if (outcome.is === 'unknown') {
      if (isNewest) {
        closeSheet()
        payment?.empty?.(order)
      }
      steps.unknown?.(order)
      if (payment) {
        noteChange({ isKnown: false })
        // By the time that the user has read it, the network may be back.
        void notify(texts.value.mayBePaid, outcome.message || texts.value.noReply).then(() => noteChange())
      }
      return void reload()
    }

    if (payment) {
      noteChange()
      if (isNewest) {
        closeSheet()
        if (!payment.keepsEntries) payment.empty?.(order)
      }
    }
    steps.booked?.(outcome.result, order)
    if (isNewest && !user.hasLeft()) return follow(outcome.result, order)
    // Back on a page built anew, the user would see no more of it than a button that is free again.
    if (payment?.tellLate) payment.tellLate(outcome.result, order)
    else if (payment && (!user.hasLeft() || offered.includes(name))) void notify(texts.value.earlierPaid)
    reload()
  }

  async function run(...args: Args) {
    if (busy.value || user.isGone()) return
    const find = () => steps.take?.(...args)
    const order = find() as Order
    if (steps.take && (order === undefined || order === null || order === false)) return
    // One that a silent host holds up gives way.
    asking?.giveUp()
    const own = ++newest
    const isNewest = () => own === newest
    const stopFollowing = user.follow()
    isTrying.value = true
    try {
      // A sheet that the same tap closes has handed over to the page.
      await nextTick()
      const layer: Layer | undefined = openLayers[openLayers.length - 1]
      if (!(await mayLeave(order, find, layer))) return
      if (!steps.send) return await follow(undefined as Result, order)
      // Another of this name may have left while this one was still asking.
      if (namesOut.has(name)) return

      // What an argument hands over says nothing about the sheet that stands there now.
      const isSame = () => !args.length && JSON.stringify(find()) === JSON.stringify(order)
      const entries = followUser(layer, isSame)
      isSent = true
      if (name) namesOut.add(name)
      const outcome = await holding(layer, outcomeOf(steps.send(order), Boolean(payment))).finally(() => {
        entries.stop()
        namesOut.delete(name)
      })
      await conclude(outcome, order, !entries.isAhead(), layer)
    } catch (error) {
      // A question of a guard or of `done`. Where it got no reply, the client has told the user.
      if (!(error instanceof RequestFailure)) throw error
      if (error.reply) explain(error.reply, order)
    } finally {
      stopFollowing()
      if (isNewest()) isTrying.value = isSent = false
    }
  }

  return { busy, run }
}

/**
 * What a tap sets off: busy from the tap to the outcome, and deaf in between. Until its request leaves, an attempt belongs
 * to its page, to the tab, sheet or dialog in which it began, and to the entries that it has taken: once one of them is
 * left or changed, it asks and sends nothing more. From then on it outlives them, but touches nothing that the user has
 * begun since.
 */
export const useAction = <Args extends unknown[] = [], Order = undefined, Answer = undefined>(
  steps: ActionSteps<Args, Order, Answer>,
) => useAttempts(steps)

/**
 * An action that takes or moves money. It ends in one of three ways. Booked: it closes its sheet and empties its amount.
 * Refused: all stays for another try. Unknown, without a reply or by a server that stumbled: a notice says that it may have
 * been booked, and the amount goes. Whatever follows payments (`followPayments`) loads again.
 */
export const usePayment = <Args extends unknown[] = [], Order = undefined, Answer = undefined>({
  empty,
  keepsEntries,
  tellLate,
  ...steps
}: PaymentSteps<Args, Order, Answer>) => useAttempts(steps, { empty, keepsEntries, tellLate })
