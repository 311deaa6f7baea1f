/*
 * Turns the time left until a moment into a short text of at most two units.
 */
import { readTime, type Moment } from '#common'
import { joined, t, type Key } from '#shell/i18n'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/**
 * A moment that can't be read counts as 0 and gives '---', as does less than a second. 90 minutes
 * give 01 and 30.
 */
export function timeLeftText(timeOut: Moment, now = Date.now()): string {
  const left = (readTime(timeOut)?.valueOf() ?? 0) - now
  const count = (units: number, key: Key) => joined(String(Math.floor(units)).padStart(2, '0'), t(key))
  if (left > 365 * DAY) return t('home.YNYS')
  if (left >= DAY) return joined(count(left / DAY, 'home.TIAN'), count((left % DAY) / HOUR, 'home.XIAOS'))
  if (left >= HOUR) return joined(count(left / HOUR, 'home.XIAOS'), count((left % HOUR) / MINUTE, 'home.FENZ'))
  if (left >= MINUTE) return count(left / MINUTE, 'home.FENZ')
  return left >= SECOND ? count(left / SECOND, 'home.MIAO') : '---'
}
