/*
 * Checks `useRecordById` with a changing id, from none to one with a record to one with an empty
 * answer.
 */
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { useRecordById } from './useRecordById'

it('requests nothing without an id, reloads when the id changes, and treats an empty result as no record', async () => {
  const id = ref('')
  const load = vi.fn(async (asked: string) => (asked === '1' ? { amount: 5 } : {}))
  const { record, loading, reload } = useRecordById(id, load)
  expect(await reload()).toBe(false)
  expect(load).not.toHaveBeenCalled()

  id.value = '1'
  await vi.waitFor(() => expect(record.value).toEqual({ amount: 5 }))

  id.value = '2'
  // The change of id clears the record at once, so wait for the load to end before checking it.
  await vi.waitFor(() => expect([load.mock.calls.length, loading.value]).toEqual([2, false]))
  expect(record.value).toBeUndefined()
})
