import { ref } from 'vue'
import { inTime } from '#common/start/inTime'

/**
 * Whether the part of a long page that lies below the screen's edge is to be built: once what `top` loads has been
 * painted. Whoever comes back to a place further down needs it at once.
 */
export function useBelowFold(top: Promise<unknown>) {
  const isBuilt = ref(history.state?.scroll?.top > 0)
  void inTime(top).then(() => requestAnimationFrame(() => setTimeout(() => (isBuilt.value = true))))
  return isBuilt
}
