import { resultOf, useRecord } from '#common'
import { CurrentBetAPI } from './requests'

/** The round that `Lucky3RoundCard` shows. The page holds it, so as to ask for it before anything is built. */
export const useCurrentRound = () =>
  useRecord(async () => {
    const told = await resultOf(CurrentBetAPI())
    // Failing keeps the round that is shown.
    if (!told?.roundEndTime) throw new Error('The reply holds no round')
    return told
  })
