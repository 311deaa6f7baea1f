import { useWhileShown } from './useWhileShown'

/** Hears that the user is back from another screen of the host, such as its recharge screen. */
export function useOnReturn(onReturn: () => unknown) {
  const follow = () => document.hidden || onReturn()
  useWhileShown(() => {
    document.addEventListener('visibilitychange', follow)
    return () => document.removeEventListener('visibilitychange', follow)
  })
}
