import { onScopeDispose, ref } from 'vue'
import { resultOf } from '#common'

/**
 * Runs the animation of a draw, which lasts `playMs` milliseconds. It repeats until the result is there, and then plays
 * to its end. If the request fails, it stops at once. A timer ends it, not an animation event, so that the result also
 * shows if animations are off.
 */
export function useDrawPlay(playMs: number) {
  const playing = ref(false)
  let startedAt = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return {
    playing,

    /** Plays until the request is answered, and resolves to the result. */
    async during<Answer>(call: Promise<Answer>) {
      playing.value = true
      startedAt = performance.now()
      return resultOf(call).catch((failure: unknown) => {
        playing.value = false
        throw failure
      })
    },

    /** Resolves at the end of the current repetition, or at once if there is no result to show. */
    async finish(hasResult: boolean) {
      if (hasResult && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
        const remaining = playMs - ((performance.now() - startedAt) % playMs)
        await new Promise((resolve) => (timer = setTimeout(resolve, remaining)))
      }
      playing.value = false
    },
  }
}
