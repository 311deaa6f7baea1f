import { useWhileShown } from './useWhileShown'

/** Calls `onReturn` when the user comes back to a shown page from the background or from a screen of the host. */
export function useOnReturn(onReturn: () => unknown) {
  const follow = () => document.hidden || onReturn()
  useWhileShown(() => {
    document.addEventListener('visibilitychange', follow)
    return () => document.removeEventListener('visibilitychange', follow)
  })
}
