import { createChanges } from '#common'
import { readAfter } from '#common/server/recentChanges'

/** Call `noteBinding` after binding an inviter. Both tabs that show the inviter watch `bindingEdition` and load again. */
export const { edition: bindingEdition, note: noteBinding } = createChanges()

let boundAt: number | undefined

export function noteBound() {
  boundAt = Date.now()
  noteBinding()
}

/** Loads the inviter with `read`. Loads again if the answer is outdated, and so lacks an inviter who has just been bound. */
export const readInviter = <Answer>(read: () => Promise<Answer>, isBound: (answer: Answer) => unknown) =>
  readAfter(boundAt, read, (answer) => !isBound(answer))
