import { computed, nextTick, onScopeDispose, ref, watch } from 'vue'
import { useWhileShown } from '../composables/useWhileShown'
import { onLeaving } from '../navigation/leaving'
import { notifyUser } from '../notices/askUser'
import { toast } from '../notices/toast'
import { RequestFailure, SESSION_EXPIRED, told } from '../server/failure'
import type { ApiEnvelope } from '../server/records'
import { resultOf, type ResultOf } from '../server/results'
import { useShell } from '../shell'
import { followUser } from './followUser'
import { openLayers, type Layer } from './layers'
import { namesOut, notePaymentEnd } from './payments'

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
  /** What the user sees at the tap, and so what is sent. With nothing, nothing happens. */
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
  /** Loads what the action changes: when it is done, and when its outcome is unknown. */
  reload?: () => unknown
}

interface Payment<Order> {
  /** Empties the amount: the form must not stand ready for the same once more. `null` where none is entered. */
  empty: ((order: Order) => void) | null
  /** The next payment may start from this one: `empty` runs only where no reply has come. */
  keepsEntries?: boolean
}

export interface PaymentSteps<Args extends unknown[], Order, Answer>
  extends Steps<Args, Order, Answer>, Payment<NoInfer<Order>> {
  name: string
  send: (order: NoInfer<Order>) => Promise<Answer>
}

/** A server that never answers must not lock the user in. */
const LONGEST_HOLD = 10_000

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

function useAttempts<Args extends unknown[], Order, Answer>(
  steps: ActionSteps<Args, Order, Answer>,
  payment?: Payment<Order>,
) {
  const { name = '' } = steps
  const { texts } = useShell()
  const isTrying = ref(false)
  const busy = computed(() => isTrying.value || namesOut.has(name))
  let stage = createStage()
  let isSent = false
  let hasLeft = false
  let isGone = false
  useWhileShown(() => {
    hasLeft = false
    offered.push(name)
    return () => {
      offered.splice(offered.indexOf(name), 1)
      // What has been sent outlives a change of tab.
      if (hasLeft || !isSent) stage.giveUp()
    }
  })
  onScopeDispose(() => (isGone = true))

  /** The client keeps quiet about some refusals; a tap is never left without an answer. */
  function explain({ reply }: RequestFailure, order: Order, isNewest = true) {
    if (!reply || (isNewest && steps.refused?.(reply, order)) || told.has(reply)) return
    toast(reply.message || (reply.code === SESSION_EXPIRED ? texts.value.expired : texts.value.refused))
  }

  const notify = (message: string, title?: string) => notifyUser({ title, message, button: texts.value.understood })
  const reload = () => isGone || steps.reload?.()

  async function passGuards(attempt: Attempt<Order>, layer: Layer | undefined) {
    const { over, giveUp, isOver } = stage
    const ties = [onLeaving(giveUp), watch(() => layer?.shown.value, giveUp, { flush: 'sync' })]
    async function askAll() {
      for (const guard of steps.guards ?? []) if (isOver() || (await guard(attempt)) !== true) return false
      return !isOver()
    }
    return Promise.race([over, askAll()]).finally(() => ties.forEach((untie) => untie()))
  }

  async function attemptTo(order: Order, isSame: () => boolean) {
    // A later attempt has stages of its own: what this one still waits for must not come back to life by them.
    let own = (stage = createStage())
    const unlessOver = () => (own.isOver() ? never : undefined)
    const attempt: Attempt<Order> = { order, wait: (call) => resultOf(call).finally(unlessOver) }
    const finish = (result: ResultOf<Answer>) =>
      Promise.race([own.over, Promise.all([steps.done?.(result, attempt), reload()])])

    // A sheet that the same tap closes has handed over to the page.
    await nextTick()
    const layer: Layer | undefined = openLayers[openLayers.length - 1]
    if (!(await passGuards(attempt, layer))) return
    if (!steps.send) return finish(undefined as ResultOf<Answer>)

    isSent = true
    let isKnown = true
    let result = undefined as ResultOf<Answer>
    const user = followUser(layer, isSame)
    if (name) namesOut.add(name)
    try {
      result = await holding(layer, resultOf(steps.send(order)))
    } catch (error) {
      if (!(error instanceof RequestFailure)) throw error
      if (error.reply) return hasLeft || explain(error, order, !user.isAhead())
      isKnown = false
    } finally {
      user.stop()
      namesOut.delete(name)
    }

    const isNewest = !user.isAhead()
    if (payment) notePaymentEnd(isKnown)
    if (isNewest && (payment || !isKnown)) user.closeSheet()
    if (isNewest && !(isKnown && payment?.keepsEntries)) payment?.empty?.(order)
    if (!isKnown) {
      steps.unknown?.(order)
      // By the time that the user has read it, the network may be back.
      if (payment) void notify(texts.value.mayBePaid, texts.value.noReply).then(() => notePaymentEnd(true))
      return reload()
    }

    steps.booked?.(result, order)
    // Back on a page built anew, the user would see no more of it than a button that is free again.
    const isUntold = hasLeft ? offered.includes(name) : !isNewest
    if (payment && isUntold) void notify(texts.value.earlierPaid)
    if (!isNewest || hasLeft) return reload()
    own = stage = createStage()
    return finish(result)
  }

  async function run(...args: Args) {
    if (busy.value || isGone) return
    const order = steps.take?.(...args) as Order
    if (steps.take && (order === undefined || order === null || order === false)) return
    isTrying.value = true
    hasLeft = false
    const stopListening = onLeaving((toTab) => (hasLeft ||= !toTab))
    try {
      await attemptTo(order, () => JSON.stringify(steps.take?.(...args)) === JSON.stringify(order))
    } catch (error) {
      if (!(error instanceof RequestFailure)) throw error
      explain(error, order)
    } finally {
      stopListening()
      // A question that `done` has left open goes with page and tab.
      isSent = false
      isTrying.value = false
    }
  }

  return { busy, run }
}

/**
 * What a tap sets off: busy from the tap to the outcome, and deaf in between. Until its request leaves, an attempt belongs
 * to its page, and to the tab, sheet or dialog in which it began: once one of them is left, it asks and sends nothing
 * more. From then on it outlives them, but touches nothing that the user has begun since.
 */
export const useAction = <Args extends unknown[] = [], Order = undefined, Answer = undefined>(
  steps: ActionSteps<Args, Order, Answer>,
) => useAttempts(steps)

/**
 * An action that takes or moves money. It closes its sheet and empties its amount, and what follows payments loads again
 * (`followPayments`). Where no reply comes, a notice says that it may have been booked.
 */
export const usePayment = <Args extends unknown[] = [], Order = undefined, Answer = undefined>({
  empty,
  keepsEntries,
  ...steps
}: PaymentSteps<Args, Order, Answer>) => useAttempts(steps, { empty, keepsEntries })
