import { watch } from 'vue'
import { useWhileShown } from '#common'

/** For what is kept out of sight: follows a change at once where it is shown, else when it is shown again. */
export function useWhenChanged(source: () => unknown, follow: () => unknown) {
  let seen = source()
  function catchUp(now: unknown) {
    if (now === seen) return
    seen = now
    follow()
  }
  useWhileShown(() => watch(source, catchUp, { immediate: true, flush: 'post' }))
}
