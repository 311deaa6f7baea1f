import { ref, watch } from 'vue'

/** How long a tap or a placeholder waits for an answer of the host. */
const HOST_TIMEOUT_MS = 5000

/** Resolves as soon as `isAnswered` returns true, or after the timeout. */
export function awaitHost(isAnswered: () => boolean): Promise<void> {
  return new Promise((resolve) => {
    if (isAnswered()) return resolve()
    const timer = setTimeout(end, HOST_TIMEOUT_MS)
    const stop = watch(isAnswered, end)
    function end() {
      clearTimeout(timer)
      stop()
      resolve()
    }
  })
}

/** True while `isPending` returns true, but never longer than the timeout: the host may not answer at all. */
export function useHostLoading(isPending: () => boolean) {
  const isLoading = ref(false)
  async function wait(pending: boolean) {
    isLoading.value = pending
    if (pending) await awaitHost(() => !isPending())
    isLoading.value = false
  }
  watch(isPending, wait, { immediate: true })
  return isLoading
}
