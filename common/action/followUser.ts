import { watch } from 'vue'
import { openLayers, type Layer } from './layers'

/** Where an amount is entered or a package chosen, the control carries `data-entry`. */
const ENTRY = '[data-entry]'

/**
 * Watches whether the user begins something newer while a request is out. `layer` is the sheet in which it began, and
 * `isSame` tells whether a tap now would send the same once more.
 */
export function followUser(layer: Layer | undefined, isSame: () => boolean) {
  const known = [...openLayers]
  let hasClosed = false
  let hasEntered = false
  const stopWatching = watch(
    () => layer?.shown.value,
    () => (hasClosed = true),
    { flush: 'sync' },
  )
  function noteEntry({ type, target }: Event) {
    if (!(target instanceof Element)) return
    // A tap into a field, or beside a button, changes nothing yet.
    const control = type === 'click' ? target.closest('button') : target
    hasEntered ||= Boolean(control?.closest(ENTRY))
  }
  const events = ['input', 'click']
  for (const name of events) document.addEventListener(name, noteEntry, true)

  return {
    /** Other entries, another sheet, or the same one opened anew for something else. */
    isAhead: () =>
      hasEntered ||
      openLayers.some((one) => !known.includes(one)) ||
      (hasClosed && Boolean(layer?.shown.value) && !isSame()),
    stop() {
      stopWatching()
      for (const name of events) document.removeEventListener(name, noteEntry, true)
    },
  }
}
