import {
  getCurrentInstance,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  onMounted,
  type ComponentInternalInstance,
} from 'vue'

const isInactive = (component: ComponentInternalInstance | null): boolean =>
  !!component && (component.isDeactivated || isInactive(component.parent))

/**
 * Runs `start` when the component is mounted or activated, and the function that it returns when the component is
 * deactivated or unmounted. Use it for listeners and timers of pages that may be kept alive.
 */
export function useWhileShown(start: () => () => void) {
  let stop: (() => void) | undefined
  const shown = () => {
    stop ??= start()
  }
  const left = () => {
    stop?.()
    stop = undefined
  }
  const component = getCurrentInstance()
  // The component may be mounted inside a deactivated page or pane. Then `start` runs when that page or pane is
  // activated.
  onMounted(() => isInactive(component) || shown())
  onActivated(shown)
  onDeactivated(left)
  onBeforeUnmount(left)
}
