import { ref } from 'vue'
import { hasNetwork, seemsOnline } from '../network'

/** Whether the phone had a network when the page opened, for `OfflineState`. `retry` looks again, and loads if so. */
export function useOnline(load: () => unknown) {
  const isOnline = ref(seemsOnline())

  function retry() {
    isOnline.value = seemsOnline()
    if (isOnline.value) load()
    else void lookCloser()
  }

  async function lookCloser() {
    if ((await hasNetwork()) && !isOnline.value) retry()
  }

  if (!isOnline.value) void lookCloser()
  return { isOnline, retry }
}
