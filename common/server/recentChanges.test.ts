import { afterEach, expect, test, vi } from 'vitest'
import { createRecentChangesBy } from './recentChanges'

interface Order {
  id: number
  status?: number
  next?: string
}

vi.useFakeTimers()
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
