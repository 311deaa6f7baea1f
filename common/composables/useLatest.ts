import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Detects outdated answers. Call `begin` before each request; the function it returns tells whether that request is still
 * the latest one and the component still mounted.
 */
export function useLatest() {
  let latest = 0
  if (getCurrentScope()) onScopeDispose(() => latest++)
  return function begin() {
    const own = ++latest
    return () => own === latest
  }
}
