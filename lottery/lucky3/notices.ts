/** What the live channel tells the lucky3 pages. */

/** The next round has opened. What the notice holds means nothing. */
export type NextRoundNotice = unknown

/** What the user has won in the round just drawn, in lucky envelopes. */
export interface DrawResultNotice {
  winAllLuckyYaroAmount: string | number
  winDetails: {
    betType: number
    betValue: string | number
    /** The user's joins on this option. */
    betTimes: number
    winLuckyYaroAmount: string | number
  }[]
  betPeriod: string | number
  betPeriodRound: string | number
}
