import { BigNumber } from 'bignumber.js'
import { formatMoment, readTime, type Moment } from '#common/format/time'
import { amountOrDash, withSign, type AmountLike } from '#common/money/amounts'
import type { Amount, Id } from '#common/server/records'
import { t, type Key } from './i18n'

export const dollarText = (amount: AmountLike) => withSign('$', amountOrDash(amount))

/** An amount with a plus or minus sign. */
export const changeText = (amount: AmountLike, isGain = true) => withSign(isGain ? '+' : '-', amountOrDash(amount))

export const recordTime = (moment?: Moment) => formatMoment(moment, 'YYYY.MM.DD HH:mm:ss')

export const periodName = (period?: Id | null) => t('{num}期', { num: period ?? '--' })

const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'] as const

/** A date with its weekday, such as "12.26 (Saturday)". */
export function drawDay(moment?: Moment, form = 'MM.DD') {
  const day = readTime(moment)
  return day ? `${day.format(form)} (${t(WEEKDAYS[day.day()])})` : ''
}

const UNITS = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const

/** Shortens large numbers, such as 1.99M. Always rounds down. */
export function formatCompactAmount(value?: Amount | null): string {
  const amount = new BigNumber(value || 0)
  const [size, letter] = UNITS.find(([from]) => amount.gte(from)) ?? []
  return size
    ? amount.div(size).decimalPlaces(2, BigNumber.ROUND_DOWN).toFixed() + letter
    : amount.decimalPlaces(4, BigNumber.ROUND_DOWN).toFixed()
}

const MAX_NICKNAME_LENGTH = 14

/** Shortens a nickname for lists and running texts, and puts it on one line. */
export function formatUserNickname(nickname: Id): string {
  const letters = Array.from(String(nickname).trim().replace(/\s+/g, ' '))
  return letters.length > MAX_NICKNAME_LENGTH
    ? `${letters.slice(0, MAX_NICKNAME_LENGTH - 1).join('')}…`
    : letters.join('')
}

/** The first and last day of a month, given as "202612". */
export function getMonthStartAndEnd(yearMonth: string) {
  const month = readTime(yearMonth)
  return {
    firstDay: month?.startOf('month').format('YYYY/MM/DD') ?? '--',
    lastDay: month?.endOf('month').format('YYYY/MM/DD') ?? '--',
  }
}

/** The titles of the ranking rewards, by `rankRecordType`. */
export const recordTitle: Partial<Record<number, Key>> = { 1: '周榜', 2: '月榜', 4: '日榜' }
