import { RequestFailure } from '../server/failure'
import { hideToast, toast, toastCount } from './toast'

interface Notice {
  text: string
  show: () => void
  /** A failed state on the page says it. */
  isOnPage?: boolean
}

/** What has still to be said, by the error or refused reply that it is about. */
const pending = new Map<unknown, Notice>()
let latestToast = ''

const causeOf = (failure: unknown) => (failure instanceof RequestFailure ? (failure.reply ?? failure) : failure)

const isOnPage = (text: string) =>
  Array.from(document.querySelectorAll('.failed-state')).some((state) => state.textContent?.includes(text))

interface Manner {
  duration?: number
  isStillNeeded?: () => boolean
  /** Runs when the toast is shown. */
  shown?: () => void
}

function tellSoon(failure: unknown, text: string | undefined, manner: Manner = {}) {
  if (!text) return
  const { duration, isStillNeeded = () => true, shown } = manner
  const cause = causeOf(failure)
  const notice: Notice = {
    text,
    show() {
      toast((latestToast = text), duration)
      shown?.()
    },
  }
  pending.set(cause, notice)
  setTimeout(() => {
    if (pending.get(cause) !== notice) return
    pending.delete(cause)
    if (!notice.isOnPage && !isOnPage(text) && isStillNeeded()) notice.show()
  })
}

/**
 * Shows a toast with the server's reason for a failure, once the code that awaits the request has run. That code does nothing
 * for it: the toast doesn't come if the page now shows a failed state, and it replaces more general words of the page.
 */
export const tellReason = tellSoon

/** The same for a request without a reply. Since `text` is general, a toast of the page's own takes its place. */
export function tellNoReply(failure: unknown, text: string | undefined) {
  const countBefore = toastCount()
  tellSoon(failure, text, { isStillNeeded: () => toastCount() === countBefore })
}

/** Cancels the toast about a failure that doesn't concern the user. */
export const silenceFailure = (failure: unknown) => void pending.delete(causeOf(failure))

/** Shows the toast about a failure at once, whatever else the page says. Returns false if there is none. */
export function showFailure(failure: unknown): boolean {
  const notice = pending.get(causeOf(failure))
  silenceFailure(failure)
  notice?.show()
  return Boolean(notice)
}

/** For a failed state: returns why the latest request failed, if that was just now. The toasts about it go. */
export function moveToPage(): string {
  const notices = Array.from(pending.values())
  for (const notice of notices) notice.isOnPage = true
  const hidden = hideToast(latestToast) ? latestToast : ''
  return notices.pop()?.text ?? hidden
}
