import { followPayments } from '#common/action/payments'
import { useLatest } from '#common/composables/useLatest'
import { usePagedList, type PagedList } from '#common/list/usePagedList'
import type { Amount, PageQuery } from '#common/server/records'
import { listOf } from '#common/server/results'

export interface ListOptions {
  pageSize?: number
  operateType?: number
  rewardType?: number
  /** "100" stands for all states. */
  recordStatus?: string
}

export interface ListQuery extends PageQuery {
  operateType?: number
  rewardType?: number
  recordStatus?: number
}

/** A page of rows, with the number and the size that the server has given it. */
interface NumberedPage<Row> {
  list?: Row[]
  pageNum?: Amount
  pageSize?: Amount
}

/** A list that has never been shown loads when it is. */
export const hasBegun = ({ pages, loading, finished, failed }: PagedList<unknown>) =>
  pages.length > 0 || loading.value || finished.value || failed.value

/**
 * A list of this server, which ends with an empty page; each page is asked from where the last reply says that it ended.
 * A page may change its filters: each load reads them anew. After a payment or a return it loads again.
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
