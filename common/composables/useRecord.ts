import { ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { silenceFailure } from '../notices/failures'
import { resultOf, type ResultOf } from '../server/results'
import { useLatest } from './useLatest'

export interface LoadedRecord<Result> {
  record: ShallowRef<Result | undefined>
  loading: Ref<boolean>
  /** Whether the last load failed. */
  failed: Ref<boolean>
  /** Loads the record again and resolves to whether that worked. If it fails, the old record stays. */
  reload(): Promise<boolean>
  /** Like `reload`, for a load that the user hasn't asked for: if it fails, no toast says so. */
  reloadQuietly(): Promise<boolean>
  /** Like `reload`, but clears the old record if the load fails. For records that are known to be outdated. */
  replace(): Promise<boolean>
  /** Like `reload`, but clears the old record at once. For when `request` now asks for another record. */
  restart(): Promise<boolean>
  /**
   * Loads the record only if it is missing, has failed to load or is older than `maxAge` milliseconds. Resolves to whether
   * there is a record.
   */
  ensure(maxAge?: number): Promise<boolean>
}

/** Whether the first load is still running. Show a placeholder (`SkeletonText`) until then. */
export const isPending = ({ record, loading }: Pick<LoadedRecord<unknown>, 'record' | 'loading'>) =>
  loading.value && record.value === undefined

/**
 * Loads one record for a page, usually shown by `RecordView`. If loads overlap, only the latest one counts.
 *
 *     const rule = useRecord(getRule)
 *     void rule.reload()
 *
 * Nothing is loaded until the first call. For a record with an id, use `useRecordById`, which loads by itself.
 */
export function useRecord<Answer>(request: () => Promise<Answer>): LoadedRecord<NonNullable<ResultOf<Answer>>> {
  const record = shallowRef<NonNullable<ResultOf<Answer>>>()
  const loading = ref(false)
  const failed = ref(false)
  const begin = useLatest()
  let isOutdated = false
  let loadedAt = 0
  let newest = Promise.resolve(false)
  let loads = 0
  /**
   * Whether the user has asked for the load in flight, or for an earlier load that it has replaced. Only then, a toast
   * reports a failure.
   */
  let isAskedFor = false

  async function load(isQuiet = false) {
    isAskedFor ||= !isQuiet
    const isLatest = begin()
    const own = ++loads
    loading.value = true
    failed.value = false
    const answer = await resultOf(request()).then(
      (result) => ({ result }),
      (failure: unknown) => void ((!isAskedFor || !isLatest()) && silenceFailure(failure)),
    )
    if (!isLatest()) return own !== loads && newest
    if (answer || isOutdated) record.value = answer?.result ?? undefined
    isOutdated = isAskedFor = false
    loadedAt = Date.now()
    failed.value = !answer
    loading.value = false
    return Boolean(answer)
  }

  const reload = () => (newest = load())
  const reloadQuietly = () => (newest = load(true))

  function replace() {
    isOutdated = true
    return reload()
  }

  function restart() {
    record.value = undefined
    return reload()
  }

  async function ensure(maxAge = Infinity) {
    const isFresh = Date.now() - loadedAt <= maxAge
    if (!loading.value && !failed.value && record.value !== undefined && isFresh) return true
    return (await (loading.value ? newest : reload())) && record.value !== undefined
  }

  return { record, loading, failed, reload, reloadQuietly, replace, restart, ensure }
}
