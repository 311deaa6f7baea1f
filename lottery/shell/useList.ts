import { usePagedList } from '#common/list/usePagedList'
import type { PageQuery } from '#common/server/records'
import { rowsOf } from '#common/server/results'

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

/** A list of this server, which ends with an empty page. A page may change its filters: each load reads them anew. */
export function useList<Row>(
  request: (query: ListQuery) => Promise<{ list?: Row[] } | undefined>,
  options: ListOptions = {},
) {
  return usePagedList<Row>({
    pageSize: options.pageSize ?? 10,
    endsOnShortPage: false,
    load(page) {
      const { operateType, rewardType, recordStatus } = options
      const reply = request({
        ...page,
        operateType: operateType || undefined,
        rewardType: rewardType || undefined,
        recordStatus: recordStatus && recordStatus !== '100' ? Number(recordStatus) : undefined,
      })
      return rowsOf(reply)
    },
  })
}
