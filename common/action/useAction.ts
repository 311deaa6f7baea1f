import { nextTick, onScopeDispose, ref, watch } from 'vue'
import { useWhileShown } from '../composables/useWhileShown'
import { onLeaving } from '../navigation/leaving'
import { toast } from '../notices/toast'
import { RequestFailure, SESSION_EXPIRED, told } from '../server/failure'
import type { ApiEnvelope } from '../server/records'
import { resultOf, type ResultOf } from '../server/results'
import { useShell } from '../shell'
import { openLayers, type Layer } from './layers'

export interface Attempt<Order = unknown> {
  /** What `take` found at the tap. */
  order: Order
  /** Awaits a call to server or host and gives its result; once the attempt is given up, nothing after it runs. */
  wait<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer>>
}

/** Only `true` lets the action go on. A guard that stops it tells the user why: `enough || toast(why)`. */
export type Guard<Order = unknown> = (attempt: Attempt<Order>) => boolean | void | Promise<boolean | void>

export interface ActionSteps<Args extends unknown[], Order, Answer> {
  /** What the user sees at the tap, and so what is sent. With nothing, nothing happens. */
  take?: (...args: Args) => Order | undefined | null | false
  /** Asked one after the other. */
  guards?: Guard<NoInfer<Order>>[]
  /** The one request. An action that only leads to a sheet has none. */
  send?: (order: NoInfer<Order>) => Promise<Answer>
  /** What has to follow even where the user has left meanwhile: the host's message to a chat, a store. */
  booked?: (result: ResultOf<Answer>, order: Order) => void
  /** What follows on the page. The action stays busy while it runs. */
  done?: (result: ResultOf<Answer>, attempt: Attempt<Order>) => unknown
  /** Answers `true` where the page has its own words for this refusal; else the server's message shows. */
  refused?: (reply: ApiEnvelope, order: Order) => boolean | void
  /** The request got no reply, so it may have been booked. Its sheet has closed, and `reload` runs. */
  unknown?: (order: Order) => void
  /** Loads what the action changes: when it is done, and when its outcome is unknown. */
  reload?: () => unknown
}

/** A server that never answers must not lock the user in. */
const LONGEST_HOLD = 10_000

const never = new Promise<never>(() => {})

async function holding<T>(layer: Layer | undefined, work: Promise<T>): Promise<T> {
  if (!layer) return work
  const release = () => (layer.held.value = false)
  const timer = setTimeout(release, LONGEST_HOLD)
  layer.held.value = true
  return work.finally(() => (clearTimeout(timer), release()))
}

/**
 * What a tap sets off: busy from the tap to the outcome, and deaf in between. An attempt belongs to its page, and to
 * the sheet or dialog in which it began: once either is left, it asks and sends nothing more.
 */
export function useAction<Args extends unknown[] = [], Order = undefined, Answer = undefined>(
  steps: ActionSteps<Args, Order, Answer>,
) {
  const { texts } = useShell()
  const busy = ref(false)
  let giveUp = () => {}
  let isGone = false
  useWhileShown(() => () => giveUp())
  onScopeDispose(() => (isGone = true))

  /** The client keeps quiet about some refusals; a tap is never left without an answer. */
  function explain({ reply }: RequestFailure, order: Order) {
    if (!reply || steps.refused?.(reply, order) || told.has(reply)) return
    toast(reply.message || (reply.code === SESSION_EXPIRED ? texts.value.expired : texts.value.refused))
  }

  async function attemptTo(order: Order) {
    let isOver = false
    const over = new Promise<false>((resolve) => (giveUp = () => ((isOver = true), resolve(false))))
    const unlessOver = () => (isOver ? never : undefined)
    const attempt: Attempt<Order> = { order, wait: (call) => resultOf(call).finally(unlessOver) }
    const reload = () => Promise.race([over, isGone || steps.reload?.()])

    async function passGuards() {
      for (const guard of steps.guards ?? []) if (isOver || (await guard(attempt)) !== true) return false
      return !isOver
    }

    // A sheet that the same tap closes has handed over to the page.
    await nextTick()
    const layer: Layer | undefined = openLayers[openLayers.length - 1]
    const ties = [onLeaving(giveUp), watch(() => layer?.shown.value, giveUp, { flush: 'sync' })]
    const mayGo = await Promise.race([over, passGuards()]).finally(() => ties.forEach((untie) => untie()))
    if (!mayGo || isOver) return

    let result = undefined as ResultOf<Answer>
    const stopListening = onLeaving(giveUp)
    try {
      if (steps.send) result = await holding(layer, resultOf(steps.send(order)))
    } catch (error) {
      if (!(error instanceof RequestFailure)) throw error
      if (error.reply) return isOver || explain(error, order)
      if (layer) layer.shown.value = false
      if (!isOver) steps.unknown?.(order)
      return reload()
    } finally {
      stopListening()
    }
    steps.booked?.(result, order)
    await Promise.all([Promise.race([over, isOver || steps.done?.(result, attempt)]), reload()])
  }

  async function run(...args: Args) {
    if (busy.value || isGone) return
    const order = steps.take?.(...args) as Order
    if (steps.take && (order === undefined || order === null || order === false)) return
    busy.value = true
    try {
      await attemptTo(order)
    } catch (error) {
      if (!(error instanceof RequestFailure)) throw error
      explain(error, order)
    } finally {
      busy.value = false
    }
  }

  return { busy, run }
}
