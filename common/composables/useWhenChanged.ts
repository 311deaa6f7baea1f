import { ref, watch } from 'vue'
import { useWhileShown } from './useWhileShown'

/** How pages tell a list that is kept behind them to load again: they `note` a change, and it follows the `edition`. */
export function createChanges() {
  const count = ref(0)
  return { edition: () => count.value, note: () => void count.value++ }
}

/** For what is kept out of sight: follows a change at once where it is shown, else when it is shown again. */
export function useWhenChanged(source: () => unknown, follow: () => unknown) {
  let seen = source()
  function catchUp(now: unknown) {
    if (now === seen) return
    seen = now
    follow()
  }
  useWhileShown(() => watch(source, catchUp, { immediate: true, flush: 'post' }))
}
