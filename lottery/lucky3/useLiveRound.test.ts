/*
 * Runs `useLiveRound` on fake timers with a live channel that never connects, so new rounds come
 * only from its own reloads. `follow` mounts it and answers those reloads, `leaveWhileClockJumps`
 * shifts the phone's clock on a hidden page, and `pass` lets time run.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import type { Lucky3Round } from './replies'
import { useLiveRound } from './useLiveRound'

/** A live channel that never connects. */
vi.mock('#common/live/connect', () => ({ connect: () => ({ syncSubscriptions() {}, end() {} }) }))
enableAutoUnmount(afterEach)
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

/** A round that ends in `seconds` seconds. In the last ten, it is locked for bets. */
const roundWith = (seconds: number, betPeriodRound = 1): Lucky3Round => ({
  betPeriod: '20261226',
  betPeriodRound,
  currentTime: 1,
  betEndTime: (seconds - 10) * 1000 + 1,
  roundEndTime: seconds * 1000 + 1,
})

function follow(answer: () => Lucky3Round | undefined, first = roundWith(60)) {
  const round = shallowRef(first)
  const onEnd = vi.fn()
  let live!: ReturnType<typeof useLiveRound>
  async function reload() {
    // The answer takes a second. Until then the old round must count as running, or `onEnd` would
    // run too early.
    await new Promise((resolve) => setTimeout(resolve, 1000))
    round.value = answer() ?? round.value
  }
  mount({
    setup() {
      live = useLiveRound(() => round.value, { reload, onEnd })
      return () => null
    },
  })
  return { live, onEnd }
}

/** Hides the page for a second. Meanwhile, the phone's clock jumps ahead by `seconds` seconds. */
async function leaveWhileClockJumps(seconds: number) {
  for (const hidden of [true, false]) {
    // `configurable` lets the next pass of the loop define the property again. Without it, that
    // would throw.
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
    // This moves `Date.now()` but not `performance.now()`, and fires no timers. The changed
    // difference is what `useLiveRound` notices on return.
    if (hidden) vi.setSystemTime(Date.now() + seconds * 1000)
    await pass(1)
  }
}

// The last two columns are the calls of `onEnd` and the final state. A reloaded round 1 with 58
// seconds left is the same round, so nothing ends. Round 2 replaces the running one, which counts
// as one end.
it.each([
  ['clock was set, the round continues', () => roundWith(58), 0, 1],
  ['phone slept, the next round is running', () => roundWith(30, 2), 1, 1],
  ['phone slept, the next round is not open yet', () => roundWith(0), 1, 3],
  ['the server has no answer, so the clock decides', () => undefined, 1, 3],
])('handles a clock jump of an hour: %s', async (_case, answer, ends, state) => {
  const { live, onEnd } = follow(answer)
  await leaveWhileClockJumps(3600)
  await pass(5)
  expect([onEnd.mock.calls.length, live.state.value]).toEqual([ends, state])
})

it('reports the end of a round again if it was first reported too early', async () => {
  const answers: Lucky3Round[] = []
  const { live, onEnd } = follow(() => answers[0])
  await leaveWhileClockJumps(3600)
  await pass(2)
  answers.push(roundWith(20))
  // The poll brings the same round back with 20 seconds left. State 1 holds only in the first ten
  // of them, and 20 seconds later the round has ended a second time.
  await pass(30)
  expect([onEnd.mock.calls.length, live.state.value]).toEqual([1, 1])
  await pass(20)
  expect([onEnd.mock.calls.length, live.state.value]).toEqual([2, 3])
})

it('finds the next round without the live channel when opened between two rounds', async () => {
  const { live, onEnd } = follow(() => roundWith(60, 2), roundWith(0))
  await pass(5)
  expect(live.state.value).toBe(3)
  // The poll after 30 seconds finds round 2. `onEnd` stays silent because no round was running
  // before.
  await pass(30)
  expect([onEnd.mock.calls.length, live.state.value]).toEqual([0, 1])
})
