import { ref, watch } from 'vue'

/** So long a tap, or a grey bar, waits for an answer of the host that is on its way. */
const PATIENCE = 5000

/** Completes as soon as `isTold` holds, or when the host has been silent for too long. */
export function hostHasTold(isTold: () => boolean): Promise<void> {
  return new Promise((resolve) => {
    if (isTold()) return resolve()
    const timer = setTimeout(end, PATIENCE)
    const stop = watch(isTold, end)
    function end() {
      clearTimeout(timer)
      stop()
      resolve()
    }
  })
}

/** Whether an answer of the host may still come. */
export function useHostWait(isAsked: () => boolean) {
  const mayCome = ref(false)
  async function wait(now: boolean) {
    mayCome.value = now
    if (now) await hostHasTold(() => !isAsked())
    mayCome.value = false
  }
  watch(isAsked, wait, { immediate: true })
  return mayCome
}
