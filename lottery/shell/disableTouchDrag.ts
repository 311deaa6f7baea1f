import type { ObjectDirective } from 'vue'

/** `v-disable-touch-drag`: a long press doesn't pick the picture or link up. */
export const vDisableTouchDrag: ObjectDirective<HTMLElement> = {
  mounted(element) {
    element.draggable = false
  },
}
