const listeners = new Set<() => void>()

/** Hears that the user leaves the page, at the tap: the next page may take long to come, and a closed web page never goes. */
export function onLeaving(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export function announceLeaving() {
  for (const listener of [...listeners]) listener()
}
