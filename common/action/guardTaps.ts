/** Two taps on one spot within so many milliseconds are a double tap. */
const DOUBLE_TAP = 500

/** Where tapping again is meant. `data-repeat` marks steppers, keys and the like. */
const REPEATABLE = 'input, textarea, [role=checkbox], [role=switch], [role=tab], [data-repeat]'

/**
 * Covers the spot of a tap for a moment, so that the second tap of a double tap never acts on what the first one has
 * brought under the finger: a sheet, a dialog, the next step, the next page.
 */
export function guardTaps() {
  const cover = document.createElement('div')
  cover.className = 'tap-cover'
  for (const name of ['pointerdown', 'click']) cover.addEventListener(name, (event) => event.stopPropagation())
  let timer = 0

  function coverSpot({ target, detail, clientX, clientY }: MouseEvent) {
    // Without `detail` it came from a key or a screen reader.
    if (!detail || target === cover || (target as Element).closest(REPEATABLE)) return
    cover.style.cssText = `left:${clientX}px;top:${clientY}px`
    document.body.appendChild(cover)
    clearTimeout(timer)
    timer = window.setTimeout(() => cover.remove(), DOUBLE_TAP)
  }

  addEventListener('click', coverSpot, true)
  // iOS shows `:active` only to a page that listens for touches.
  document.addEventListener('touchstart', () => {}, { passive: true })
}
