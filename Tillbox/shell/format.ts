import { BigNumber } from 'bignumber.js'
import { readTime, type Moment } from '#common/format/time'
import type { Amount, CoinBalance } from '#common/server/records'
import { language } from '#shell/i18n'
import { t } from './i18n'

export { shortenAddress } from '#common/format/shorten'

/** What stands between a name and its value. */
export const colon = () => (language() === 'zh' ? '：' : ': ')

/** Thousands and millions with their letter. */
export function formatNumPopularity(value: number): number | string {
  const short = (unit: number, letter: string) => new BigNumber(value).div(unit).decimalPlaces(2).toFixed() + letter
  if (value > 1e6) return short(1e6, 'M')
  if (value > 1e3) return short(1e3, 'K')
  return value
}

/** How much of `total` is done, in percent. */
export function getProgressRate(total: Amount, part: Amount | undefined): number {
  const rate = new BigNumber(part || 0).div(total).times(100).decimalPlaces(2)
  return rate.isFinite() ? rate.toNumber() : 0
}

/** What a list of coins is worth, in USD. */
export function getMyTotalUSD(coins: { userBalanceInfoVo?: Pick<CoinBalance, 'totalWorth'> }[]): number {
  return coins
    .reduce((sum, { userBalanceInfoVo }) => {
      const worth = new BigNumber(userBalanceInfoVo?.totalWorth || 0)
      return worth.isFinite() ? sum.plus(worth) : sum
    }, new BigNumber(0))
    .toNumber()
}

/** An account with its middle hidden; of an e-mail address, the middle of the name. */
export function formatAccount(account: string | undefined): string {
  if (!account) return '--'
  const [name, domain] = account.split('@')
  return domain === undefined
    ? `${account.slice(0, 4)}****${account.slice(-4)}`
    : `${name.slice(0, 3)}****${name.slice(-4)}@${domain}`
}

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** From when on, in which unit, and the number that is said. */
const STEPS = [
  [3 * DAY, 'TQ', 3],
  [DAY, 'TQ', 1],
  [10 * HOUR, 'XSQ', 10],
  [5 * HOUR, 'XSQ', 5],
  [3 * HOUR, 'XSQ', 3],
  [HOUR, 'XSQ', 1],
  [30 * MINUTE, 'FZQ', 30],
  [10 * MINUTE, 'FZQ', 10],
  [3 * MINUTE, 'FZQ', 3],
] as const

/** How long ago something was, in few steps; after five days, the day. */
export function formatTime(moment: Moment): string {
  const time = readTime(moment)
  const elapsed = time ? Date.now() - time.valueOf() : 0
  if (!time || elapsed <= MINUTE) return t('GG')
  if (elapsed >= 5 * DAY) return time.format('YYYY-M-D')
  const [, key, data] = STEPS.find(([from]) => elapsed >= from) ?? ([0, 'FZQ', 1] as const)
  const text = t(key, { data })
  // Of the four languages only English has a plural here.
  return data === 1 ? text.replace(/s ago$/, ' ago') : text
}
