import { computed, ref, toRef, watch } from 'vue'
import { useCountDown, useOnReturn } from '#common'
import { roundKey } from './format'
import type { Lucky3Round } from './replies'
import { useWebSocket } from './useWebSocket'

/** How often to ask for the next round if the live channel doesn't announce it. */
const NEXT_ROUND_POLL_MS = 30_000

/** 1 open for bets, 2 locked until the draw, 3 ended. */
export type Lucky3RoundState = 1 | 2 | 3

/**
 * The difference between the phone's clock and the monotonic clock. It changes when the phone's clock is set. It may
 * also change while the phone sleeps, since the monotonic clock can stop then.
 */
const clockOffset = () => Date.now() - performance.now()

/**
 * Counts down a round by the server's time, and loads the next round. If `reload` fails, it should show no toast, since
 * the user didn't start it. `onEnd` runs each time a running round ends, even if the server ends the round before the
 * countdown does.
 */
export function useLiveRound(
  round: () => Lucky3Round | undefined,
  { reload, onEnd }: { reload: () => unknown; onEnd: () => void },
) {
  /**
   * The round that was running when the phone's clock jumped. Its countdown is unreliable now, so the round counts as
   * running until the server has answered.
   */
  const uncertainRound = ref<string>()
  let knownOffset = clockOffset()
  // `useOnReturn` must be called before the countdowns are created. The countdowns also update when the user returns,
  // and `running` must be read before they do.
  useOnReturn(async () => {
    if (Math.abs(clockOffset() - knownOffset) < 1000) return
    knownOffset = clockOffset()
    uncertainRound.value = running.value
    await reload()
    uncertainRound.value = undefined
  })

  const countDownTime = useCountDown(() => ({ until: round()?.roundEndTime, now: round()?.currentTime }))
  const betDownTime = useCountDown(() => ({ until: round()?.betEndTime, now: round()?.currentTime }))
  /** A getter, not a `computed`, so that the state is correct on a hidden page, where the countdowns don't tick. */
  const state = toRef((): Lucky3RoundState => (betDownTime.value.seconds ? 1 : countDownTime.value.seconds ? 2 : 3))

  const currentKey = () => {
    const shown = round()
    return shown && roundKey(shown)
  }
  const running = computed(() =>
    countDownTime.value.seconds || uncertainRound.value === currentKey() ? currentKey() : undefined,
  )
  watch(running, (_now, before) => before && round() && onEnd())

  const channel: ReturnType<typeof useWebSocket> = useWebSocket({
    after: () => Boolean(round()),
    onNextRound: () => channel.requestLoad(),
    catchUp: {
      every: NEXT_ROUND_POLL_MS,
      isBehind: () => !running.value,
      async load() {
        const before = currentKey()
        await reload()
        return currentKey() !== before
      },
    },
  })

  return { countDownTime, betDownTime, state }
}
