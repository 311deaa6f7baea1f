/*
 * Checks on a fake clock that the pull ends with whichever comes first, the load or the timeout,
 * and not a millisecond earlier.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { withPullTimeout } from './withPullTimeout'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * `setTimeout` passes its third argument to `resolve`, so the promise resolves to true.
 */
const after = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms, true))

it.each([
  [200, 200, true],
  [60_000, 500, false],
])('with a load of %i ms, ends the pull after %i ms and reports success: %s', async (answerTime, length, loaded) => {
  const ended = vi.fn()
  void withPullTimeout(() => after(answerTime))().then(ended)
  await vi.advanceTimersByTimeAsync(length - 1)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(ended).toHaveBeenCalledWith(loaded)
})
