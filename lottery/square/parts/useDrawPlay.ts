import { onScopeDispose, ref } from 'vue'
import { resultOf } from '#common'

/**
 * Runs the animation of a draw, which lasts `playMs` milliseconds. The animation repeats until the result is there, and
 * then plays to its end. If the request fails, the animation stops at once. It is ended by a timer, not by an animation
 * event, so that the result also shows if animations are off.
 */
export function useDrawPlay(playMs: number) {
  const playing = ref(false)
  let startedAt = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return {
    playing,

    /** Starts the animation, waits for the answer to the request, and resolves to the result. */
    async during<Answer>(call: Promise<Answer>) {
      playing.value = true
      startedAt = performance.now()
      return resultOf(call).catch((failure: unknown) => {
        playing.value = false
        throw failure
      })
    },

    /** Ends the animation after its current repetition, or at once if there is no result to show. */
    async finish(hasResult: boolean) {
      if (hasResult && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
        const remaining = playMs - ((performance.now() - startedAt) % playMs)
        await new Promise((resolve) => (timer = setTimeout(resolve, remaining)))
      }
      playing.value = false
    },
  }
}
