/*
 * Runs the helpers for lagging reads on fake timers, which also drive `Date.now()`, so ten seconds
 * pass at once. The second test depends on its order, because `noteNewOrder` sets a module-wide
 * time that later reads compare with.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { RequestFailure } from './failure'
import { createRecentChangesBy, noteNewOrder, readNewOrder } from './recentChanges'

interface Order {
  id: number
  status?: number
  next?: string
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

test('applies a change to outdated answers only, and for a limited time', () => {
  const accepted = createRecentChangesBy<Order>('status', ({ id }) => id)
  accepted.note({ id: 5, status: 1 }, { status: 4, next: '6' })
  expect([
    accepted.applyTo({ id: 5, status: 1 }),
    accepted.applyTo({ id: 5, status: 3 }),
    accepted.applyTo({ id: 7, status: 1 }),
    accepted.applyTo(undefined),
  ]).toEqual([{ id: 5, status: 4, next: '6' }, { id: 5, status: 3 }, { id: 7, status: 1 }, undefined])

  vi.advanceTimersByTime(10_000)
  expect(accepted.applyTo({ id: 5, status: 1 })).toEqual({ id: 5, status: 1 })
})

test('asks again for an order that has just been placed, but not for ever', async () => {
  const missing = new RequestFailure('Refused', undefined, { code: 5, message: 'No such order' })
  const read = vi.fn<() => Promise<Order | undefined>>().mockRejectedValue(missing)
  // Nothing has been placed yet, so the time is still 0 and the refusal is passed on after one
  // read.
  await expect(readNewOrder(read)).rejects.toBe(missing)
  expect(read).toHaveBeenCalledTimes(1)

  noteNewOrder()
  const found = readNewOrder(read)
  // Reads at 0, 1000 and 2000 ms are refused; the one at 3000 ms finds the order.
  await vi.advanceTimersByTimeAsync(2500)
  read.mockResolvedValue({ id: 5 })
  await vi.advanceTimersByTimeAsync(1000)
  expect(await found).toEqual({ id: 5 })

  read.mockRejectedValue(missing)
  // The expectation is attached before the clock moves, or the rejection would be unhandled
  // meanwhile.
  const lost = expect(readNewOrder(read)).rejects.toBe(missing)
  await vi.advanceTimersByTimeAsync(10_000)
  await lost
})
