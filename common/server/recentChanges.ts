/** How long after a change the server may still answer with what was before. */
const READ_LAG_MS = 10_000

/**
 * Keeps what the user has just changed from being offered again: each change that the server has accepted is applied to what
 * is read from it in the next seconds. A change must leave alone what is already up to date.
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
