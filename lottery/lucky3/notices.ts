/** The notices that lucky3 pages get on the live channel. */

/** Announces that the next round has opened. Its content is not used. */
export type NextRoundNotice = unknown

/** Announces what the user has won in the last round, in lucky envelopes. */
export interface DrawResultNotice {
  winAllLuckyYaroAmount: string | number
  winDetails: {
    betType: number
    betValue: string | number
    /** How many times the user has bet on this option. */
    betTimes: number
    winLuckyYaroAmount: string | number
  }[]
  betPeriod: string | number
  betPeriodRound: string | number
}
