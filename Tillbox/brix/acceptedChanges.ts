import type { Id } from '#common'

/** For this long after a change, the server may still answer with the record from before it. */
const READ_LAG_MS = 10_000

/**
 * Remembers changes that the server has accepted, so that an outdated answer doesn't offer the same action again. An answer
 * is outdated if its `field` still has the value from before the change.
 */
export function createAcceptedChanges<Row extends object>(
  field: keyof Row,
  idOf: (row: Row) => Id | undefined = () => '',
) {
  const latest = new Map<string, { before: unknown; change: Partial<Row>; at: number }>()
  return {
    /** Takes the record from before the change, and the fields that are different now. */
    note(row: Row, change: Partial<Row>) {
      latest.set(String(idOf(row)), { before: row[field], change, at: Date.now() })
    },

    /** Returns an answer of the server, with the change if the answer is outdated. */
    applyTo<Answer extends Row | undefined>(answer: Answer): Answer {
      const row: Row | undefined = answer
      const accepted = row && latest.get(String(idOf(row)))
      const isOutdated = accepted && row[field] === accepted.before && Date.now() - accepted.at < READ_LAG_MS
      return isOutdated ? { ...answer, ...accepted.change } : answer
    },
  }
}
