import { ref } from 'vue'
import { RequestFailure } from '../server/createApiClient'

/**
 * What a tap sets off: busy until its outcome is known, free again in every outcome, and deaf to further taps in
 * between. Failed requests have been shown by the client and end the action.
 */
export function useAction<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  const busy = ref(false)

  async function run(...args: Args) {
    if (busy.value) return
    busy.value = true
    try {
      await action(...args)
    } catch (error) {
      // Some page sets fail a refused call with the reply itself.
      if (error instanceof Error && !(error instanceof RequestFailure)) throw error
    } finally {
      busy.value = false
    }
  }

  return { busy, run }
}
