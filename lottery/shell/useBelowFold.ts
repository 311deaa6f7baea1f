import { ref } from 'vue'
import { inTime } from '#common/start/inTime'

/**
 * Whether the part of a long page that lies below the screen's edge is to be built: once what `top` loads has been
 * painted. Every page of this set opens at its top, also on the way back.
 */
export function useBelowFold(top: Promise<unknown>) {
  const isBuilt = ref(false)
  void inTime(top).then(() => requestAnimationFrame(() => setTimeout(() => (isBuilt.value = true))))
  return isBuilt
}
