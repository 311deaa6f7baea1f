import {
  getCurrentInstance,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  onMounted,
  type ComponentInternalInstance,
} from 'vue'

const isPutAway = (component: ComponentInternalInstance | null): boolean =>
  !!component && (component.isDeactivated || isPutAway(component.parent))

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
  const component = getCurrentInstance()
  // It may be built inside a page or a pane that is kept out of sight.
  onMounted(() => isPutAway(component) || shown())
  onActivated(shown)
  onDeactivated(left)
  onBeforeUnmount(left)
}
