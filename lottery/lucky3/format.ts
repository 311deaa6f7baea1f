import { readTime, type Id } from '#common'
import { periodName } from '#shell/format'
import { t } from '#shell/i18n'
import type { RoundName } from './replies'
import { betValueLabel } from './types'

/** The day of a period. As a number, 20261226 would be read as milliseconds. */
export const periodDay = (betPeriod: Id | null | undefined) => readTime(String(betPeriod ?? ''))

export const roundText = ({ betPeriod, betPeriodRound }: { betPeriod?: Id; betPeriodRound?: Id }) =>
  `${periodName(betPeriod)} #${betPeriodRound ?? '--'}`

/** The same, with the period as YYYYMMDD however the server writes it. */
export const roundOfDayText = ({ betPeriod, betPeriodRound }: RoundName) =>
  roundText({ betPeriod: periodDay(betPeriod)?.format('YYYYMMDD') ?? betPeriod, betPeriodRound })

/** A round in one value, as the address of a win carries it. */
export const roundKey = ({ betPeriod, betPeriodRound }: RoundName) => `${betPeriod}#${betPeriodRound}`

/** An option's name in the user's language; its bare value where it has none. */
export function optionName(betType: number, betValue: Id): string {
  const key = betValue ? betValueLabel(betType, String(betValue)) : undefined
  return key ? t(key) : String(betValue ?? '--')
}
