import { onMounted, onUnmounted } from 'vue'

/** Hears the web view's history-back event: the system's gesture or key, and the router's own steps back. */
export function useHistoryBack(onBack: () => void) {
  onMounted(() => addEventListener('popstate', onBack))
  // The step that leaves the page is still to be heard.
  onUnmounted(() => setTimeout(() => removeEventListener('popstate', onBack), 0))
}
