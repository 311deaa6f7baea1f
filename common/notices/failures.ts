import { RequestFailure } from '../server/failure'
import { hideToast, toast, toastCount } from './toast'

interface Notice {
  text: string
  show: () => void
  /** Whether a failed state on the page already shows this text. */
  isOnPage?: boolean
}

/** The toasts that have not been shown yet, by the error or the refused reply that they explain. */
const pending = new Map<unknown, Notice>()
let latestToast = ''

const causeOf = (failure: unknown) => (failure instanceof RequestFailure ? (failure.reply ?? failure) : failure)

const isOnPage = (text: string) =>
  Array.from(document.querySelectorAll('.failed-state')).some((state) => state.textContent?.includes(text))

interface ToastOptions {
  duration?: number
  isStillNeeded?: () => boolean
  /** Runs once the user can read the text, in the toast or in a failed state. */
  afterwards?: () => void
}

function tellSoon(failure: unknown, text: string | undefined, options: ToastOptions = {}) {
  if (!text) return
  const { duration, isStillNeeded = () => true, afterwards } = options
  const cause = causeOf(failure)
  const notice: Notice = {
    text,
    show() {
      toast((latestToast = text), duration)
      afterwards?.()
    },
  }
  pending.set(cause, notice)
  setTimeout(() => {
    if (pending.get(cause) !== notice) return
    pending.delete(cause)
    if (!notice.isOnPage && !isOnPage(text) && isStillNeeded()) notice.show()
    else afterwards?.()
  })
}

/**
 * Shows a toast with the server's reason for a failed request. The toast waits until the code that awaits the request has
 * run, and is left out if the page then shows a failed state with this reason. If the page has shown a toast of its own, the
 * server's reason replaces it. So pages needn't handle the failure.
 */
export const tellReason = tellSoon

/**
 * Like `tellReason`, for a request without a reply. Since `text` is general, its toast is left out if the page shows one of
 * its own.
 */
export function tellNoReply(failure: unknown, text: string | undefined) {
  const countBefore = toastCount()
  tellSoon(failure, text, { isStillNeeded: () => toastCount() === countBefore })
}

/** Cancels the toast about a failure that doesn't concern the user. */
export const silenceFailure = (failure: unknown) => void pending.delete(causeOf(failure))

/**
 * Shows the toast about a failure at once, even if the page shows a failed state. Returns false if the failure has no toast.
 */
export function showFailure(failure: unknown): boolean {
  const notice = pending.get(causeOf(failure))
  silenceFailure(failure)
  notice?.show()
  return Boolean(notice)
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
