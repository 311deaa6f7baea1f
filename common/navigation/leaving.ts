type Listener = (toTab: boolean) => void

const listeners = new Set<Listener>()

/**
 * Calls `listener` as soon as the user leaves the page, and returns a function that removes the listener. Use it where
 * `onBeforeUnmount` would run too late: the next page may still have to load, and a closed web page is never unmounted.
 *
 * `toTab` is true if the user only changes to another tab of the same page.
 */
export function onLeaving(listener: Listener) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Calls all listeners of `onLeaving`. */
export function announceLeaving(toTab = false) {
  for (const listener of [...listeners]) listener(toTab)
}
