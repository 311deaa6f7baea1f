import { READ_LAG_MS } from '#common/server/recentChanges'
import { pause } from '#common/timeout'

const RETRY_DELAY_MS = 1000

/**
 * Loads data that an action changed at `actedAt`. The server's reads lag behind its writes for some seconds. During this
 * time, an outdated answer is requested again.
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
