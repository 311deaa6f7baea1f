import type { Id } from '#common'
import { createRecentChanges } from '#common/server/recentChanges'

/** Recent changes of records that are outdated as long as their `field` has the value from before the change. */
export function createAcceptedChanges<Row extends object>(
  field: keyof Row,
  idOf: (row: Row) => Id | undefined = () => '',
) {
  const changes = createRecentChanges<Row>()
  return {
    /** Takes the record from before the change, and the fields that are different now. */
    note(before: Row, change: Partial<Row>) {
      const { [field]: old } = before
      const id = String(idOf(before))
      changes.note((row) => (String(idOf(row)) === id && row[field] === old ? { ...row, ...change } : row))
    },
    applyTo: <Answer extends Row | undefined>(answer: Answer) => answer && (changes.applyTo(answer) as Answer),
  }
}
