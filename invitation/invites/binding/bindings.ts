import { createChanges } from '#common'
import { readAfter } from '#shell/readAfter'

/** Tells both tabs that show the inviter about a binding, so that they load it again. */
export const { edition: bindingEdition, note: noteBinding } = createChanges()

let boundAt: number | undefined

export function noteBound() {
  boundAt = Date.now()
  noteBinding()
}

/** Loads the inviter with `read`. Retries if the answer lacks an inviter who has just been bound. */
export const readInviter = <Answer>(read: () => Promise<Answer>, isBound: (answer: Answer) => unknown) =>
  readAfter(boundAt, read, (answer) => !isBound(answer))
