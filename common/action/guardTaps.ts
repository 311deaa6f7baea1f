import { FINAL_PAUSE_MS, FINAL_SETTLING_MS, SETTLING_MS } from './tapTimes'

/** How long a slow phone may take to show what a tap opens. */
const MAX_RESPONSE_MS = 5000

/** Controls that are meant to be tapped repeatedly. `data-repeat` marks steppers, number keys, the back button and so on. */
const REPEATABLE = 'input, textarea, [role=checkbox], [role=switch], [role=tab], [data-repeat]'

/**
 * Keeps a double tap from hitting what its first half has opened: a sheet, a dialog, the next page. An invisible element
 * covers the tapped spot for a moment, and again whenever another control appears there.
 */
export function guardTaps() {
  const cover = document.createElement('div')
  cover.className = 'tap-cover'
  for (const name of ['pointerdown', 'click']) cover.addEventListener(name, (event) => event.stopPropagation())
  let frame = 0

  /**
   * Returns the control at a point and its text, since a new text can give a button a new meaning. Digits are left out, so
   * that a running countdown in the text doesn't count as a change.
   */
  function controlAt(x: number, y: number) {
    const hit = document.elementsFromPoint(x, y).find((element) => element !== cover)
    const control = hit?.closest('a, button, label, input, [role], [tabindex]')
    return { control, words: control?.textContent?.replace(/\d+/g, '') }
  }

  function stop() {
    cancelAnimationFrame(frame)
    cover.remove()
  }

  function coverSpot({ target, detail, clientX, clientY }: MouseEvent) {
    // Clicks from the keyboard or a screen reader have no `detail`. They need no cover.
    if (!detail || target === cover || (target as Element).closest(REPEATABLE)) return
    stop()
    cover.style.cssText = `left:${clientX}px;top:${clientY}px`
    document.body.appendChild(cover)
    let seen = controlAt(clientX, clientY)
    const tappedAt = performance.now()
    let freeAt = tappedAt + SETTLING_MS

    function look() {
      const now = performance.now()
      const found = controlAt(clientX, clientY)
      if (found.control !== seen.control || found.words !== seen.words) {
        freeAt = found.control?.closest('[data-final]')
          ? Math.max(now + FINAL_SETTLING_MS, tappedAt + FINAL_PAUSE_MS)
          : now + SETTLING_MS
      }
      seen = found
      const isCovered = now < freeAt && !found.control?.closest('[data-repeat]')
      if (isCovered && !cover.parentNode) document.body.appendChild(cover)
      if (!isCovered) cover.remove()
      if (now < Math.max(tappedAt + MAX_RESPONSE_MS, freeAt)) frame = requestAnimationFrame(look)
    }
    frame = requestAnimationFrame(look)
  }

  addEventListener('click', coverSpot, true)
  // Users who scroll have seen what is under the finger, so remove the cover.
  document.addEventListener('touchmove', stop, { passive: true })
  // iOS applies `:active` only if the page listens for touches.
  document.addEventListener('touchstart', () => {}, { passive: true })
}
