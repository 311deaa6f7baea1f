import { resultOf, useRecord } from '#common'
import { CurrentBetAPI } from './requests'

/** Loads the round for `Lucky3RoundCard`. It is called by the page, so that the request starts before the card is built. */
export const useCurrentRound = () =>
  useRecord(async () => {
    const reply = await resultOf(CurrentBetAPI())
    // Fail, so that the round on screen stays.
    if (!reply?.roundEndTime) throw new Error('The reply holds no round')
    return reply
  })
