import { ref } from 'vue'

/** For an action that asks the user first: `sending` holds only while the request that `noting` wraps is on its way. */
export function useSending() {
  const sending = ref(false)
  function noting<Answer>(call: Promise<Answer>) {
    sending.value = true
    return call.finally(() => (sending.value = false))
  }
  return { sending, noting }
}
