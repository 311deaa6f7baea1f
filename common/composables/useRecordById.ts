import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { readNewOrder } from '../server/recentChanges'
import { recordOf, type ResultOf } from '../server/results'
import { useRecord, type LoadedRecord } from './useRecord'

/**
 * Loads the order, bill or article that a page shows, at once and again whenever its id changes.
 *
 *     const order = useRecordById(useQuery('id'), withdrawDetail)
 *
 * An order that the user has just placed may still be missing on the server, so it is asked for again (`readNewOrder`).
 *
 * Without an id, nothing is requested. `record` stays undefined then, and also if the server answers with an empty object.
 */
export function useRecordById<Answer>(
  id: MaybeRefOrGetter<string | undefined>,
  load: (id: string) => Promise<Answer>,
): LoadedRecord<NonNullable<ResultOf<Answer>>> {
  const loaded = useRecord(async () => {
    const asked = toValue(id)
    if (!asked) return undefined
    const read = () => recordOf(load(asked))
    return loaded.record.value ? read() : readNewOrder(read)
  }) as LoadedRecord<NonNullable<ResultOf<Answer>>>
  watch(() => toValue(id), loaded.restart, { immediate: true })
  return { ...loaded, reload: async () => Boolean(toValue(id)) && loaded.reload() }
}
