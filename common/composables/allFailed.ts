import type { PagedList } from '../list/usePagedList'
import type { LoadedRecord } from './useRecord'

type Part = Pick<LoadedRecord<unknown>, 'record' | 'failed'> | Pick<PagedList<unknown>, 'pages' | 'failed'>

/** Whether none of a page's parts could be had: one failed state then stands for them all. */
export const allFailed = (...parts: Part[]) =>
  parts.every((part) => part.failed.value && !('pages' in part ? part.pages.length : part.record.value))
