/*
 * Ties a filter to a paged list: each page request merges the page, the extra fields and the
 * period's times.
 */
import { usePagedList, type PageQuery } from '#common'
import type { ListQuery } from '../requests'
import { NONE, periodQuery, type Period } from './period'

/** A paged list that loads again when its `FilterSheet` changes. */
export function useFilteredList<Row>(load: (query: PageQuery & ListQuery) => Promise<Row[]>) {
  let applied = { period: { dateIndex: NONE }, fields: {} }
  // `applied` is read at each load. The period comes last, so its times win over fields of the
  // same name.
  const list = usePagedList({ load: (page) => load({ ...page, ...applied.fields, ...periodQuery(applied.period) }) })

  function filter(period: Period, fields: object) {
    applied = { period, fields }
    void list.change()
  }

  return { list, filter }
}
