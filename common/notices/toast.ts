import { showToast } from 'vant/es/toast'
import 'vant/es/toast/style'

export const TOAST_TIME = 2000

/** Shows a short text; an absent or empty one shows nothing. */
export function toast(text: string | undefined, duration = TOAST_TIME) {
  if (text) showToast({ message: text, duration, position: 'top', wordBreak: 'break-word' })
}
