type Listener = (toTab: boolean) => void

const listeners = new Set<Listener>()

/**
 * Hears that the user leaves the page, at the tap: the next page may take long to come, and a closed web page never goes.
 * `toTab` says that the next one is another tab of the same frame.
 */
export function onLeaving(listener: Listener) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export function announceLeaving(toTab = false) {
  for (const listener of [...listeners]) listener(toTab)
}
