/** A question that has been open for so many milliseconds holds up no other. */
const PATIENCE = 2000

interface Question<Answer> {
  text: string
  answer: Promise<Answer | undefined>
  /** Answered, or out of patience. */
  turnEnds: Promise<unknown>
  isOverdue: boolean
  /** The answer to another question may still come. */
  isInDoubt: boolean
}

/** Puts questions to one handler one at a time. Of those that wait, only the newest is asked; the others get nothing. */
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

    // The first answer after an overdue question may be the late one to that: then only a second one counts.
    const isInDoubt = open !== undefined && (open.text !== text || open.isInDoubt)
    const answer = ask(data)
      .then((first) => (isInDoubt && open === question ? ask(data) : first))
      .finally(() => open === question && (open = undefined))
    const patience = new Promise((resolve) => setTimeout(() => resolve((question.isOverdue = true)), PATIENCE))
    const question: Question<Answer> = {
      text,
      answer,
      turnEnds: Promise.race([answer, patience]),
      isOverdue: false,
      isInDoubt,
    }
    open = question
    return answer
  }
}
