/*
 * Checks how `useRecord` settles overlapping loads, and what each way of loading leaves behind
 * after a failure.
 */
import { expect, it } from 'vitest'
import { useRecord } from './useRecord'

it('resolves every `ensure` by the newest load, also those that waited for an earlier one', async () => {
  const ends: ((answer: number) => void)[] = []
  const { record, ensure, reload } = useRecord(() => new Promise<number>((resolve) => ends.push(resolve)))
  const first = ensure()
  const joined = ensure()
  // Starts a second request while both `ensure` calls wait for the first, whose outdated answer
  // then hands them on to this load.
  void reload()
  ends[0](1)
  ends[1](2)
  expect([await first, await joined, record.value, ends.length]).toEqual([true, true, 2, 2])
})

it.each([
  ['reload', 1],
  ['replace', undefined],
  ['restart', undefined],
] as const)('%s leaves the record as %s if the load fails', async (load, left) => {
  let isDown = false
  const loaded = useRecord(async () => (isDown ? Promise.reject(new Error()) : 1))
  await loaded.reload()
  isDown = true
  expect([await loaded[load](), loaded.record.value]).toEqual([false, left])
  isDown = false
  // After the failed `reload` the old record is still there, yet `ensure` loads again because
  // `failed` is set.
  expect([await loaded.ensure(), loaded.record.value]).toEqual([true, 1])
})
