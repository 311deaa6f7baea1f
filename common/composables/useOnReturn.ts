import { useWhileShown } from './useWhileShown'

/**
 * Calls `onReturn` when the user comes back from the background or from a screen of the host, if this page is the one shown.
 */
export function useOnReturn(onReturn: () => unknown) {
  const follow = () => document.hidden || onReturn()
  useWhileShown(() => {
    document.addEventListener('visibilitychange', follow)
    return () => document.removeEventListener('visibilitychange', follow)
  })
}
