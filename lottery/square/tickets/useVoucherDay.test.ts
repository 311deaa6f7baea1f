/*
 * Mounts `useVoucherDay` in a bare component, on fake timers and with a mocked reply, and samples
 * `isOpen` once per second across both edges of the daily period.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { TodayExchangedCouponsAPI } from './requests'
import { useVoucherDay, type VoucherDay } from './useVoucherDay'

vi.mock('./requests')
enableAutoUnmount(afterEach)
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  ['08:59:58', [false, false, true, true]],
  ['22:29:58', [true, true, true, false]],
])('follows the start and end of the daily period from %s on', async (clock, isOpen) => {
  vi.mocked(TodayExchangedCouponsAPI).mockResolvedValue({
    startTime: '2026-05-01 09:00:00',
    endTime: '2026-05-01 22:30:00',
    systemTime: `2026-05-01 ${clock}`,
  })
  let day!: VoucherDay
  mount({ setup: () => ((day = useVoucherDay()), () => null) })
  await day.reload()
  const seen = [day.isOpen()]
  // With 22:29:58 as the server's time, the samples fall on :58, :59, :00 and :01, and the extra
  // second of `closing` keeps :00 open.
  for (let second = 1; second < 4; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    seen.push(day.isOpen())
  }
  expect(seen).toEqual(isOpen)
})
