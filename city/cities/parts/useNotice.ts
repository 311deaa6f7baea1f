import { ref } from 'vue'
import { t, type Key } from '#shell/i18n'

/** The text of a `LoadingNotice`. `withNotice` shows it while a request is in flight. */
export function useNotice() {
  const notice = ref('')

  function withNotice<Answer>(text: Key, request: Promise<Answer>) {
    notice.value = t(text)
    return request.finally(() => (notice.value = ''))
  }

  return { notice, withNotice }
}
