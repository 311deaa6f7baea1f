import { useRoute } from 'vue-router'
import { recordOf, useRecord } from '#common'

/** Loads the record whose id stands in the page's query. Without an id there is none, and nothing is asked. */
export function useRecordOfQuery<Answer>(load: (id: string) => Promise<Answer>, name = 'id') {
  const id = String(useRoute().query[name] ?? '')
  const record = useRecord(() => recordOf(load(id)))
  if (id) void record.reload()
  return { ...record, id }
}
