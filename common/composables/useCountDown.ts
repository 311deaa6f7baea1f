import { ref, toRef, watch, type Ref } from 'vue'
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
 * A hidden page doesn't tick, but `left.value` is worked out at each look: a guard takes it from there, not from a
 * `computed`, which keeps the last second shown.
 */
export function useCountDown(deadline: () => Deadline | null | undefined, onEnd?: () => void): Readonly<Ref<TimeLeft>> {
  const shown = ref(0)
  let visible = false
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The milliseconds left at the last look, and what the clocks said. */
  let [left, phone, steady] = [0, 0, 0]

  /**
   * The phone's clock can be set at any time, so the steady one counts. But that may stand still while the phone
   * sleeps, which it does only out of sight: there, the clock that went further is right.
   */
  function remaining() {
    const passed = performance.now() - steady
    return Math.max(0, left - (visible ? passed : Math.max(passed, Date.now() - phone)))
  }

  function countFrom(milliseconds: number) {
    ;[left, phone, steady] = [milliseconds, Date.now(), performance.now()]
  }

  const seconds = () => Math.ceil(remaining() / 1000)

  function show() {
    clearTimeout(timer)
    shown.value = seconds()
    if (visible && shown.value) timer = setTimeout(tick, Math.ceil(remaining() % 1000) || 1000)
  }

  function tick() {
    const wasRunning = shown.value > 0
    if (wasRunning) show()
    if (wasRunning && !shown.value) onEnd?.()
  }

  watch(
    deadline,
    (given) => {
      countFrom(given ? millisecondsTo(given) : 0)
      show()
    },
    { immediate: true, flush: 'sync' },
  )

  useWhileVisible(() => {
    countFrom(remaining())
    visible = true
    tick()
    return () => {
      countFrom(remaining())
      visible = false
      clearTimeout(timer)
    }
  })

  return toRef(() => describe(Math.min(shown.value, seconds())))
}
