import { onBeforeUnmount } from 'vue'
import { onLeaving } from '../navigation/leaving'
import { toast } from '../notices/toast'
import { useShell } from '../shell'
import { pause } from '../timeout'

/** How long the user can read the toast before the page closes. */
const READING_TIME_MS = 500

/**
 * Returns a function that closes a page whose work is done: it shows a toast and goes back, or calls `leave`.
 *
 *     const leavePage = useLeavePage()
 *     useAction({ …, done: () => leavePage(t('saved')) })
 *
 * The promise of `leavePage` never resolves, so the action stays busy, and the user can't send the form again while the page
 * closes.
 */
export function useLeavePage() {
  const { navigation } = useShell()
  let isOpen = true
  onBeforeUnmount(() => (isOpen = false))

  return async function leavePage(text: string, leave: () => unknown = navigation.goBack): Promise<never> {
    toast(text)
    // If the user goes back before the pause is over, don't go back a second time. `onBeforeUnmount` isn't enough for this,
    // since a closed web page stays mounted.
    const stopListening = onLeaving(() => (isOpen = false))
    await pause(READING_TIME_MS)
    stopListening()
    if (isOpen) leave()
    return new Promise(() => {})
  }
}
