import { decimal, readTime, type Amount, type Moment } from '#common'
import { BeginnerStatus, type BeginnerRewardCount } from './records'

export const DAY = 86_400_000

export const timeLeft = (stopTime: Moment | undefined, now = Date.now()) => (readTime(stopTime)?.valueOf() ?? now) - now

/** To the nearest whole day. */
export const daysLeft = (stopTime: Moment | undefined, now = Date.now()) => Math.round(timeLeft(stopTime, now) / DAY)

/** While the period runs and its reward is still open; after it, only while that waits to be received. */
export const offersTasks = ({ stopTime, status }: BeginnerRewardCount, now = Date.now()) =>
  timeLeft(stopTime, now) > 0
    ? status !== BeginnerStatus.received && status !== BeginnerStatus.expired
    : status === BeginnerStatus.receivable

export const isPresent = (amount: Amount | undefined) => !decimal(amount).isZero()

export const unitOf = (rewardCoinType: number | undefined) => (rewardCoinType === 0 ? 'VEMM' : 'BRIX')

/** The user level at which a reward opens. */
export const openingLevel = (activeLevel: number | undefined) => activeLevel || 3

export const inviteLink = (code: string) =>
  `${import.meta.env.VITE_SITE_ADDRESS}?invite=${encodeURIComponent(code)}&channelCode=yaro`

/** Invite and reward lists come ten at a time, until a page is empty. */
export const PAGING = { pageSize: 10, endsOnShortPage: false }
