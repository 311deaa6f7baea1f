import { expect, it, vi } from 'vitest'
import { RequestFailure } from '../server/createApiClient'
import { useAction } from './useAction'

it('runs once for a double tap, and is free again after every outcome', async () => {
  let finish = () => {}
  const action = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)))
  const { busy, run } = useAction(action)
  const first = run()
  void run()
  expect([action.mock.calls.length, busy.value]).toEqual([1, true])
  finish()
  await first
  expect(busy.value).toBe(false)

  action.mockRejectedValueOnce(new RequestFailure('No reply'))
  await run()
  expect(busy.value).toBe(false)

  action.mockRejectedValueOnce(new TypeError('a fault of ours'))
  await expect(run()).rejects.toThrow('a fault of ours')
  expect(busy.value).toBe(false)
})
