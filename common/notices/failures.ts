import { isEnvelope, RequestFailure } from '../server/failure'
import { currentToast, hideToast, toast, TOAST_MS } from './toast'

interface ToastOptions {
  duration?: number
  /** Whether the text only says that something went wrong, and not why. */
  isGeneral?: boolean
  /** Runs once the user can read the text, in the toast or in a failed state. */
  afterwards?: () => void
}

interface Notice extends ToastOptions {
  text: string
  /** Whether a failed state on the page already shows this text. */
  isOnPage?: boolean
}

/** The toasts that have not been shown yet, by the error or the refused reply that they explain. */
const pending = new Map<unknown, Notice>()
/** The latest toast that a failed state may replace. Those that answer a tap are not among them. */
let latestToast = ''

const causeOf = (failure: unknown) => (failure instanceof RequestFailure ? (failure.reply ?? failure) : failure)

const isOnPage = (text: string) =>
  Array.from(document.querySelectorAll('.failed-state')).some((state) => state.textContent?.includes(text))

/** The visible toast, if it tells what the user's latest tap has led to, and not only why a load has failed. */
const tapAnswer = () => (currentToast() === latestToast ? '' : currentToast())

function tellSoon(failure: unknown, text: string | undefined, options: ToastOptions = {}) {
  if (!text) return
  const { duration, isGeneral, afterwards } = options
  const cause = causeOf(failure)
  const notice: Notice = { ...options, text }
  const answerBefore = tapAnswer()
  pending.set(cause, notice)
  setTimeout(() => {
    if (pending.get(cause) !== notice) return
    pending.delete(cause)
    const answer = tapAnswer()
    // A new answer is the page's own words about this failure. The server's reason replaces them, and needs as much time.
    const isNeeded = isGeneral ? !currentToast() : !answer || answer !== answerBefore
    if (isNeeded && !notice.isOnPage && !isOnPage(text)) {
      toast(text, answer ? TOAST_MS : duration)
      latestToast = text
    }
    afterwards?.()
  })
}

/**
 * Shows a toast with the server's reason for a failed request. The toast waits until the code that awaits the request has
 * run, and is left out if the page then shows a failed state with this reason. If the page has shown a toast of its own about
 * the failure, the server's reason replaces it. So pages needn't handle the failure. The toast is also left out while the user
 * reads the answer to a tap, such as the success of the payment after which the page has loaded.
 */
export const tellReason = tellSoon

/**
 * Like `tellReason`, for a request without a reply. Since `text` is general, it replaces no other toast.
 */
export const tellNoReply = (failure: unknown, text: string | undefined) => tellSoon(failure, text, { isGeneral: true })

/** Cancels the toast about a failure that doesn't concern the user. */
export const silenceFailure = (failure: unknown) => void pending.delete(causeOf(failure))

/**
 * Shows the toast about a failure at once, to answer a tap: even if the page shows a failed state, and always long enough to
 * be read. Returns false if the failure has no toast, or only a general one although the server has refused the request:
 * "Network error" would then be wrong.
 */
export function showFailure(failure: unknown): boolean {
  const cause = causeOf(failure)
  const notice = pending.get(cause)
  silenceFailure(failure)
  latestToast = ''
  if (!notice || (notice.isGeneral && isEnvelope(cause))) return false
  toast(notice.text)
  notice.afterwards?.()
  return true
}

/**
 * For a failed state that has just appeared: returns why the latest request failed, or '' if that was longer ago. Toasts with
 * the same reason are hidden or left out.
 */
export function takeFailureText(): string {
  const notices = Array.from(pending.values())
  for (const notice of notices) notice.isOnPage = true
  const hidden = hideToast(latestToast) ? latestToast : ''
  return notices.pop()?.text ?? hidden
}
