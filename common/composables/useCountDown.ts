import { ref, toRef, watch, type Ref } from 'vue'
import { clockText, readTime, type Moment } from '../format/time'
import { useWhileVisible } from './useWhileVisible'

/**
 * Either the seconds left, or an end time. If the reply has the server's current time, pass it as `now` with the end
 * time. Otherwise the phone's clock is used, which may be wrong.
 */
export type Deadline =
  { until: Moment | null | undefined; now?: Moment | null } | { seconds: number | string | null | undefined }

export interface TimeLeft {
  /** All seconds left, rounded up: 0 only after the end or without a deadline. */
  seconds: number
  /** Whole days. */
  days: number
  /** "26:05:09": the hours may exceed 24. */
  clock: string
  /** "02:05:09": the rest after the whole days. */
  clockOfDay: string
  /** "75:00": the minutes may exceed 60. */
  minutes: string
  /** "04:59"; "01:15:00" from one hour on. */
  short: string
}

const DAY_SECONDS = 86_400

function describe(seconds: number): TimeLeft {
  const clock = clockText(seconds * 1000)
  const minutes = String(Math.floor(seconds / 60)).padStart(2, '0') + clock.slice(-3)
  return {
    seconds,
    days: Math.floor(seconds / DAY_SECONDS),
    clock,
    clockOfDay: clockText((seconds % DAY_SECONDS) * 1000),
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
 * The time left until a deadline of the server. The count stays right even if the phone's clock is wrong or the phone has
 * slept.
 *
 *     const left = useCountDown(() => ({ until: round.value?.roundEndTime, now: round.value?.currentTime }), reload)
 *     const start = useCountDown(() => ({ seconds: room.value?.startCountDown }))
 *     {{ left.short }}
 *
 * The count starts again whenever a value changes that `deadline` reads. So read only values that each reply replaces. And
 * call `useCountDown` in the component that makes the request: a child that is mounted later would start to count too late.
 *
 * `onEnd` runs once when a running count reaches 0; on a hidden page, it waits until the page is shown. It doesn't run for a
 * deadline that has already passed when it arrives, so it can reload without causing a loop.
 *
 * Guards should read `left.value` directly, which is always current. A `computed` keeps the last second that was shown, since
 * hidden pages don't tick.
 */
export function useCountDown(deadline: () => Deadline | null | undefined, onEnd?: () => void): Readonly<Ref<TimeLeft>> {
  const shown = ref(0)
  let visible = false
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The milliseconds left at the last measurement, and what `Date.now()` and `performance.now()` returned at that moment. */
  let [left, phone, steady] = [0, 0, 0]

  /**
   * Returns the milliseconds left. `performance.now()` measures them, since the user may change the phone's clock. But
   * `performance.now()` may stop while the phone sleeps. So for time spent hidden, this uses
   * whichever clock has advanced more.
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
