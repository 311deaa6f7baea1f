import { decimal, readTime, type Amount, type Moment } from '#common'
import { BeginnerStatus, type BeginnerRewardCount } from './records'

export const DAY_MS = 86_400_000

export const millisecondsLeft = (stopTime: Moment | undefined, now = Date.now()) =>
  (readTime(stopTime)?.valueOf() ?? now) - now

/** The days until `stopTime`, rounded to the nearest whole day. */
export const daysLeft = (stopTime: Moment | undefined, now = Date.now()) =>
  Math.round(millisecondsLeft(stopTime, now) / DAY_MS)

/**
 * Whether to offer the beginner tasks. Until `stopTime`, they are offered unless their reward was received or has expired.
 * After `stopTime`, they are only offered if there is a reward to receive.
 */
export const offersTasks = ({ stopTime, status }: BeginnerRewardCount, now = Date.now()) =>
  millisecondsLeft(stopTime, now) > 0
    ? status !== BeginnerStatus.received && status !== BeginnerStatus.expired
    : status === BeginnerStatus.receivable

export const isNonZero = (amount: Amount | undefined) => !decimal(amount).isZero()

export const unitOf = (rewardCoinType: number | undefined) => (rewardCoinType === 0 ? 'VEMM' : 'BRIX')

/** The level that the user needs to receive a reward. */
export const openingLevel = (activeLevel: number | undefined) => activeLevel || 3

export const inviteLink = (code: string) =>
  `${import.meta.env.VITE_SITE_ADDRESS}?invite=${encodeURIComponent(code)}&channelCode=yaro`

/** How invite and reward lists are loaded: ten rows at a time, until the server returns an empty page. */
export const PAGING = { pageSize: 10, endsOnShortPage: false }
