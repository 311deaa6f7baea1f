/** For so many milliseconds after an action, the server may still answer as it would have before. */
const READ_LAG_MS = 10_000
const PAUSE_MS = 1000

/** Reads what an action has changed, and reads it again while the answer is still the old one. */
export async function readAfter<Answer>(
  actedAt: number | undefined,
  read: () => Promise<Answer>,
  isOld: (answer: Answer) => boolean,
): Promise<Answer> {
  const answer = await read()
  if (!actedAt || Date.now() - actedAt > READ_LAG_MS || !isOld(answer)) return answer
  await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
  return readAfter(actedAt, read, isOld)
}
