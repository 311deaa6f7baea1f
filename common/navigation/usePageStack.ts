import { ref } from 'vue'

/** The fields and actions that store "main" of every page set has: pages to go back through, and the bar's place. */
export function usePageStack(barHeight: number) {
  /** One entry per in-app page; with one left, the next back closes the web page. Only the length counts. */
  const pageStack = ref([''])
  /** Pixels that the page header leaves free above itself. */
  const BarHeight = ref(barHeight)

  return {
    pageStack,
    BarHeight,
    addpageStack: () => void pageStack.value.push(''),
    removepageStack: () => void pageStack.value.pop(),
  }
}
