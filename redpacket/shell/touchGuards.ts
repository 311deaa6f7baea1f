const prevent = (event: Event) => event.preventDefault()

const preventPinch = (event: TouchEvent) => {
  if (event.touches.length > 1) event.preventDefault()
}

/** Text fields keep their menu and selection: people paste into them. */
const preventOutsideFields = (event: Event) => {
  if (!(event.target instanceof Element && event.target.closest('input, textarea'))) event.preventDefault()
}

/** No menu, selection or zoom while people tap quickly. */
export function guardTouches() {
  document.addEventListener('contextmenu', preventOutsideFields)
  document.addEventListener('selectstart', preventOutsideFields)
  document.addEventListener('touchstart', preventPinch, { passive: false })
  document.addEventListener('touchmove', preventPinch, { passive: false })
  document.addEventListener('gesturestart', prevent)
}
