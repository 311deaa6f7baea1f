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

/**
 * Shows a toast that says why a request failed, once the code that awaits the request has run. That code does nothing for
 * it: the toast doesn't come if the page now shows a failed state or has shown a toast of its own.
 */
export function tellFailure(failure: unknown, text: string | undefined, duration?: number) {
  if (!text) return
  const cause = causeOf(failure)
  const countBefore = toastCount()
  const notice: Notice = { text, show: () => toast((latestToast = text), duration) }
  pending.set(cause, notice)
  setTimeout(() => {
    if (pending.get(cause) !== notice) return
    pending.delete(cause)
    if (toastCount() === countBefore && !notice.isOnPage && !isOnPage(text)) notice.show()
  })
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
