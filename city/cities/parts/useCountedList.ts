import { listOf, resultOf, usePagedList, type Holder, type PageQuery, type PageResult } from '#common'

/** A paged list whose replies contain the `total` number of rows. The list ends once that many rows have been requested. */
export function useCountedList<Row>(pageSize: number, load: (page: PageQuery) => Promise<Holder<PageResult<Row>>>) {
  let total = 0
  return usePagedList({
    pageSize,
    async load(page) {
      const result = await resultOf(load(page))
      const rows = listOf(result?.list)
      // A reply without rows ends the list, whatever its total says.
      total = rows.length ? Number(result?.total) || 0 : 0
      return rows
    },
    isLast: ({ pageNum }) => pageNum * pageSize >= total,
  })
}
