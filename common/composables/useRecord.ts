import { ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { resultOf, type ResultOf } from '../server/results'
import { useLatest } from './useLatest'

export interface LoadedRecord<Result> {
  record: ShallowRef<Result | undefined>
  loading: Ref<boolean>
  /** The last load was refused or got no reply. */
  failed: Ref<boolean>
  /** Loads it, and tells whether it came. A load that fails keeps the record that was there. */
  reload(): Promise<boolean>
  /** The same where the record is known to be out of date: it goes when the load fails. */
  replace(): Promise<boolean>
  /** The same for another question: nothing of the earlier one stays. */
  restart(): Promise<boolean>
}

/** One record that a page shows, as a rule in `RecordView`. Only the answer to the latest load counts. */
export function useRecord<Answer>(load: () => Promise<Answer>): LoadedRecord<NonNullable<ResultOf<Answer>>> {
  const record = shallowRef<NonNullable<ResultOf<Answer>>>()
  const loading = ref(false)
  const failed = ref(false)
  const begin = useLatest()
  let isOutdated = false

  async function reload() {
    const isLatest = begin()
    loading.value = true
    failed.value = false
    const came = await resultOf(load()).then(
      (result) => ({ result }),
      () => undefined,
    )
    if (!isLatest()) return false
    if (came || isOutdated) record.value = came?.result ?? undefined
    isOutdated = false
    failed.value = !came
    loading.value = false
    return Boolean(came)
  }

  function replace() {
    isOutdated = true
    return reload()
  }

  function restart() {
    record.value = undefined
    return reload()
  }

  return { record, loading, failed, reload, replace, restart }
}
