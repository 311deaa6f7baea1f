import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Tells old answers from new ones: `begin` starts a question, and what it returns says whether that question
 * is still the latest one and its page still there.
 */
export function useLatest() {
  let latest = 0
  if (getCurrentScope()) onScopeDispose(() => latest++)
  return function begin() {
    const own = ++latest
    return () => own === latest
  }
}
