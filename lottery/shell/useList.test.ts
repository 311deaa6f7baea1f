/*
 * Tests `useList` inside a mounted component, with mocked requests that record each query. The
 * cases cover the filters, the paging, and the reloads after a payment or a long absence. Rows and
 * queries are checked after the pending promises have settled.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { notePayment, noteReturns } from '#common/action/payments'
import { useList, type ListOptions, type ListQuery } from './useList'

function listOnPage(request: Parameters<typeof useList<string>>[0], options?: ListOptions) {
  let list!: ReturnType<typeof useList<string>>
  // `setup` runs synchronously during `mount`, so `list` is assigned before it is returned. The
  // component renders nothing.
  mount({ setup: () => ((list = useList(request, options)), () => null) })
  return list
}

it('reads the filters at each load and ends with an empty page', async () => {
  const request = vi.fn(async ({ pageNum }: ListQuery) => ({ list: pageNum === 1 ? ['row'] : [] }))
  // The two zeros are treated differently: the string "0" is truthy and is sent as the number 0,
  // while the number 0 is falsy and is left out.
  const options: ListOptions = { recordStatus: '0', operateType: 0 }
  const list = listOnPage(request, options)

  await list.loadNext()
  expect(request).toHaveBeenLastCalledWith({ pageNum: 1, pageSize: 10, recordStatus: 0 })
  expect(list.finished.value).toBe(false)

  // Changes the same object that `useList` holds, since a new object would not reach it.
  Object.assign(options, { recordStatus: '100', operateType: 2 })
  await list.loadNext()
  expect(request).toHaveBeenLastCalledWith({ pageNum: 2, pageSize: 10, operateType: 2 })
  expect(list.finished.value).toBe(true)
})

it('continues after the page number and size in the last reply, and reloads with its own', async () => {
  const request = vi.fn(async ({ pageNum }: ListQuery) => ({ list: ['row'], pageNum, pageSize: 20 }))
  const list = listOnPage(request, { pageSize: 50 })
  // The first reply claims to be page 3 with 20 rows, so the next request asks for page 3 + 1 = 4
  // with size 20.
  request.mockResolvedValueOnce({ list: ['row'], pageNum: 3, pageSize: 20 })
  await list.loadNext()
  await list.loadNext()
  await list.reload()
  expect(request.mock.calls.map(([{ pageNum, pageSize }]) => [pageNum, pageSize])).toEqual([
    [1, 50],
    [4, 20],
    [1, 50],
  ])
})

it('reloads after a payment, but only if it has been shown', async () => {
  const request = vi.fn(async () => ({ list: ['row'] }))
  const list = listOnPage(request)
  notePayment()
  await flushPromises()
  expect(request).not.toHaveBeenCalled()

  await list.loadNext()
  notePayment()
  await flushPromises()
  expect(request).toHaveBeenCalledTimes(2)
})

it('reloads all pages after a long absence, so that the scroll position stays', async () => {
  const request = vi.fn(async ({ pageNum }: ListQuery) => ({ list: [`row ${pageNum}`] }))
  const list = listOnPage(request)
  await list.loadNext()
  await list.loadNext()
  noteReturns()
  const clock = vi.spyOn(Date, 'now')
  for (const [hidden, now] of [
    [true, 0],
    [false, 100_000],
  ] as const) {
    clock.mockReturnValue(now)
    // An own property hides the read-only getter of `document`. It must be configurable, or the
    // second pass could not redefine it.
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  clock.mockRestore()
  await flushPromises()
  // Two requests for the first loads, and two more to reload both pages.
  expect(request).toHaveBeenCalledTimes(4)
  expect(list.rows.value).toEqual(['row 1', 'row 2'])
})
