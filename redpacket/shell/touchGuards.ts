const prevent = (event: Event) => event.preventDefault()

const preventPinch = (event: TouchEvent) => {
  if (event.touches.length > 1) event.preventDefault()
}

/** Text fields keep their context menu and selection, so that the user can paste. */
const preventOutsideFields = (event: Event) => {
  if (!(event.target instanceof Element && event.target.closest('input, textarea'))) event.preventDefault()
}

/** Turns off the context menu, text selection and zoom, which the user would trigger by quick taps. */
export function guardTouches() {
  document.addEventListener('contextmenu', preventOutsideFields)
  document.addEventListener('selectstart', preventOutsideFields)
  document.addEventListener('touchstart', preventPinch, { passive: false })
  document.addEventListener('touchmove', preventPinch, { passive: false })
  document.addEventListener('gesturestart', prevent)
}
