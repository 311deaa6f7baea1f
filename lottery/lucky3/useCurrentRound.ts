import { resultOf, useRecord } from '#common'
import { CurrentBetAPI } from './requests'

/**
 * Loads the round that `Lucky3RoundCard` shows. The page calls this, not the card, so that the request starts before
 * the card is built.
 */
export const useCurrentRound = () =>
  useRecord(async () => {
    const reply = await resultOf(CurrentBetAPI())
    // Without a round in the reply, throw: the page then keeps the round that it shows.
    if (!reply?.roundEndTime) throw new Error('The reply holds no round')
    return reply
  })
