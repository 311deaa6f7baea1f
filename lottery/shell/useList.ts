import { followPayments } from '#common/action/payments'
import { useLatest } from '#common/composables/useLatest'
import { usePagedList, type PagedList } from '#common/list/usePagedList'
import type { Amount, PageQuery } from '#common/server/records'
import { listOf } from '#common/server/results'

export interface ListOptions {
  pageSize?: number
  operateType?: number
  rewardType?: number
  /** The status of the records to load. "100" means all. */
  recordStatus?: string
}

export interface ListQuery extends PageQuery {
  operateType?: number
  rewardType?: number
  recordStatus?: number
}

/** One page of a list, with the page number and size that the server has used. */
interface NumberedPage<Row> {
  list?: Row[]
  pageNum?: Amount
  pageSize?: Amount
}

/** Whether the list has started loading. A list starts when it is first shown. */
export const hasBegun = ({ pages, loading, finished, failed }: PagedList<unknown>) =>
  pages.length > 0 || loading.value || finished.value || failed.value

/**
 * A list that is loaded in parts, until the server returns an empty part. Each request continues from the page
 * number and page size in the last reply. `options` is read again for each request, so the caller may change the
 * filters. The list reloads after a payment and when the user comes back.
 */
export function useList<Row>(
  request: (query: ListQuery) => Promise<NumberedPage<Row> | undefined>,
  options: ListOptions = {},
) {
  const begin = useLatest()
  let next: PageQuery

  const list = usePagedList<Row>({
    pageSize: options.pageSize ?? 10,
    endsOnShortPage: false,
    async load(page) {
      const isLatest = begin()
      const asked = page.pageNum === 1 ? page : next
      const { operateType, rewardType, recordStatus } = options
      const reply = await request({
        ...asked,
        operateType: operateType || undefined,
        rewardType: rewardType || undefined,
        recordStatus: recordStatus && recordStatus !== '100' ? Number(recordStatus) : undefined,
      })
      if (isLatest())
        next = {
          pageNum: Number(reply?.pageNum || asked.pageNum) + 1,
          pageSize: Number(reply?.pageSize || asked.pageSize),
        }
      return listOf(reply?.list)
    },
  })
  const ifBegun = (load: () => unknown) => () => hasBegun(list) && load()
  followPayments({ restart: ifBegun(list.restart), replace: ifBegun(list.replace), renew: ifBegun(list.renew) })
  return list
}
