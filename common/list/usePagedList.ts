import { computed, ref, shallowReactive } from 'vue'
import { useLatest } from '../composables/useLatest'
import { askToShow } from '../server/createApiClient'
import type { PageQuery } from '../server/records'

export interface PagedListOptions<Row> {
  pageSize?: number
  /** A page that is not full ends the list; without it, only an empty one does. */
  endsOnShortPage?: boolean
  /** In place of both, for a list that knows its end in another way. */
  isLast?: (page: PageQuery) => boolean
  /** The rows of one page, as a rule by `rowsOf`. It fails, or gives nothing, when they could not be had. */
  load: (page: PageQuery) => Promise<Row[] | undefined>
}

/**
 * A list that comes page by page. Only the newest start's answers count; the page number moves only when a page has
 * arrived, so that a failed page is asked again, never skipped.
 */
export function usePagedList<Row>({ pageSize = 15, endsOnShortPage = true, isLast, load }: PagedListOptions<Row>) {
  /** The rows of each page, in the order in which they came. */
  const pages = shallowReactive<Row[][]>([])
  const loading = ref(false)
  /** What is loading is a further page. */
  const loadingMore = ref(false)
  const finished = ref(false)
  const failed = ref(false)
  /** The rows answer an earlier question. */
  const outdated = ref(false)
  const begin = useLatest()
  let lastPage = 0

  function empty() {
    pages.length = lastPage = 0
    finished.value = false
  }

  async function loadPage(pageNum: number): Promise<boolean> {
    const isLatest = begin()
    loading.value = true
    loadingMore.value = pageNum > 1
    failed.value = false
    const rows = await askToShow(() => load({ pageNum, pageSize })).catch(() => undefined)
    if (!isLatest()) return false
    loading.value = loadingMore.value = false
    if (outdated.value || (rows && pageNum === 1)) empty()
    outdated.value = false
    // Where a reload failed and rows are there, none is missing.
    failed.value = !rows && (pageNum > 1 || !pages.length)
    if (!rows) {
      // An empty list may have rows by now: it is its first page that is missing.
      if (failed.value && pageNum === 1) empty()
      return false
    }
    if (rows.length) pages.push(rows)
    lastPage = pageNum
    finished.value = isLast?.({ pageNum, pageSize }) ?? (endsOnShortPage ? rows.length < pageSize : !rows.length)
    return true
  }

  return {
    pages,
    /** All that have come. */
    rows: computed(() => ([] as Row[]).concat(...pages)),
    loading,
    loadingMore,
    finished,
    failed,
    outdated,
    /** Asks for the next page, unless one is on its way or there is none. */
    async loadNext() {
      if (!loading.value && (!finished.value || failed.value)) await loadPage(lastPage + 1)
    },
    /** Starts over for the same question: the rows stay until the new ones are there. Tells whether they came. */
    reload: () => loadPage(1),
    /** Starts over for another question. The old rows stay till its answer is there, and go also when that fails. */
    replace() {
      outdated.value = true
      finished.value = false
      return loadPage(1)
    },
    /** Starts over for another question, from an empty list. */
    restart() {
      empty()
      outdated.value = false
      return loadPage(1)
    },
  }
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>
