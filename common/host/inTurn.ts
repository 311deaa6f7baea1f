/** If a question isn't answered after this, the next one is sent. */
const TURN_TIMEOUT_MS = 2000

interface Question<Answer> {
  text: string
  answer: Promise<Answer | undefined>
  /** Resolves when the question is answered or has timed out. */
  turnEnds: Promise<unknown>
  /** Whether the question has timed out. */
  isOverdue: boolean
  /** Whether the next answer may belong to an earlier question that has timed out. */
  isInDoubt: boolean
}

/** Makes sure that `ask` is called with one question at a time. See `Host.askInTurn`. */
export function inTurn<Data, Answer>(ask: (data: Data) => Promise<Answer | undefined>) {
  let open: Question<Answer> | undefined
  let newest = 0

  return async (data: Data): Promise<Answer | undefined> => {
    const own = ++newest
    const text = JSON.stringify(data)
    if (open?.text === text && !open.isOverdue) {
      const { answer, turnEnds } = open
      await turnEnds
      if (!open) return answer
    } else if (open) await open.turnEnds
    if (own !== newest) return undefined

    // The first answer may belong to an earlier question that has timed out. If so, ask again and use the second answer.
    const isInDoubt = open !== undefined && (open.text !== text || open.isInDoubt)
    const answer = ask(data)
      .then((first) => (isInDoubt && open === question ? ask(data) : first))
      .finally(() => open === question && (open = undefined))
    const timeout = new Promise((resolve) => setTimeout(() => resolve((question.isOverdue = true)), TURN_TIMEOUT_MS))
    const question: Question<Answer> = {
      text,
      answer,
      turnEnds: Promise.race([answer, timeout]),
      isOverdue: false,
      isInDoubt,
    }
    open = question
    return answer
  }
}
