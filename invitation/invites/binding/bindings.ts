import { createChanges } from '#common'
import { readAfter } from '#shell/readAfter'

/** Two tabs offer the binding and show the inviter: both follow a binding, whichever it began on. */
export const { edition: bindingEdition, note: noteBinding } = createChanges()

let boundAt: number | undefined

export function noteBound() {
  boundAt = Date.now()
  noteBinding()
}

/** Reads who the inviter is. */
export const readInviter = <Answer>(read: () => Promise<Answer>, isBound: (answer: Answer) => unknown) =>
  readAfter(boundAt, read, (answer) => !isBound(answer))
