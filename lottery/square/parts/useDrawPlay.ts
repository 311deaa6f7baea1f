import { onScopeDispose, ref } from 'vue'
import { resultOf } from '#common'

/**
 * The animation of a draw, `length` milliseconds a play. It repeats until the answer is there and then plays to its
 * end; a failure stops it at once. The clock ends it, not the browser's events, so the result comes without motion too.
 */
export function useDrawPlay(length: number) {
  const playing = ref(false)
  let began = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return {
    playing,

    /** Plays while `call` is on its way, and gives its result. */
    async during<Answer>(call: Promise<Answer>) {
      playing.value = true
      began = performance.now()
      return resultOf(call).catch((failure: unknown) => {
        playing.value = false
        throw failure
      })
    },

    /** Ends with the play that is running; at once where there is nothing to show. */
    async finish(hasResult: boolean) {
      if (hasResult && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
        const rest = length - ((performance.now() - began) % length)
        await new Promise((resolve) => (timer = setTimeout(resolve, rest)))
      }
      playing.value = false
    },
  }
}
