import { ref } from 'vue'

/** So far a finger moves before it is clear which way it goes. */
const UNDECIDED = 10
const FAR_ENOUGH = 50
/** A swipe from the screen's edge is the phone's own way back. */
const EDGE = 16

/** Whether something between the finger and the area has its own use for a sideways move. */
function isTaken(target: Element | null, area: EventTarget | null): boolean {
  if (!target || target === area) return false
  if (target.matches('input, textarea, [role=tablist], [role=tabpanel], [data-no-swipe]')) return true
  const scrolls = target.scrollWidth > target.clientWidth && /auto|scroll/.test(getComputedStyle(target).overflowX)
  return scrolls || isTaken(target.parentElement, area)
}

/** Tells sideways swipes from scrolling and pulling: the first few pixels decide, for the whole touch. */
export function useSwipe(onSwipe: (step: 1 | -1) => void) {
  /** How far the finger has gone to the right. */
  const distance = ref(0)
  let from: { x: number; y: number; isSideways?: boolean } | undefined

  function cancel() {
    from = undefined
    distance.value = 0
  }

  function start({ touches, target, currentTarget }: TouchEvent) {
    cancel()
    const { clientX: x, clientY: y } = touches[0]
    if (touches.length === 1 && x > EDGE && !isTaken(target as Element, currentTarget)) from = { x, y }
  }

  function move(event: TouchEvent) {
    if (!from) return
    const across = event.touches[0].clientX - from.x
    const down = event.touches[0].clientY - from.y
    if (!from.isSideways) {
      if (Math.hypot(across, down) < UNDECIDED) return
      if (Math.abs(across) < 1.5 * Math.abs(down)) return cancel()
      from.isSideways = true
    }
    // Neither the page nor a frame that can be pulled is to follow this finger.
    if (event.cancelable) event.preventDefault()
    event.stopPropagation()
    distance.value = across
  }

  function end() {
    if (Math.abs(distance.value) >= FAR_ENOUGH) onSwipe(distance.value < 0 ? 1 : -1)
    cancel()
  }

  return { distance, start, move, end, cancel }
}
