import { ref, watch } from 'vue'
import { hostQuestions } from '../host/calls'
import { onLeaving } from '../navigation/leaving'
import { resultOf, type ResultOf } from '../server/results'
import type { Layer } from './layers'
import { entriesOf } from './terms'

/** One run of an action, from the tap on, as its guards and `done` see it. */
export interface Attempt<Order = unknown> {
  /** The order that the action's `take` returned at the tap, with the latest terms. */
  readonly order: Order
  /**
   * Waits for an answer of the server or the host. If the attempt is cancelled meanwhile, the code after this call
   * never runs.
   */
  wait<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer>>
}

/**
 * A check before an action. Returns true to let the action continue. Any other result stops the action without a
 * message, so the check has to tell the user why: `enough || toast(why)`.
 */
export type Guard<Order = unknown> = (attempt: Attempt<Order>) => boolean | void | Promise<boolean | void>

/** The values of all inputs of the page, without those in sheets. */
const fieldsOfPage = () =>
  Array.from(document.querySelectorAll<HTMLInputElement>('#app input, #app textarea'), ({ value }) => value).join('\n')

/** Thrown by `wait` when the attempt has been cancelled. */
export class AttemptEnded extends Error {}

/** If the host hasn't answered after this, a new tap may replace the attempt. */
const HOST_TIMEOUT_MS = 8000

/**
 * Creates the state of one attempt. Its `phase` is `asking` until the request is sent, `sent` until the outcome is known,
 * `following` while `done` runs. The user can cancel the attempt before the request and after it, but not in between.
 */
export function createAttempt<Order>(takeOrder: () => Order, onEntriesChanged: () => void) {
  const seen = takeOrder()
  const entries = entriesOf(seen)
  const isHostSilent = ref(false)
  const stopWatching: (() => void)[] = []
  let sheetWasClosed = false
  let entriesBelow = ''
  let cancelWaits = () => {}
  const cancelled = new Promise<never>((_, reject) => (cancelWaits = () => reject(new AttemptEnded())))
  cancelled.catch(() => {})
  /**
   * Whether the entries have changed since the tap. Missing entries don't count as a change, since the order's data may still
   * be loading.
   */
  const haveChanged = (found: string | undefined) => Boolean(found && entries) && found !== entries

  const attempt = {
    /** The order at the tap. */
    seen,
    order: seen,
    phase: 'asking' as 'asking' | 'sent' | 'following' | 'ended',
    hasLeft: false,
    sheet: undefined as Layer | undefined,
    isHostSilent,

    /** Cancels the attempt when the user leaves the page, closes the sheet it was started in, or changes the entries. */
    belongTo(sheet: Layer | undefined) {
      attempt.sheet = sheet
      const isAsking = () => attempt.phase === 'asking'
      stopWatching.push(
        onLeaving((toTab) => {
          attempt.hasLeft ||= !toTab
          if (isAsking() || (attempt.hasLeft && attempt.phase === 'following')) attempt.end()
        }),
        watch(
          () => sheet?.shown.value,
          () => {
            if (!sheetWasClosed) entriesBelow = fieldsOfPage()
            sheetWasClosed = true
            if (isAsking()) attempt.end()
          },
          { flush: 'sync' },
        ),
        watch(
          () => entriesOf(takeOrder()),
          (found) => {
            if (!isAsking() || !haveChanged(found)) return
            attempt.end()
            onEntriesChanged()
          },
          { immediate: true, flush: 'sync' },
        ),
      )
    },

    /**
     * Whether the user has started something else since the tap: changed entries, or reopened the sheet for another order.
     */
    isOvertaken() {
      const found = entriesOf(takeOrder())
      if (haveChanged(found)) return true
      if (!sheetWasClosed) return false
      // Once the sheet is closed, its order doesn't show what the user enters on the page below. So compare the page's
      // fields.
      const isBelow = !attempt.hasLeft && fieldsOfPage() !== entriesBelow
      return isBelow || (found === undefined && Boolean(attempt.sheet?.shown.value))
    },

    async wait<Answer>(call: Promise<Answer>) {
      const timer = hostQuestions.has(call) ? setTimeout(() => (isHostSilent.value = true), HOST_TIMEOUT_MS) : undefined
      try {
        return await Promise.race([cancelled, resultOf(call)])
      } finally {
        clearTimeout(timer)
        isHostSilent.value = false
      }
    },

    end() {
      attempt.phase = 'ended'
      for (const stop of stopWatching.splice(0)) stop()
      cancelWaits()
    },
  }
  return attempt
}
