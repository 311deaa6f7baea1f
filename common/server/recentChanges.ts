import type { Id } from './records'

/** How long after a change the server may still answer with what was before. */
export const READ_LAG_MS = 10_000

/**
 * Keeps what the user has just done from being offered again: each change that the server has accepted is applied to what is
 * read from it in the next seconds. A change must return a record that is already up to date as it is.
 */
export function createRecentChanges<Row>() {
  const changes = new Set<(row: Row) => Row>()
  return {
    note(change: (row: Row) => Row) {
      changes.add(change)
      setTimeout(() => changes.delete(change), READ_LAG_MS)
    },
    applyTo: (row: Row): Row => Array.from(changes).reduce((changed, change) => change(changed), row),
  }
}

/** The same for records that are outdated as long as one `field` has the value from before the change. */
export function createRecentChangesBy<Row extends object>(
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
