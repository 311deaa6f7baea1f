import { ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { silenceFailure } from '../notices/failures'
import { resultOf, type ResultOf } from '../server/results'
import { useLatest } from './useLatest'

export interface LoadedRecord<Result> {
  record: ShallowRef<Result | undefined>
  loading: Ref<boolean>
  /** The last load was refused or got no reply. */
  failed: Ref<boolean>
  /**
   * Loads it, and tells whether it came. A load that fails keeps the record that was there; where a later one overtakes it,
   * that one's outcome counts.
   */
  reload(): Promise<boolean>
  /** The same for a load that the user hasn't asked for: if it fails, no toast says so. */
  reloadQuietly(): Promise<boolean>
  /** The same where the record is known to be out of date: it goes when the load fails. */
  replace(): Promise<boolean>
  /** The same for another question: nothing of the earlier one stays. */
  restart(): Promise<boolean>
  /**
   * Waits for the load on its way; loads only where there is no record, the last load failed, or the record is older than so
   * many milliseconds. Tells whether it is there.
   */
  ensure(maxAge?: number): Promise<boolean>
}

/** Whether nothing is there yet, but on its way: a grey bar (`Awaited`, or an amount of `undefined`) keeps the place. */
export const isAwaited = ({ record, loading }: Pick<LoadedRecord<unknown>, 'record' | 'loading'>) =>
  loading.value && record.value === undefined

/** One record that a page shows, as a rule in `RecordView`. Only the answer to the latest load counts. */
export function useRecord<Answer>(request: () => Promise<Answer>): LoadedRecord<NonNullable<ResultOf<Answer>>> {
  const record = shallowRef<NonNullable<ResultOf<Answer>>>()
  const loading = ref(false)
  const failed = ref(false)
  const begin = useLatest()
  let isOutdated = false
  let loadedAt = 0
  let newest = Promise.resolve(false)
  let loads = 0
  /** The user has asked for the load that is in flight, or for one that it has overtaken. */
  let isAskedFor = false

  async function load(isQuiet = false) {
    isAskedFor ||= !isQuiet
    const isLatest = begin()
    const own = ++loads
    loading.value = true
    failed.value = false
    const came = await resultOf(request()).then(
      (result) => ({ result }),
      (failure: unknown) => void ((!isAskedFor || !isLatest()) && silenceFailure(failure)),
    )
    if (!isLatest()) return own !== loads && newest
    if (came || isOutdated) record.value = came?.result ?? undefined
    isOutdated = isAskedFor = false
    loadedAt = Date.now()
    failed.value = !came
    loading.value = false
    return Boolean(came)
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
