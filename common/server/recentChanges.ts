import { silenceFailure } from '../notices/failures'
import { pause } from '../timeout'
import { RequestFailure, SESSION_EXPIRED } from './failure'
import type { Id } from './records'

/** How long after a change the server may still return outdated data. */
export const READ_LAG_MS = 10_000

/**
 * Reads lag behind writes: for some seconds, the server may return a record without a change that it has accepted, and the
 * page would offer the same action again. So each change is noted here, and applied to all answers within `READ_LAG_MS`.
 *
 *     const claims = createRecentChanges<Bonus>()
 *     claims.note((bonus) => (bonus.id === id ? { ...bonus, claimed: true } : bonus))    // after the server has accepted
 *     return claims.applyTo(await resultOf(getBonus(id)))                                // after each load
 *
 * If a record is already up to date, the change must return it as it is.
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

/**
 * Like `createRecentChanges`, for records in which one `field` shows whether they are outdated: in an outdated record, it
 * still has its old value. Leave out `idOf` if there is only one record.
 */
export function createRecentChangesBy<Row extends object>(
  field: keyof Row,
  idOf: (row: Row) => Id | undefined = () => '',
) {
  const changes = createRecentChanges<Row>()
  return {
    /** Takes the record as it was before the change, and the fields with their new values. */
    note(before: Row, change: Partial<Row>) {
      const { [field]: old } = before
      const id = String(idOf(before))
      changes.note((row) => (String(idOf(row)) === id && row[field] === old ? { ...row, ...change } : row))
    },
    applyTo: <Answer extends Row | undefined>(answer: Answer) => answer && (changes.applyTo(answer) as Answer),
  }
}

const RETRY_DELAY_MS = 1000

/**
 * Loads data that an action changed at `actedAt`, for changes whose outcome only the server knows. An outdated answer is
 * requested again, until `READ_LAG_MS` after the action.
 */
export async function readAfter<Answer>(
  actedAt: number | undefined,
  read: () => Promise<Answer>,
  isOutdated: (answer: Answer) => boolean,
): Promise<Answer> {
  const answer = await read()
  if (!actedAt || Date.now() - actedAt > READ_LAG_MS || !isOutdated(answer)) return answer
  await pause(RETRY_DELAY_MS)
  return readAfter(actedAt, read, isOutdated)
}

/** When an action of the user may last have created an order, an application or the like. */
let placedAt = 0
/** `useAction` calls this after each request that was booked, or may have been. */
export const noteNewOrder = () => void (placedAt = Date.now())

/**
 * Loads an order that the user may have just placed. For some seconds, the server may still answer that there is no such order,
 * so it is asked again.
 */
export function readNewOrder<Order>(read: () => Promise<Order | undefined>): Promise<Order | undefined> {
  async function readIfThere() {
    try {
      return await read()
    } catch (failure) {
      const code = failure instanceof RequestFailure && failure.reply?.code
      if (!code || code === SESSION_EXPIRED || Date.now() - placedAt > READ_LAG_MS) throw failure
      silenceFailure(failure)
    }
  }
  return readAfter(placedAt, readIfThere, (order) => !order)
}
