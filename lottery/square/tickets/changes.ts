import { createChanges } from '#common'

/** My lottery is kept alive. That a period has been drawn is noted here for its next showing. */
export const { edition: drawEdition, note: noteDraw } = createChanges()
