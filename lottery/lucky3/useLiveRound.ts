import { computed, onScopeDispose, watch } from 'vue'
import { useCountDown } from '#common'
import { roundKey } from './format'
import type { Lucky3Round } from './replies'
import { useWebSocket } from './useWebSocket'

/** So often after a round's end the next is asked for, where the channel doesn't announce it. */
const FALLBACK_TIME = 30_000

/** Running, locked, ended. */
export type Lucky3RoundState = 1 | 2 | 3

/**
 * Follows a round by the server's clock, and has the next one loaded.
 * `onEnd` runs once for each round that was seen running, also where the server ends it before its count-down does.
 */
export function useLiveRound(
  round: () => Lucky3Round | undefined,
  { reload, onEnd }: { reload: () => unknown; onEnd: () => void },
) {
  const countDownTime = useCountDown(() => ({ until: round()?.roundEndTime, now: round()?.currentTime }))
  const betDownTime = useCountDown(() => ({ until: round()?.betEndTime, now: round()?.currentTime }))
  const state = computed<Lucky3RoundState>(() => (betDownTime.value.seconds ? 1 : countDownTime.value.seconds ? 2 : 3))

  let fallback: ReturnType<typeof setInterval> | undefined
  let lastEnded: string | undefined
  onScopeDispose(() => clearInterval(fallback))

  const running = computed(() => {
    const shown = round()
    return shown && countDownTime.value.seconds ? roundKey(shown) : undefined
  })
  watch(running, (now, before) => {
    clearInterval(fallback)
    if (!round()) return
    if (!now) fallback = setInterval(reload, FALLBACK_TIME)
    if (!before || before === lastEnded) return
    lastEnded = before
    onEnd()
  })

  let hasListened = false
  useWebSocket({
    after: () => Boolean(round()),
    onNextRound: () => void reload(),
    // The announcement may have come while nobody listened.
    onConnect() {
      if (hasListened || (round() && !running.value)) void reload()
      hasListened = true
    },
  })

  return { countDownTime, betDownTime, state }
}
