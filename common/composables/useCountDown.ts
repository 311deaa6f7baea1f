import { computed, ref, watch, type ComputedRef } from 'vue'
import { clockText, readTime, type Moment } from '../format/time'
import { useWhileVisible } from './useWhileVisible'

/** An end with the server's time of the same reply (without it the phone's clock is trusted), or the seconds left. */
export type Deadline =
  { until: Moment | null | undefined; now?: Moment | null } | { seconds: number | string | null | undefined }

export interface TimeLeft {
  /** All that is left, rounded up: 0 only at the end, and without a deadline. */
  seconds: number
  /** Whole days. */
  days: number
  /** "26:05:09": the hours count on past 24. */
  clock: string
  /** "02:05:09": what is left beside the whole days. */
  clockOfDay: string
  /** "75:00": the minutes count on past 60. */
  minutes: string
  /** "04:59", and "01:15:00" from one hour up. */
  short: string
}

const DAY = 86_400

function describe(seconds: number): TimeLeft {
  const clock = clockText(seconds * 1000)
  const minutes = String(Math.floor(seconds / 60)).padStart(2, '0') + clock.slice(-3)
  return {
    seconds,
    days: Math.floor(seconds / DAY),
    clock,
    clockOfDay: clockText((seconds % DAY) * 1000),
    minutes,
    short: seconds < 3600 ? minutes : clock,
  }
}

function millisecondsTo(deadline: Deadline) {
  if ('seconds' in deadline) return Number(deadline.seconds) * 1000 || 0
  const end = readTime(deadline.until)?.valueOf() ?? 0
  return end - (readTime(deadline.now)?.valueOf() ?? Date.now())
}

/** The phone's clock can be set back, and the steady one stands still in sleep: the one that went further is right. */
function startStopwatch() {
  const [phone, steady] = [Date.now(), performance.now()]
  return () => Math.max(Date.now() - phone, performance.now() - steady)
}

/**
 * The time left until a deadline of the server, right also when the phone's clock is wrong or the phone has slept.
 *
 *     const left = useCountDown(() => ({ until: round.value?.roundEndTime, now: round.value?.currentTime }), reload)
 *     const start = useCountDown(() => ({ seconds: room.value?.startCountDown }))
 *     {{ left.short }}
 *
 * It counts from the moment at which anything that `deadline` reads changes. So call it where the reply arrives, not
 * in a part that is built later, and let it read only what a new reply replaces.
 * `onEnd` runs once when a running count reaches 0 (on a hidden page: when that shows again), and never for a deadline
 * that had passed when it came, so it may safely load again.
 */
export function useCountDown(deadline: () => Deadline | null | undefined, onEnd?: () => void): ComputedRef<TimeLeft> {
  const seconds = ref(0)
  let remaining = () => 0
  let visible = false
  let timer: ReturnType<typeof setTimeout> | undefined

  function show() {
    clearTimeout(timer)
    const left = Math.max(0, remaining())
    seconds.value = Math.ceil(left / 1000)
    if (visible && left > 0) timer = setTimeout(tick, Math.ceil(left % 1000) || 1000)
  }

  function tick() {
    const wasRunning = seconds.value > 0
    if (wasRunning) show()
    if (wasRunning && seconds.value === 0) onEnd?.()
  }

  watch(
    deadline,
    (given) => {
      const span = given ? millisecondsTo(given) : 0
      const elapsed = startStopwatch()
      remaining = () => span - elapsed()
      show()
    },
    { immediate: true, flush: 'sync' },
  )

  useWhileVisible(() => {
    visible = true
    tick()
    return () => {
      visible = false
      clearTimeout(timer)
    }
  })

  return computed(() => describe(seconds.value))
}
