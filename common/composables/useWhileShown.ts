import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'

/** Runs `start` each time the component comes on screen, and what it returns when it leaves, kept alive or not. */
export function useWhileShown(start: () => () => void) {
  let stop: (() => void) | undefined
  const shown = () => {
    stop ??= start()
  }
  const left = () => {
    stop?.()
    stop = undefined
  }
  onMounted(shown)
  onActivated(shown)
  onDeactivated(left)
  onBeforeUnmount(left)
}
