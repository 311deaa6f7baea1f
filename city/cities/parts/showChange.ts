import type { Id, LoadedRecord } from '#common'

/** Updates a row after the server has accepted a change, so that the change shows even if the list can't be loaded again. */
export function showChange<Row extends { id: Id }>({ record }: LoadedRecord<Row[]>, id: Id, change: Partial<Row>) {
  record.value = record.value?.map((row) => (row.id === id ? { ...row, ...change } : row))
}
