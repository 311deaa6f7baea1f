/*
 * Puts what differs between the reward boards into one table, so that the functions here need no
 * cases. `newAwards` pairs a reward with its kind, and `shareReward` and `markGreeted` take such a
 * pair. `newAwards` and `markGreeted` share marks in the phone's storage, with the reward's period
 * as the key.
 */
import { getItem, resultOf, setItem } from '#common'
import { host } from '#shell/host'
import { pick } from '../parts/format'
import * as api from './requests'

/** The differences between weekly, monthly and daily rewards, by `rankRecordType`. */
export const REWARD_KINDS = {
  1: {
    period: 'rewardWeek',
    value: 'weekLuckyValue',
    handler: 'rankRewardShare',
    businessType: 53,
    title: '幸运值周排行',
    labels: ['周榜上榜次数', '累积获得周榜奖励'],
    last: api.UserLastAwardAPI,
    statistics: api.UserWeekRewardAPI,
    records: api.UserWeekRecordAPI,
  },
  2: {
    period: 'rewardPeriodYearMonth',
    value: 'monthLuckyValue',
    handler: 'rankMonthRewardShare',
    businessType: 63,
    title: '幸运值月排行',
    labels: ['月榜上榜次数', '累积获得月榜奖励'],
    last: api.UserLastMonthAwardAPI,
    statistics: api.UserMonthRewardAPI,
    records: api.UserMonthRecordAPI,
  },
  4: {
    period: 'rewardDaily',
    value: 'dailyLuckyValue',
    handler: 'rankDayRewardShare',
    businessType: 74,
    title: '幸运值日排行',
    labels: ['日榜上榜次数', '累积获得日榜奖励'],
    last: api.UserLastDayAPI,
    statistics: api.UserDayRewardAPI,
    records: api.UserDayRecordAPI,
  },
} as const

/**
 * `as const` keeps `period` and `value` as exact field names, which is what lets
 * `reward[kind.period]` pass the type check.
 */
export type RewardKind = (typeof REWARD_KINDS)[keyof typeof REWARD_KINDS]

export interface Award {
  kind: RewardKind
  reward: api.RankReward
}

/**
 * The cast only quiets the compiler. A number outside the table, such as 3, gives undefined, so
 * callers must handle that.
 */
export const kindOf = (type?: number): RewardKind | undefined => REWARD_KINDS[type as keyof typeof REWARD_KINDS]

/**
 * The host gets the period and value under the field names of the reward's own board, such as
 * `rewardWeek` and `weekLuckyValue` for a week.
 */
export const shareReward = ({ kind: { handler, period, value }, reward }: Award) =>
  host.tell(
    handler,
    pick(reward, [
      'id',
      'userId',
      'userAddress',
      period,
      'rewardRank',
      value,
      'rewardPercent',
      'rewardAmount',
      'coinType',
      'rewardPeriod',
    ]),
  )

const periodOf = ({ kind, reward }: Award) => String(reward[kind.period] ?? '')

/** The rewards of the last week, month and day for which this phone has not shown a popup yet. */
export async function newAwards(): Promise<Award[]> {
  const asked = Object.values(REWARD_KINDS).map(async (kind) => {
    // A failed request counts as no reward, so that it doesn't hide the rewards of the other
    // boards.
    const reward = await resultOf(kind.last()).catch(() => undefined)
    return reward ? [{ kind, reward }] : []
  })
  // The requests run together, but the result keeps the table's order: week, month, day. A reward
  // without a period is dropped, as it has no key for its mark.
  return (await Promise.all(asked)).flat().filter((award) => periodOf(award) && !getItem(periodOf(award)))
}

/**
 * Until this is called, `newAwards` returns the same reward again.
 */
export const markGreeted = (award: Award) => setItem(periodOf(award), true)
