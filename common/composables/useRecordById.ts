import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { recordOf, type ResultOf } from '../server/results'
import { useRecord, type LoadedRecord } from './useRecord'

/**
 * The one order, bill or article that a page is about. It loads at once, and anew when its id changes. Without an id
 * nothing is asked; then, and where the result has no field, there is no record.
 */
export function useRecordById<Answer>(
  id: MaybeRefOrGetter<string | undefined>,
  load: (id: string) => Promise<Answer>,
): LoadedRecord<NonNullable<ResultOf<Answer>>> {
  const loaded = useRecord(async () => {
    const asked = toValue(id)
    return asked ? recordOf(load(asked)) : undefined
  }) as LoadedRecord<NonNullable<ResultOf<Answer>>>
  watch(() => toValue(id), loaded.restart, { immediate: true })
  return { ...loaded, reload: async () => Boolean(toValue(id)) && loaded.reload() }
}
