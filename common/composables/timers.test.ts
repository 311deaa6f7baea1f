/*
 * Tests three composables that run on timers, each inside a small kept-alive page so that its
 * lifecycle hooks really run. Time is faked: a test moves it on with `wait`, which lets due timers
 * and promises settle, and `after` delays a reply on that same clock. Hiding the page and putting
 * the document in the background are separate switches; the count-down and the polling are tested
 * with both.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, KeepAlive, nextTick, ref } from 'vue'
import { useCountDown, type Deadline } from './useCountDown'
import { useLookUp } from './useLookUp'
import { useRepeatedRequest } from './useRepeatedRequest'

enableAutoUnmount(afterEach)
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const after = <T>(ms: number, value: T) => new Promise<T>((resolve) => setTimeout(resolve, ms, value))
const HOUR = 3_600_000

/** Runs a composable in a kept-alive page. `show` hides and shows the page, `leave` unmounts it. */
function inPage<T>(use: () => T) {
  let used!: T
  const shown = ref(true)
  const Page = {
    setup() {
      used = use()
      return () => null
    },
  }
  const app = mount(() => h(KeepAlive, () => (shown.value ? h(Page) : null)))
  // The first `nextTick` sets `shown`, the second waits for the render this causes, so the page's
  // hooks have run when the promise resolves.
  const show = (value: boolean) => nextTick(() => (shown.value = value)).then(() => nextTick())
  return { used, show, leave: () => app.unmount() }
}

function putInBackground(hidden: boolean) {
  // This property covers the browser's own getter and outlasts the test, so a test that sets it to
  // true must set it back to false. `configurable` lets it be defined again.
  Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

describe('count-down', () => {
  it.each([
    ["the phone's clock is set forward", false, HOUR, 60],
    ["the phone's clock is set back", false, -HOUR, 60],
    ['the phone has slept, which stops its steady clock', true, 40_000, 20],
    ["the phone's clock is set back in the background", true, -HOUR, 60],
  ])('shows the right time and ends once if %s', async (_case, isAway, jump, seconds) => {
    // The server's clock is an hour behind the phone's, so the count is right only if `until` is
    // compared with `now`.
    const now = Date.now() - HOUR
    const onEnd = vi.fn()
    const { used: left } = inPage(() => useCountDown(() => ({ until: now + 90_500, now }), onEnd))
    await wait(500)
    expect(left.value.short).toBe('01:30')
    putInBackground(isAway)
    // Moves `Date.now()` but not `performance.now()`. In the sleep case they advance by 70 s and
    // 30 s; the larger counts while hidden, so 90 - 70 = 20 s remain. Set back an hour,
    // `Date.now()` loses to the 30 s, and 60 s remain.
    vi.setSystemTime(Date.now() + jump)
    await wait(30_000)
    putInBackground(false)
    expect([left.value.seconds, onEnd.mock.calls.length]).toEqual([seconds, 0])
    await wait(seconds * 1000)
    expect([left.value.seconds, onEnd.mock.calls.length, vi.getTimerCount()]).toEqual([0, 1, 0])
  })

  it('returns the current time left on a hidden page, but calls onEnd only when the page is shown', async () => {
    const onEnd = vi.fn()
    const { used: left } = inPage(() => useCountDown(() => ({ seconds: 60 }), onEnd))
    putInBackground(true)
    await wait(50_000)
    // No tick has run since the page was hidden: reading `left` measures the time anew.
    expect(left.value.seconds).toBe(10)
    await wait(50_000)
    expect([left.value.seconds, onEnd.mock.calls.length]).toEqual([0, 0])
    putInBackground(false)
    expect(onEnd).toHaveBeenCalledOnce()
  })

  it('restarts at every reply, pauses on a hidden page, and ignores a deadline that has already passed', async () => {
    const deadline = ref<Deadline>({ seconds: 10 })
    // Acts like a reload whose reply has already expired. The count is then 0 from the start, so
    // `onEnd` must not run again.
    const onEnd = vi.fn(() => (deadline.value = { seconds: 0 }))
    const { used: left, show } = inPage(() => useCountDown(() => deadline.value, onEnd))
    await wait(4000)
    deadline.value = { seconds: 10 }
    vi.setSystemTime(Date.now() - HOUR)
    await wait(1000)
    expect(left.value.seconds).toBe(9)
    await show(false)
    await wait(20_000)
    expect(onEnd).not.toHaveBeenCalled()
    await show(true)
    await wait(5000)
    expect(onEnd).toHaveBeenCalledOnce()
  })

  // 93,909 s are one day (86,400 s) and 7,509 s, which is 02:05:09; `clock` adds the day's 24
  // hours.
  it.each([
    [{ seconds: 93_909 }, { days: 1, clock: '26:05:09', clockOfDay: '02:05:09' }],
    [{ seconds: '4500' }, { minutes: '75:00', short: '01:15:00' }],
    [{ seconds: null }, { seconds: 0, short: '00:00' }],
    [{ until: null }, { seconds: 0, clock: '00:00:00' }],
    [{ until: '2026-01-01 10:00:07', now: '2026-01-01 10:00:00' }, { short: '00:07' }],
  ])('formats %j', (deadline, texts) => {
    expect(inPage(() => useCountDown(() => deadline)).used.value).toMatchObject(texts)
  })
})

describe('repeated request', () => {
  it('waits for each reply, continues after a failure, and stops when `until` is true', async () => {
    const request = vi.fn<() => Promise<string>>()
    request.mockReturnValueOnce(after(8000, 'open')).mockRejectedValueOnce(new Error()).mockResolvedValue('drawn')
    const { used, show } = inPage(() => useRepeatedRequest(request, { every: 5000, until: (is) => is === 'drawn' }))
    // The 5 s start at the reply, which comes at 8 s, so the second request is due at 13 s.
    await wait(12_999)
    expect(request).toHaveBeenCalledOnce()
    await wait(1)
    expect([used.latest.value, used.failed.value]).toEqual(['open', true])
    // The third request, at 18 s, gets 'drawn' and ends the polling, so showing the page again
    // sends nothing.
    await wait(60_000)
    await show(false)
    await show(true)
    expect([used.latest.value, used.failed.value, request.mock.calls.length]).toEqual(['drawn', false, 3])
  })

  it('stops requesting while the phone has no network, and continues when it is back', async () => {
    const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
    const request = vi.fn(async () => 'open').mockRejectedValueOnce(new Error())
    const { used } = inPage(() => useRepeatedRequest(request, { every: 5000 }))
    // The timer keeps firing, but after a failure it first looks for a network and skips the
    // request if there is none.
    await wait(60_000)
    expect(request).toHaveBeenCalledOnce()
    isOnline.mockRestore()
    vi.unstubAllGlobals()
    await wait(5000)
    expect(used.latest.value).toBe('open')
  })

  it('pauses while its page is hidden or in the background, and stops when it is unmounted', async () => {
    const request = vi.fn(() => after(100, 'late'))
    const { used, show, leave } = inPage(() => useRepeatedRequest(request, { every: 5000 }))
    await show(false)
    await wait(60_000)
    await show(true)
    putInBackground(true)
    await wait(60_000)
    putInBackground(false)
    leave()
    await used.restart()
    await wait(60_000)
    // The requests went out at the start and at the two returns. Each was dropped before its 100
    // ms were over, so `latest` stays empty, and `restart` sends nothing after unmounting.
    expect([used.latest.value, request.mock.calls.length]).toEqual([undefined, 3])
  })
})

describe('look-up', () => {
  it('looks up the latest text after a pause, and clears the result when the text changes', async () => {
    const text = ref('')
    const request = vi.fn((code: string) => after(code === 'slow' ? 2000 : 10, code))
    const { used } = inPage(() => useLookUp(() => text.value, request))
    // 's' is replaced after 299 ms, just short of the 300 ms pause, so it is never requested.
    for (const typed of ['s', 'slow']) {
      text.value = typed
      await wait(299)
    }
    await wait(1)
    text.value = 'quick'
    // 'quick' is answered after 310 ms. The answer to 'slow' comes later, at 2000 ms, and must not
    // replace it.
    await wait(3000)
    expect([used.result.value, used.pending.value]).toEqual(['quick', false])
    text.value = ''
    expect([used.result.value, used.pending.value]).toEqual([undefined, false])
    await wait(3000)
    expect(request.mock.calls.map(([code]) => code)).toEqual(['slow', 'quick'])
  })

  it('reports a failure, can be retried, and ignores answers after `cancel` or unmounting', async () => {
    const text = ref('a')
    const request = vi.fn(() => after(10, 'found')).mockRejectedValueOnce(new Error())
    const { used, leave } = inPage(() => useLookUp(() => text.value, request))
    await wait(300)
    expect([used.failed.value, used.pending.value]).toEqual([true, false])
    void used.askNow()
    used.cancel()
    await wait(1000)
    expect([used.result.value, used.failed.value]).toEqual([undefined, false])
    text.value = 'b'
    // Unmounting during the pause clears the timer, so 'b' is never requested; the two calls are
    // the failure and the retry.
    leave()
    await wait(1000)
    expect(request).toHaveBeenCalledTimes(2)
  })
})
