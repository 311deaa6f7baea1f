import type { PagedList } from '../list/usePagedList'
import type { LoadedRecord } from './useRecord'

type Part = Pick<LoadedRecord<unknown>, 'record' | 'failed'> | Pick<PagedList<unknown>, 'pages' | 'failed'>

/** Whether all parts of a page failed to load and have no old data. Show a single failed state for the whole page then. */
export const allFailed = (...parts: Part[]) =>
  parts.every((part) => part.failed.value && !('pages' in part ? part.pages.length : part.record.value))
