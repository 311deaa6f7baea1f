import { RequestFailure } from '../server/failure'
import { hideToast, toast } from './toast'

/** Toasts that wait for a moment, by the failure or refused reply that they are about. */
const waiting = new Map<unknown, () => void>()
let latestWords = ''

const causeOf = (failure: unknown) => (failure instanceof RequestFailure ? (failure.reply ?? failure) : failure)

const isOnPage = (words: string) =>
  Array.from(document.querySelectorAll('.failed-state')).some((state) => state.textContent?.includes(words))

/**
 * Shows a toast that says why a request failed. It waits until the code that made the request has run, and doesn't come if
 * that code has called `takeOver`, or if a failed state says the same.
 */
export function tellFailure(failure: unknown, words: string | undefined, duration?: number) {
  if (!words) return
  const cause = causeOf(failure)
  latestWords = words
  waiting.set(cause, () => toast(words, duration))
  setTimeout(() => {
    if (!isOnPage(words)) waiting.get(cause)?.()
    waiting.delete(cause)
  })
}

/** Cancels the toast about a failure. Returns a function that shows it, if there is one. */
export function takeOver(failure: unknown): (() => void) | undefined {
  const cause = causeOf(failure)
  const show = waiting.get(cause)
  if (waiting.delete(cause)) latestWords = ''
  return show
}

/** Why the latest request failed, if that was just now. A new failed state says it in place of the toast. */
export const latestFailure = () => (hideToast(latestWords) || waiting.size ? latestWords : '')
