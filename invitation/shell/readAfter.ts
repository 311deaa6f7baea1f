import { READ_LAG_MS } from '#common/server/recentChanges'
import { pause } from '#common/timeout'

const PAUSE_MS = 1000

/** Reads what an action has changed. While the answer may still be the old one, reads it again. */
export async function readAfter<Answer>(
  actedAt: number | undefined,
  read: () => Promise<Answer>,
  isOld: (answer: Answer) => boolean,
): Promise<Answer> {
  const answer = await read()
  if (!actedAt || Date.now() - actedAt > READ_LAG_MS || !isOld(answer)) return answer
  await pause(PAUSE_MS)
  return readAfter(actedAt, read, isOld)
}
