import { computed, ref, toRef, watch } from 'vue'
import { useCountDown, useOnReturn } from '#common'
import { roundKey } from './format'
import type { Lucky3Round } from './replies'
import { useWebSocket } from './useWebSocket'

/** So often between two rounds the next one is asked for, where the channel doesn't announce it. */
const FALLBACK_TIME = 30_000

/** Running, locked, ended. */
export type Lucky3RoundState = 1 | 2 | 3

/** Changes when the phone's clock is set, and when the phone has slept: the steady clock may stand still then. */
const clockGap = () => Date.now() - performance.now()

/**
 * Follows a round by the server's clock, and has the next one loaded. Nobody has asked for that, so `reload` loads quietly.
 * `onEnd` runs whenever a running round ends, also where the server ends it before its count-down does.
 */
export function useLiveRound(
  round: () => Lucky3Round | undefined,
  { reload, onEnd }: { reload: () => unknown; onEnd: () => void },
) {
  /** A running round that may have ended out of sight. Until the server has told, its end isn't. */
  const doubted = ref<string>()
  let gap = clockGap()
  // Stands before the count-downs, which look at the clocks at the same event.
  useOnReturn(async () => {
    if (Math.abs(clockGap() - gap) < 1000) return
    gap = clockGap()
    doubted.value = running.value
    await reload()
    doubted.value = undefined
  })

  const countDownTime = useCountDown(() => ({ until: round()?.roundEndTime, now: round()?.currentTime }))
  const betDownTime = useCountDown(() => ({ until: round()?.betEndTime, now: round()?.currentTime }))
  /** Worked out at each look, as the count-downs are. */
  const state = toRef((): Lucky3RoundState => (betDownTime.value.seconds ? 1 : countDownTime.value.seconds ? 2 : 3))

  const keyNow = () => {
    const shown = round()
    return shown && roundKey(shown)
  }
  const running = computed(() => (countDownTime.value.seconds || doubted.value === keyNow() ? keyNow() : undefined))
  watch(running, (_now, before) => before && round() && onEnd())

  const live: ReturnType<typeof useWebSocket> = useWebSocket({
    after: () => Boolean(round()),
    onNextRound: () => live.told(),
    catchUp: {
      every: FALLBACK_TIME,
      isBehind: () => !running.value,
      async load() {
        const before = keyNow()
        await reload()
        return keyNow() !== before
      },
    },
  })

  return { countDownTime, betDownTime, state }
}
