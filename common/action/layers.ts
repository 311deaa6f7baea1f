import type { Ref } from 'vue'

/** An open sheet or dialog, as the actions that begin in it know it. */
export interface Layer {
  shown: Ref<boolean>
  /** A request of its action is with the server: the user can't close it now. */
  held: Ref<boolean>
}

/** The uppermost last. */
export const openLayers: Layer[] = []
