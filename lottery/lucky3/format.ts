import { readTime, type Id } from '#common'
import { periodName } from '#shell/format'
import { t } from '#shell/i18n'
import type { RoundName } from './replies'
import { betValueLabel } from './types'

/**
 * The date of a period. The period is converted to a string first, since a number such as 20261226 would be read as
 * milliseconds.
 */
export const periodDay = (betPeriod: Id | null | undefined) => readTime(String(betPeriod ?? ''))

/** The name of a round, as shown to the user. */
export const roundText = ({ betPeriod, betPeriodRound }: { betPeriod?: Id; betPeriodRound?: Id }) =>
  `${periodName(betPeriod)} #${betPeriodRound ?? '--'}`

/** Like `roundText`, but always with the period as YYYYMMDD. */
export const roundOfDayText = ({ betPeriod, betPeriodRound }: RoundName) =>
  roundText({ betPeriod: periodDay(betPeriod)?.format('YYYYMMDD') ?? betPeriod, betPeriodRound })

/** A string that identifies a round. It is also part of the URL of the page that shows a win. */
export const roundKey = ({ betPeriod, betPeriodRound }: RoundName) => `${betPeriod}#${betPeriodRound}`

/** The translated name of an option, or its value if it has no name. */
export function optionName(betType: number, betValue: Id): string {
  const key = betValue ? betValueLabel(betType, String(betValue)) : undefined
  return key ? t(key) : String(betValue ?? '--')
}
