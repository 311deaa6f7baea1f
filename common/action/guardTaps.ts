/** What a tap has brought under the finger can be tapped once it has stood there for so many milliseconds. */
const SETTLING_TIME = 250

/** What can't be taken back and asks nothing more (`data-final`) must have stood there for longer. */
const FINAL_SETTLING_TIME = 500
/** Nor is a second tap so soon after the first one meant for it. */
const IMPATIENCE = 1000

/** On a slow phone it may take so long to come. */
const LONGEST_WAIT = 5000

/** Where tapping again is meant. `data-repeat` marks steppers, keys, the way back and the like. */
const REPEATABLE = 'input, textarea, [role=checkbox], [role=switch], [role=tab], [data-repeat]'

/**
 * Covers the spot of a tap, so that the second tap of an impatient finger never acts on what the first one has brought
 * there: a sheet, a dialog, the next step, the next page. It does so once more whenever something else comes to stand there.
 */
export function guardTaps() {
  const cover = document.createElement('div')
  cover.className = 'tap-cover'
  for (const name of ['pointerdown', 'click']) cover.addEventListener(name, (event) => event.stopPropagation())
  let frame = 0

  /** What a tap would reach, with its words: a button may take on another meaning. Figures in it may run. */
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
    // Without `detail` it came from a key or a screen reader.
    if (!detail || target === cover || (target as Element).closest(REPEATABLE)) return
    stop()
    cover.style.cssText = `left:${clientX}px;top:${clientY}px`
    document.body.appendChild(cover)
    let seen = controlAt(clientX, clientY)
    const tappedAt = performance.now()
    let freeAt = tappedAt + SETTLING_TIME

    function look() {
      const now = performance.now()
      const found = controlAt(clientX, clientY)
      if (found.control !== seen.control || found.words !== seen.words) {
        freeAt = found.control?.closest('[data-final]')
          ? Math.max(now + FINAL_SETTLING_TIME, tappedAt + IMPATIENCE)
          : now + SETTLING_TIME
      }
      seen = found
      const isCovered = now < freeAt && !found.control?.closest('[data-repeat]')
      if (isCovered && !cover.parentNode) document.body.appendChild(cover)
      if (!isCovered) cover.remove()
      if (now < Math.max(tappedAt + LONGEST_WAIT, freeAt)) frame = requestAnimationFrame(look)
    }
    frame = requestAnimationFrame(look)
  }

  addEventListener('click', coverSpot, true)
  // What a scroll brings under the finger is meant. iOS shows `:active` only to a page that listens for touches.
  document.addEventListener('touchmove', stop, { passive: true })
  document.addEventListener('touchstart', () => {}, { passive: true })
}
