import { ref } from 'vue'
import { useWhileShown } from './useWhileShown'

/** Whether the document is scrolled, by more than a pixel. */
export function useScrolled() {
  const scrolled = ref(false)
  const read = () => {
    scrolled.value = window.scrollY > 1
  }
  let isReturn = false
  useWhileShown(() => {
    // Read the scroll position only if the page is shown again. A new page is at its top, and reading would force an early
    // layout.
    if (isReturn) read()
    isReturn = true
    window.addEventListener('scroll', read, { passive: true })
    return () => window.removeEventListener('scroll', read)
  })
  return scrolled
}
