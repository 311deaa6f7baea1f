import { ref, shallowRef } from 'vue'
import type { Holder } from '../server/createApiClient'
import { useLatest } from './useLatest'

/** One record that a page shows. A refused or failed load keeps the record that was there. */
export function useRecord<Result>(load: () => Promise<Holder<Result>>) {
  const record = shallowRef<Result>()
  const loading = ref(false)
  const begin = useLatest()

  /** Tells whether the record came. */
  async function reload(): Promise<boolean> {
    const isLatest = begin()
    loading.value = true
    try {
      const { value: reply } = await load()
      if (!isLatest() || reply?.code !== 0) return false
      record.value = reply.result ?? undefined
      return true
    } catch {
      return false
    } finally {
      if (isLatest()) loading.value = false
    }
  }

  return { record, loading, reload }
}
