import { expect, it, vi } from 'vitest'
import { useList, type ListOptions } from './useList'

it('reads its filters at every load and ends with an empty page', async () => {
  const request = vi.fn(async ({ pageNum }) => ({ list: pageNum === 1 ? ['row'] : [] }))
  const options: ListOptions = { recordStatus: '0', operateType: 0 }
  const list = useList(request, options)

  await list.loadNext()
  expect(request).toHaveBeenLastCalledWith({ pageNum: 1, pageSize: 10, recordStatus: 0 })
  expect(list.finished.value).toBe(false)

  Object.assign(options, { recordStatus: '100', operateType: 2 })
  await list.loadNext()
  expect(request).toHaveBeenLastCalledWith({ pageNum: 2, pageSize: 10, operateType: 2 })
  expect(list.finished.value).toBe(true)
})
