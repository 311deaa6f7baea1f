import { onBeforeUnmount } from 'vue'
import { onLeaving } from '../navigation/leaving'
import { toast } from '../notices/toast'
import { useShell } from '../shell'
import { pause } from '../timeout'

/** The user reads what came of it first. */
const READING_TIME_MS = 500

/**
 * Ends a page whose work is done: says so and goes back, or where `leave` leads. It never completes, so that the action
 * which waits for it stays busy: what has been sent can't be sent again while the page is still to be seen.
 */
export function useLeavePage() {
  const { navigation } = useShell()
  let isHere = true
  onBeforeUnmount(() => (isHere = false))

  return async function leavePage(text: string, leave: () => unknown = navigation.goBack): Promise<never> {
    toast(text)
    // The page may outlast the user's own step back: a web page that is closed never unmounts.
    const stopListening = onLeaving(() => (isHere = false))
    await pause(READING_TIME_MS)
    stopListening()
    if (isHere) leave()
    return new Promise(() => {})
  }
}
