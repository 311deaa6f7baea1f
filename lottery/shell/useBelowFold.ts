import { ref } from 'vue'
import { LAYOUT_TIMEOUT_MS, withTimeout } from '#common/timeout'

/**
 * Whether the part of a long page that lies below the screen's edge is to be built: once what `top` loads has been
 * painted. Every page of this set opens at its top, also on the way back.
 */
export function useBelowFold(top: Promise<unknown>) {
  const isBuilt = ref(false)
  void withTimeout(top, LAYOUT_TIMEOUT_MS).then(() =>
    requestAnimationFrame(() => setTimeout(() => (isBuilt.value = true))),
  )
  return isBuilt
}
