import { useWhileShown } from './useWhileShown'

/** Like `useWhileShown`, but also stops while the app is in the background or the phone sleeps. */
export function useWhileVisible(start: () => () => void) {
  useWhileShown(() => {
    let stop: (() => void) | undefined
    const pause = () => {
      stop?.()
      stop = undefined
    }
    const follow = () => (document.hidden ? pause() : (stop ??= start()))
    follow()
    document.addEventListener('visibilitychange', follow)
    return () => {
      document.removeEventListener('visibilitychange', follow)
      pause()
    }
  })
}
