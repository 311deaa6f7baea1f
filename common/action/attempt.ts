import { ref, watch } from 'vue'
import { hostQuestions } from '../host/calls'
import { onLeaving } from '../navigation/leaving'
import { resultOf, type ResultOf } from '../server/results'
import type { Layer } from './layers'
import { entriesOf } from './terms'

/** One tap, as guards and `done` know it. */
export interface Attempt<Order = unknown> {
  /** What `take` found at the tap, with the newest terms. */
  readonly order: Order
  /** Hands out the answer of server or host. Once the attempt has ended, nothing after it runs. */
  wait<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer>>
}

/** Only `true` lets the action go on. A guard that stops it tells the user why: `enough || toast(why)`. */
export type Guard<Order = unknown> = (attempt: Attempt<Order>) => boolean | void | Promise<boolean | void>

/** What stands in the fields of the page, without those of its sheets. */
const fieldsOfPage = () =>
  Array.from(document.querySelectorAll<HTMLInputElement>('#app input, #app textarea'), ({ value }) => value).join('\n')

/** What `wait` throws once the attempt has ended. */
export class AttemptEnded extends Error {}

/** So many milliseconds after a question to a silent host, a new tap may take the place of the attempt. */
const LONGEST_QUESTION = 8000

/**
 * The record of one tap. It is `asking` until its request leaves, `sent` until the outcome is there, `following` while
 * `done` runs. What the user does ends it only before and after its request.
 */
export function createAttempt<Order>(find: () => Order, onOtherEntries: () => void) {
  const seen = find()
  const entries = entriesOf(seen)
  const isHostSilent = ref(false)
  const ties: (() => void)[] = []
  let sheetWasClosed = false
  let entriesBelow = ''
  let stopWaiting = () => {}
  const ending = new Promise<never>((_, reject) => (stopWaiting = () => reject(new AttemptEnded())))
  ending.catch(() => {})
  /** Where nothing stands, or stood at the tap, a figure may be missing: those are no other entries. */
  const isOther = (found: string | undefined) => Boolean(found && entries) && found !== entries

  const attempt = {
    /** At the tap. */
    seen,
    order: seen,
    phase: 'asking' as 'asking' | 'sent' | 'following' | 'ended',
    hasLeft: false,
    sheet: undefined as Layer | undefined,
    isHostSilent,

    /** Ties it to its page, to the sheet in which it began, and to the user's entries. */
    belongTo(sheet: Layer | undefined) {
      attempt.sheet = sheet
      const isAsking = () => attempt.phase === 'asking'
      ties.push(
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
          () => entriesOf(find()),
          (found) => {
            if (!isAsking() || !isOther(found)) return
            attempt.end()
            onOtherEntries()
          },
          { immediate: true, flush: 'sync' },
        ),
      )
    },

    /** Whether the user has begun something newer: other entries, or its sheet opened anew for something else. */
    isOvertaken() {
      const found = entriesOf(find())
      if (isOther(found)) return true
      if (!sheetWasClosed) return false
      // The order of the closed sheet shows nothing of what has been entered on the page below.
      const isBelow = !attempt.hasLeft && fieldsOfPage() !== entriesBelow
      return isBelow || (found === undefined && Boolean(attempt.sheet?.shown.value))
    },

    async wait<Answer>(call: Promise<Answer>) {
      const timer = hostQuestions.has(call)
        ? setTimeout(() => (isHostSilent.value = true), LONGEST_QUESTION)
        : undefined
      try {
        return await Promise.race([ending, resultOf(call)])
      } finally {
        clearTimeout(timer)
        isHostSilent.value = false
      }
    },

    end() {
      attempt.phase = 'ended'
      for (const untie of ties.splice(0)) untie()
      stopWaiting()
    },
  }
  return attempt
}
