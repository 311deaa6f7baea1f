import { ref } from 'vue'
import { hasNetwork, seemsOnline } from '../network'

/** Whether the phone had a network when the page opened, for `OfflineState`. `retry` looks again, and loads if so. */
export function useOnline(load: () => unknown) {
  const isOnline = ref(seemsOnline())

  /** Whether there is one all the same. */
  async function isFound() {
    if (isOnline.value || !(await hasNetwork()) || isOnline.value) return false
    return (isOnline.value = true)
  }

  async function retry() {
    isOnline.value = seemsOnline()
    if (isOnline.value || (await isFound())) load()
  }

  // A page from the cache has come without one.
  void hasNetwork().then(() => (isOnline.value = seemsOnline()))
  return { isOnline, retry }
}
