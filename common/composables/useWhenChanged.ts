import { ref, watch } from 'vue'
import { useWhileShown } from './useWhileShown'

/**
 * Lets one page make another one reload, such as a kept-alive list behind a detail page.
 *
 *     const orderChanges = createChanges()                // in a module that both pages import
 *     orderChanges.note()                                 // detail page, after a change
 *     useWhenChanged(orderChanges.edition, list.renew)    // list page
 */
export function createChanges() {
  const count = ref(0)
  return { edition: () => count.value, note: () => void count.value++ }
}

/**
 * Calls `follow` when `source` changes. If the component is hidden at that moment, the call waits until the component is
 * shown again.
 */
export function useWhenChanged(source: () => unknown, follow: () => unknown) {
  let seen = source()
  function catchUp(now: unknown) {
    if (now === seen) return
    seen = now
    follow()
  }
  useWhileShown(() => watch(source, catchUp, { immediate: true, flush: 'post' }))
}
