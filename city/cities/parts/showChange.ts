import type { Id, LoadedRecord } from '#common'

/** Applies a change that the server has accepted to its row, so that it shows even if the list can't be loaded again. */
export function showChange<Row extends { id: Id }>({ record }: LoadedRecord<Row[]>, id: Id, change: Partial<Row>) {
  record.value = record.value?.map((row) => (row.id === id ? { ...row, ...change } : row))
}
