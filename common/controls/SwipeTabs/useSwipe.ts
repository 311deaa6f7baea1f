import { ref } from 'vue'

/** How far the finger has to move before its direction is clear. */
const DIRECTION_PX = 10
/** How far the finger has to move sideways to change the tab. */
const SWIPE_PX = 50
/** Touches that start this close to the screen's left edge are left to the system's back gesture. */
const EDGE_PX = 16

/** Whether the touched element, or one around it, handles sideways moves itself. */
function isTaken(target: Element | null, area: EventTarget | null): boolean {
  if (!target || target === area) return false
  if (target.matches('input, textarea, [role=tablist], [role=tabpanel], [data-no-swipe]')) return true
  const scrolls = target.scrollWidth > target.clientWidth && /auto|scroll/.test(getComputedStyle(target).overflowX)
  return scrolls || isTaken(target.parentElement, area)
}

/** Detects sideways swipes. The first few pixels decide whether a touch is a swipe or scrolls the page. */
export function useSwipe(onSwipe: (step: 1 | -1) => void) {
  /** How far the finger has moved to the right, in pixels. */
  const distance = ref(0)
  let from: { x: number; y: number; isSideways?: boolean } | undefined

  function cancel() {
    from = undefined
    distance.value = 0
  }

  function start({ touches, target, currentTarget }: TouchEvent) {
    cancel()
    const { clientX: x, clientY: y } = touches[0]
    if (touches.length === 1 && x > EDGE_PX && !isTaken(target as Element, currentTarget)) from = { x, y }
  }

  function move(event: TouchEvent) {
    if (!from) return
    const across = event.touches[0].clientX - from.x
    const down = event.touches[0].clientY - from.y
    if (!from.isSideways) {
      if (Math.hypot(across, down) < DIRECTION_PX) return
      if (Math.abs(across) < 1.5 * Math.abs(down)) return cancel()
      from.isSideways = true
    }
    // Neither the page nor a `RefreshFrame` should move during a swipe.
    if (event.cancelable) event.preventDefault()
    event.stopPropagation()
    distance.value = across
  }

  function end() {
    if (Math.abs(distance.value) >= SWIPE_PX) onSwipe(distance.value < 0 ? 1 : -1)
    cancel()
  }

  return { distance, start, move, end, cancel }
}
