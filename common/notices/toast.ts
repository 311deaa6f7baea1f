export const TOAST_TIME = 2000

let box: HTMLElement | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let notices = 0
let count = 0

/** Shows a short text in place of the one before; an absent or empty one shows nothing. */
export function toast(text: string | undefined, duration = TOAST_TIME) {
  if (!text || notices) return
  count++
  box ??= document.createElement('div')
  box.className = 'toast'
  box.setAttribute('role', 'alert')
  box.textContent = text
  if (!box.parentNode) document.body.appendChild(box)
  clearTimeout(timer)
  timer = setTimeout(() => box?.remove(), duration)
}

/** How many toasts have been shown so far. */
export const toastCount = () => count

/** Whether a text still stands there to be read. */
export const isToastShown = () => Boolean(box?.parentNode)

/** Takes a text away that has been answered in another way. Tells whether it stood there. */
export function hideToast(text: string): boolean {
  const stands = Boolean(text && box?.parentNode && box.textContent === text)
  if (stands) box?.remove()
  return stands
}

/** Beside a notice that the user has to read, no passing text says anything else. */
export async function muteToasts(notice: Promise<unknown>) {
  box?.remove()
  notices++
  await notice
  notices--
}
