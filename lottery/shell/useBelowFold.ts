import { ref } from 'vue'
import { LAYOUT_TIMEOUT_MS, withTimeout } from '#common/timeout'

/**
 * Whether to build the lower part of a long page. True once `top`, the data for the upper part, has loaded (or takes
 * too long) and the upper part has been painted. The lower part can always wait, since pages open scrolled to the top,
 * even after going back.
 */
export function useBelowFold(top: Promise<unknown>) {
  const isBuilt = ref(false)
  void withTimeout(top, LAYOUT_TIMEOUT_MS).then(() =>
    requestAnimationFrame(() => setTimeout(() => (isBuilt.value = true))),
  )
  return isBuilt
}
