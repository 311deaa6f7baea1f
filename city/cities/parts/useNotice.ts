import { ref } from 'vue'
import { t, type Key } from '#shell/i18n'

/** The words for a `LoadingNotice`, for as long as the server has a request. */
export function useNotice() {
  const notice = ref('')

  function saying<Answer>(text: Key, request: Promise<Answer>) {
    notice.value = t(text)
    return request.finally(() => (notice.value = ''))
  }

  return { notice, saying }
}
