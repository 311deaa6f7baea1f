import { createChanges } from '#common'

/** Two tabs offer the binding and show the inviter: both follow a binding, whichever it began on. */
export const { edition: bindingEdition, note: noteBinding } = createChanges()
