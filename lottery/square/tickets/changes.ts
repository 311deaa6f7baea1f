import { createChanges } from '#common'

/**
 * `MyLottery` is kept alive. After a draw, the home page calls `noteDraw`, so that `MyLottery` reloads when it is shown
 * again.
 */
export const { edition: drawEdition, note: noteDraw } = createChanges()
