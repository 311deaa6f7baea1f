import { createChanges } from '#common'

/** The lists of orders are kept while other pages show, and start afresh after a change. */
export const { edition: listEdition, note: restartLists } = createChanges()
