import { computed, ref, shallowReactive } from 'vue'
import { useLatest } from '../composables/useLatest'
import { silenceFailure } from '../notices/failures'
import type { PageQuery } from '../server/records'

export interface PagedListOptions<Row> {
  pageSize?: number
  /** By default true: a page with fewer rows than `pageSize` is the last one. If false, only an empty page ends the list. */
  endsOnShortPage?: boolean
  /** Returns whether a page is the last one. Replaces the rules of `endsOnShortPage`. */
  isLast?: (page: PageQuery) => boolean
  /** Loads one page, usually through `rowsOf`. Rejects or resolves to undefined if that fails. */
  load: (page: PageQuery) => Promise<Row[] | undefined>
}

/**
 * Loads a list page by page, usually shown by `PagedList`, which calls `loadNext` as the user scrolls.
 *
 *     const orders = usePagedList({ load: (page) => rowsOf(getOrders({ ...page, coinType })) })
 *
 * If loads overlap, only the latest one counts. A page that failed is requested again.
 */
export function usePagedList<Row>({ pageSize = 15, endsOnShortPage = true, isLast, load }: PagedListOptions<Row>) {
  /** The rows, by page. */
  const pages = shallowReactive<Row[][]>([])
  const loading = ref(false)
  /** Whether a further page is being loaded, not the first one. */
  const loadingMore = ref(false)
  const finished = ref(false)
  const failed = ref(false)
  /**
   * Whether the shown rows are known to be outdated, such as those of an earlier filter. They are cleared if the load fails.
   */
  const outdated = ref(false)
  const begin = useLatest()
  let lastPage = 0

  function empty() {
    pages.length = lastPage = 0
    finished.value = false
  }

  const isEnd = (rows: Row[], pageNum: number) =>
    isLast?.({ pageNum, pageSize }) ?? (endsOnShortPage ? rows.length < pageSize : !rows.length)

  /**
   * Loads several pages and shows them together. They are loaded one after the other, since the start of a page may depend on
   * the page before.
   */
  async function loadPages(first: number, last = first): Promise<boolean> {
    const isLatest = begin()
    loading.value = true
    loadingMore.value = first > 1
    failed.value = false
    const loadedPages: Row[][] = []
    let hasEnded = false
    for (let pageNum = first; pageNum <= last && !hasEnded; pageNum++) {
      const rows = await load({ pageNum, pageSize }).catch((failure) => void (isLatest() || silenceFailure(failure)))
      if (!isLatest()) return false
      if (!rows) break
      loadedPages.push(rows)
      hasEnded = isEnd(rows, pageNum)
    }
    const isComplete = hasEnded || loadedPages.length > last - first
    loading.value = loadingMore.value = false
    if (outdated.value || (isComplete && first === 1)) empty()
    outdated.value = false
    // A failed reload doesn't count as a failure of the list if the old rows are still shown.
    failed.value = !isComplete && (first > 1 || !pages.length)
    if (!isComplete) {
      // An empty list may have got rows meanwhile, so its first page has to be loaded again.
      if (failed.value && first === 1) empty()
      return false
    }
    pages.push(...loadedPages.filter((rows) => rows.length))
    lastPage = first + loadedPages.length - 1
    finished.value = hasEnded
    return true
  }

  /** Loads as many pages as are shown, so that the scroll position stays. */
  const loadAll = () => loadPages(1, Math.max(1, lastPage))

  return {
    pages,
    /** The rows of all pages. */
    rows: computed(() => ([] as Row[]).concat(...pages)),
    loading,
    loadingMore,
    finished,
    failed,
    outdated,
    /** Loads the next page, unless one is being loaded or the list has ended. */
    async loadNext() {
      if (!loading.value && (!finished.value || failed.value)) await loadPages(lastPage + 1)
    },
    /** Starts again from page 1, and keeps the old rows until that has loaded. Resolves to whether that worked. */
    reload: () => loadPages(1),
    /** Loads all shown pages again. If that fails, the old rows stay. */
    renew: loadAll,
    /** Like `renew`, but clears the old rows if that fails. */
    replace() {
      outdated.value = true
      return loadAll()
    },
    /** For another filter: keeps the old rows until the new ones are there, and clears them if the load fails. */
    change() {
      outdated.value = true
      finished.value = false
      return loadPages(1)
    },
    /** For another filter: clears the old rows at once. */
    restart() {
      empty()
      outdated.value = false
      return loadPages(1)
    },
  }
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>
