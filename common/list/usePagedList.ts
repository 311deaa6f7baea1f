import { computed, ref, shallowReactive } from 'vue'
import { useLatest } from '../composables/useLatest'
import { silenceFailure } from '../notices/failures'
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

  const isEnd = (rows: Row[], pageNum: number) =>
    isLast?.({ pageNum, pageSize }) ?? (endsOnShortPage ? rows.length < pageSize : !rows.length)

  /** One after the other: where a page begins may depend on the one before. They show together. */
  async function loadPages(first: number, last = first): Promise<boolean> {
    const isLatest = begin()
    loading.value = true
    loadingMore.value = first > 1
    failed.value = false
    const came: Row[][] = []
    let hasEnded = false
    for (let pageNum = first; pageNum <= last && !hasEnded; pageNum++) {
      const rows = await load({ pageNum, pageSize }).catch((failure) => void (isLatest() || silenceFailure(failure)))
      if (!isLatest()) return false
      if (!rows) break
      came.push(rows)
      hasEnded = isEnd(rows, pageNum)
    }
    const isComplete = hasEnded || came.length > last - first
    loading.value = loadingMore.value = false
    if (outdated.value || (isComplete && first === 1)) empty()
    outdated.value = false
    // Where a reload failed and rows are there, none is missing.
    failed.value = !isComplete && (first > 1 || !pages.length)
    if (!isComplete) {
      // An empty list may have rows by now: it is its first page that is missing.
      if (failed.value && first === 1) empty()
      return false
    }
    pages.push(...came.filter((rows) => rows.length))
    lastPage = first + came.length - 1
    finished.value = hasEnded
    return true
  }

  /** What the user is looking at stays in its place. */
  const loadAll = () => loadPages(1, Math.max(1, lastPage))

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
      if (!loading.value && (!finished.value || failed.value)) await loadPages(lastPage + 1)
    },
    /** Starts over for the same question: the rows stay until the new ones are there. Tells whether they came. */
    reload: () => loadPages(1),
    /** Loads again as many pages as there are, for rows that may have changed. Those that are there stay when it fails. */
    renew: loadAll,
    /** The same for rows that are known to be out of date: they go when it fails. */
    replace() {
      outdated.value = true
      return loadAll()
    },
    /** Starts over for another question. The old rows stay till its answer is there, and go also when that fails. */
    change() {
      outdated.value = true
      finished.value = false
      return loadPages(1)
    },
    /** Starts over for another question, from an empty list. */
    restart() {
      empty()
      outdated.value = false
      return loadPages(1)
    },
  }
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>
