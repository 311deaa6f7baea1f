export const TOAST_MS = 2000

let box: HTMLElement | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let openNotices = 0
/** Whether the user has gone on since the toast appeared, for example to reload the page. */
let hasGoneOn = false
addEventListener('touchstart', () => (hasGoneOn = true), true)

/** Shows a short text for some seconds, in place of the current one. Does nothing without a text. */
export function toast(text: string | undefined, duration = TOAST_MS) {
  if (!text || openNotices) return
  box ??= document.createElement('div')
  box.className = 'toast'
  box.setAttribute('role', 'alert')
  box.textContent = text
  if (!box.parentNode) document.body.appendChild(box)
  hasGoneOn = false
  clearTimeout(timer)
  timer = setTimeout(() => box?.remove(), duration)
}

/** Whether a toast is visible. */
export const isToastShown = () => Boolean(box?.parentNode)
/** The text of the visible toast, or '' if there is none or the user has gone on since it appeared. */
export const currentToast = () => (!hasGoneOn && box?.parentNode && box.textContent) || ''

/** Hides the toast if it shows this text. Returns whether it did. */
export function hideToast(text: string): boolean {
  const isShown = Boolean(text && box?.parentNode && box.textContent === text)
  if (isShown) box?.remove()
  return isShown
}

/** Shows no toasts until the notice has been closed, so that they don't distract from it. */
export async function muteToasts(notice: Promise<unknown>) {
  box?.remove()
  openNotices++
  await notice
  openNotices--
}
