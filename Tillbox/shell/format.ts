import { BigNumber } from 'bignumber.js'
import { readTime, type Moment } from '#common/format/time'
import type { Amount, CoinBalance } from '#common/server/records'
import { language } from '#shell/i18n'
import { t } from './i18n'

export { shortenAddress } from '#common/format/shorten'

/** The colon between a label and its value. */
export const colon = () => (language() === 'zh' ? '：' : ': ')

/** Shortens thousands and millions: 1.5K, 2M. */
export function formatNumPopularity(value: number): number | string {
  const short = (unit: number, letter: string) => new BigNumber(value).div(unit).decimalPlaces(2).toFixed() + letter
  if (value > 1e6) return short(1e6, 'M')
  if (value > 1e3) return short(1e3, 'K')
  return value
}

/** Returns `part` as a percentage of `total`. */
export function getProgressRate(total: Amount, part: Amount | undefined): number {
  const rate = new BigNumber(part || 0).div(total).times(100).decimalPlaces(2)
  return rate.isFinite() ? rate.toNumber() : 0
}

/** Returns the total value of a list of coins, in USD. */
export function getMyTotalUSD(coins: { userBalanceInfoVo?: Pick<CoinBalance, 'totalWorth'> }[]): number {
  return coins
    .reduce((sum, { userBalanceInfoVo }) => {
      const worth = new BigNumber(userBalanceInfoVo?.totalWorth || 0)
      return worth.isFinite() ? sum.plus(worth) : sum
    }, new BigNumber(0))
    .toNumber()
}

/** Hides the middle of an account. In an e-mail address, only the part before the "@" is shortened. */
export function formatAccount(account: string | undefined): string {
  if (!account) return '--'
  const [name, domain] = account.split('@')
  return domain === undefined
    ? `${account.slice(0, 4)}****${account.slice(-4)}`
    : `${name.slice(0, 3)}****${name.slice(-4)}@${domain}`
}

const MINUTE_MS = 60_000
const HOUR_MS = 60 * MINUTE_MS
const DAY_MS = 24 * HOUR_MS

/** The steps of `formatTime`: the elapsed time from which a step applies, the key of its text, and the number in it. */
const STEPS = [
  [3 * DAY_MS, 'TQ', 3],
  [DAY_MS, 'TQ', 1],
  [10 * HOUR_MS, 'XSQ', 10],
  [5 * HOUR_MS, 'XSQ', 5],
  [3 * HOUR_MS, 'XSQ', 3],
  [HOUR_MS, 'XSQ', 1],
  [30 * MINUTE_MS, 'FZQ', 30],
  [10 * MINUTE_MS, 'FZQ', 10],
  [3 * MINUTE_MS, 'FZQ', 3],
] as const

/** Returns how long ago something was, rounded down to one of the steps. After five days, returns the date. */
export function formatTime(moment: Moment): string {
  const time = readTime(moment)
  const elapsed = time ? Date.now() - time.valueOf() : 0
  if (!time || elapsed <= MINUTE_MS) return t('GG')
  if (elapsed >= 5 * DAY_MS) return time.format('YYYY-M-D')
  const [, key, data] = STEPS.find(([from]) => elapsed >= from) ?? ([0, 'FZQ', 1] as const)
  const text = t(key, { data })
  // Only the English text has a plural.
  return data === 1 ? text.replace(/s ago$/, ' ago') : text
}
