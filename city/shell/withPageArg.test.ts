/*
 * Tests `withPageArg` with a silent host and with one that has answered, using fake timers to skip
 * the ten-second wait.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { session } from '#common/session'
import { withPageArg } from './withPageArg'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('fails if the host does not answer, and sends the request once it has', async () => {
  session.args = undefined
  const ask = vi.fn((id: string) => Promise.resolve(`of ${id}`))
  // The expectation is attached before the timers run, so that the rejection is handled when it
  // comes.
  const unanswered = expect(withPageArg('cityId', ask)).rejects.toThrow()
  await vi.runAllTimersAsync()
  await unanswered
  expect(ask).not.toHaveBeenCalled()

  session.args = { cityId: 7 }
  await expect(withPageArg('cityId', ask)).resolves.toBe('of 7')
})
