import { ref } from 'vue'
import { hasNetwork, seemsOnline } from '../network'

/**
 * For pages that show `OfflineState`: `isOnline` tells whether the phone had a network when the page opened. `retry` checks
 * again, and calls `load` if there is a network.
 */
export function useOnline(load: () => unknown) {
  const isOnline = ref(seemsOnline())

  /** Checks by a request whether there is a network although the web view reports none. */
  async function isFound() {
    if (isOnline.value || !(await hasNetwork()) || isOnline.value) return false
    return (isOnline.value = true)
  }

  async function retry() {
    isOnline.value = seemsOnline()
    if (isOnline.value || (await isFound())) load()
  }

  // `isOnline` starts as a guess, so check it by a request: the page may have been loaded from the cache, without a network.
  void hasNetwork().then(() => (isOnline.value = seemsOnline()))
  return { isOnline, retry }
}
