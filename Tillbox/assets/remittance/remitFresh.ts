import { createChanges } from '#common'

/** The list of remittances is kept while other pages show, and loads again at once after a change. */
export const { edition: remitEdition, note: remitFresh } = createChanges()
