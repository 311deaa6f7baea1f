import type { Id, LoadedRecord } from '#common'

/** What the server has booked shows on its row, also where the list can't be loaded again. */
export function showChange<Row extends { id: Id }>({ record }: LoadedRecord<Row[]>, id: Id, change: Partial<Row>) {
  record.value = record.value?.map((row) => (row.id === id ? { ...row, ...change } : row))
}
