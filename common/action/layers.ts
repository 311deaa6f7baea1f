import type { Ref } from 'vue'

/** An open sheet or dialog, as seen by the actions that are started in it. */
export interface Layer {
  shown: Ref<boolean>
  /** Whether the user can't close the layer, because a request that was started in it is in flight. */
  held: Ref<boolean>
}

/** The open sheets and dialogs, from bottom to top. */
export const openLayers: Layer[] = []

/** After this, the user can close a sheet even if the server has not answered the request that was started in it. */
const MAX_HOLD_MS = 10_000

/** Keeps the user from closing the sheet or dialog until `work` is done, but no longer than `MAX_HOLD_MS`. */
export async function keepOpenDuring<T>(layer: Layer | undefined, work: Promise<T>): Promise<T> {
  if (!layer) return work
  const release = () => (layer.held.value = false)
  const timer = setTimeout(release, MAX_HOLD_MS)
  layer.held.value = true
  return work.finally(() => (clearTimeout(timer), release()))
}
