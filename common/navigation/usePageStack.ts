import { ref } from 'vue'

/** The fields and actions for navigation and header that the store "main" of each page set has. */
export function usePageStack(barHeight: number) {
  /** One entry for each open page. If only one is left, going back closes the web page. Only the length matters. */
  const pageStack = ref([''])
  /** The space above the page header, for the phone's status bar, in pixels. */
  const BarHeight = ref(barHeight)

  return {
    pageStack,
    BarHeight,
    addpageStack: () => void pageStack.value.push(''),
    removepageStack: () => void pageStack.value.pop(),
  }
}
