import type { Ref } from 'vue'

/** An open sheet or dialog, as the actions that begin in it know it. */
export interface Layer {
  shown: Ref<boolean>
  /** A request of its action is with the server: the user can't close it now. */
  held: Ref<boolean>
}

/** The uppermost last. */
export const openLayers: Layer[] = []

/** In milliseconds. A server that never answers must not lock the user in. */
const LONGEST_HOLD = 10_000

export async function holding<T>(layer: Layer | undefined, work: Promise<T>): Promise<T> {
  if (!layer) return work
  const release = () => (layer.held.value = false)
  const timer = setTimeout(release, LONGEST_HOLD)
  layer.held.value = true
  return work.finally(() => (clearTimeout(timer), release()))
}
