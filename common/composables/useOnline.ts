import { ref } from 'vue'

/** Whether the phone had a network when the page opened, for `OfflineState`. `retry` looks again, and loads if so. */
export function useOnline(load: () => unknown) {
  const isOnline = ref(navigator.onLine)

  function retry() {
    isOnline.value = navigator.onLine
    if (isOnline.value) load()
  }

  return { isOnline, retry }
}
