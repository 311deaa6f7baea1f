import { BigNumber } from 'bignumber.js'
import { formatMoment, readTime, type Moment } from '#common/format/time'
import { amountOrDash, withSign, type AmountLike } from '#common/money/amounts'
import type { Amount, Id } from '#common/server/records'
import { t, type Key } from './i18n'

export const dollarText = (amount: AmountLike) => withSign('$', amountOrDash(amount))

/** What came in or went out, with its sign. */
export const changeText = (amount: AmountLike, isGain = true) => withSign(isGain ? '+' : '-', amountOrDash(amount))

export const recordTime = (moment?: Moment) => formatMoment(moment, 'YYYY.MM.DD HH:mm:ss')

export const periodName = (period?: Id | null) => t('{num}期', { num: period ?? '--' })

const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'] as const

/** "12.26 (Saturday)", the date in the given form. */
export function drawDay(moment?: Moment, form = 'MM.DD') {
  const day = readTime(moment)
  return day ? `${day.format(form)} (${t(WEEKDAYS[day.day()])})` : ''
}

const UNITS = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const

/** A lucky value or count: thousands, millions and billions with their letter, never rounded up. */
export function formatCompactAmount(value?: Amount | null): string {
  const amount = new BigNumber(value || 0)
  const [size, letter] = UNITS.find(([from]) => amount.gte(from)) ?? []
  return size
    ? amount.div(size).decimalPlaces(2, BigNumber.ROUND_DOWN).toFixed() + letter
    : amount.decimalPlaces(4, BigNumber.ROUND_DOWN).toFixed()
}

const LONGEST_NICKNAME = 14

/** A nickname for places where many stand side by side: one line, and not endless. */
export function formatUserNickname(nickname: Id): string {
  const letters = Array.from(String(nickname).trim().replace(/\s+/g, ' '))
  return letters.length > LONGEST_NICKNAME ? `${letters.slice(0, LONGEST_NICKNAME - 1).join('')}…` : letters.join('')
}

/** The first and the last day of a month that the server writes as "202612". */
export function getMonthStartAndEnd(yearMonth: string) {
  const month = readTime(yearMonth)
  return {
    firstDay: month?.startOf('month').format('YYYY/MM/DD') ?? '--',
    lastDay: month?.endOf('month').format('YYYY/MM/DD') ?? '--',
  }
}

/** Titles of the kinds of ranking rewards. */
export const recordTitle: Partial<Record<number, Key>> = { 1: '周榜', 2: '月榜', 4: '日榜' }
