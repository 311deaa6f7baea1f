/*
 * Defines the server calls for the ranking boards and for the rewards they bring. `useBoard` first
 * asks for the current week or day and passes that period on to the calls for leaders and reward
 * amounts; months come from the phone's clock instead. The calls for a user's past rewards are
 * grouped by board in `REWARD_KINDS`.
 */
import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { get, getBy, post } from '#shell/server'

/**
 * Serves both for the leaders and for the user's own row. All fields are optional, so `useBoard`
 * can use an empty object when the user has no row.
 */
export interface RankRow {
  userId?: Id
  /** The lucky value on the boards of day, week and month. */
  totalLuckyValue?: Amount
  /** The lucky value on the all-time board. */
  total?: Amount
  lastUpdateTime?: Moment
}

/**
 * `useBoard` turns the two times into a countdown: `endDate` is its end and `curDate` its present.
 */
export interface DatePair {
  endDate?: Moment
  /** The server's time. */
  curDate?: Moment
}

/** A reward has one of the fields `rewardWeek`, `rewardPeriodYearMonth` and `rewardDaily`, depending on its board. */
export interface RankReward {
  id: Id
  userId?: Id
  userAddress?: string
  rewardRank?: number
  rewardPeriod?: string
  /** The amount in Brix. */
  rewardAmount?: Amount
  rewardPercent?: Amount
  coinType: number
  /**
   * The period fields also serve as storage keys in `rewards.ts`, to remember which rewards were
   * shown.
   */
  rewardWeek?: Id
  weekLuckyValue?: Amount
  weekStartDate?: Moment
  weekEndDate?: Moment
  rewardPeriodYearMonth?: Id
  monthLuckyValue?: Amount
  rewardDaily?: Id
  dailyLuckyValue?: Amount
}

export interface RankRewardStatistics {
  rewardTimes?: number
  totalRewardAmount?: Amount
  totalRewardAmountUSDT?: Amount
}

/** The server expects the name `queryWeek` for months too. Months are written as "YYYYMM". */
interface Period {
  queryWeek: Id
}

/**
 * Loads the first page only, so `pageSize` is the length of the board. `WeekRankAPI('12')` posts
 * `pageNum` 1, `pageSize` 20 and `queryWeek` '12'; the all-time board has no period to add.
 */
const leaders = (path: string, pageSize: number, period?: object) =>
  post<PageResult<RankRow>, PageQuery>(path)({ pageNum: 1, pageSize, ...period })

/**
 * The answer must be numeric, since `useBoard` subtracts 1 from it to get the previous week.
 */
export const CurrentWeekAPI = get<Id>('/lottery/rank/cur/week')
export const DatePairAPI = post<DatePair, Period>('/lottery/rank/week/date/pair')
/**
 * `daily` is the server's current day. The day board can't load its leaders without it.
 */
export const DayDatePairAPI = post<DatePair & { daily?: Moment }>('/lottery/rank/day/date/pair')

export const DayRankAPI = (queryDaily: Moment) => leaders('/lottery/rank/day', 10, { queryDaily })
export const WeekRankAPI = (queryWeek: Id) => leaders('/lottery/rank/week', 20, { queryWeek })
export const MonthRankAPI = (queryWeek: string) => leaders('/lottery/rank/month/', 10, { queryWeek })
export const TotalRankAPI = () => leaders('/lottery/rank/all', 20)

export const UserSelfDayRankAPI = get<RankRow>('/lottery/rank/day/self')
/** Pass true for the weekly board, false for the all-time board. */
export const UserSelfRankAPI = getBy<RankRow>('/lottery/rank/week/self/')
export const UserSelfMonthRankAPI = get<RankRow>('/lottery/rank/month/self')

/**
 * The day is called `queryDay` here but `queryDaily` in `DayRankAPI`. The two names are not
 * interchangeable.
 */
export const DayRewardAPI = (queryDay: Moment) =>
  post<Amount, { queryDay: Moment }>('/lottery/rank/day/reward/amount')({ queryDay })
/**
 * The week is optional: `useBoard` leaves it out for the current week and sends it for the
 * previous one.
 */
export const WeekRewardAPI = post<Amount, Partial<Period>>('/lottery/rank/week/reward/amount')
/**
 * Unlike the calls for day and week, this answers with an object, whose `endTime` also ends the
 * month's countdown.
 */
export const MonthRewardAPI = post<{ reward?: Amount; endTime?: Moment }, Period>('/lottery/rank/month/reward/amount')
export const RankTotalRewardAPI = get<Amount>('/lottery/rank/total/reward')

/**
 * These three calls share one answer type, so `newAwards` can treat them alike. The same holds for
 * the statistics and records of day, week and month below.
 */
export const UserLastDayAPI = get<RankReward>('/lottery/rank/pre/day/reward')
export const UserLastAwardAPI = get<RankReward>('/lottery/rank/pre/week/reward')
export const UserLastMonthAwardAPI = get<RankReward>('/lottery/rank/month/pre/reward')

export const UserTotalRewardApi = get<RankRewardStatistics>('/lottery/rank/reward/statistics')
export const UserDayRewardAPI = post<RankRewardStatistics>('/lottery/rank/day/reward/statistics')
export const UserWeekRewardAPI = post<RankRewardStatistics>('/lottery/rank/week/reward/statistics')
export const UserMonthRewardAPI = post<RankRewardStatistics>('/lottery/rank/month/reward/statistics')
export const UserDayRecordAPI = post<PageResult<RankReward>, PageQuery>('/lottery/rank/day/reward/record')
export const UserWeekRecordAPI = post<PageResult<RankReward>, PageQuery>('/lottery/rank/week/reward/record')
export const UserMonthRecordAPI = post<PageResult<RankReward>, PageQuery>('/lottery/rank/month/reward/record')
export const MonthRewardBillIdAPI = post<{ id?: Id }, { associationId: Id; businessType: number }>(
  '/gral/brix/busi/bill/detail',
)
