/*
 * Describes the prices and records of boosts, and creates the requests to buy, use and list them.
 * Requests made with `results` resolve to the result only, while those made with `get` and `post`
 * give a ref of the whole reply.
 */
import {
  alwaysList,
  type Amount,
  type CoinBalance,
  type Id,
  type Moment,
  type PageQuery,
  type PageResult,
} from '#common'
import { get, post, results } from '#shell/server'
import type { TicketCode } from '../tickets/requests'

/** The price of a boost in USDT and in Brix, and the value of one Brix in USDT. */
export interface DonatePrice {
  uprice?: Amount
  /**
   * `boostTotal` rounds this down to 4 decimals before it multiplies: 3 boosts at 1.23456 cost
   * 1.2345 × 3 = 3.7035.
   */
  brixPrice?: Amount
  brix2uRate?: Amount
}

export interface Donation {
  donateTimes: number
  coinType: number
}

export interface DonationRecord extends Donation {
  id: string
  createAt: Moment
  donateAmount?: Amount
  couponCount?: number
}

export const UserBalanceListAPI = alwaysList(post<CoinBalance[], { coinTypes: number[] }>('/user/balance/list'))
export const DonatePriceAPI = get<DonatePrice>('/lottery/donate/price')
export const DonateAPI = results.post<unknown, Donation>('/lottery/donate')
export const DonateUseAPI = alwaysList(results.post<TicketCode[], Donation>('/lottery/donate/use'))

export const MyDonateStatisticsAPI = results.get<{ allDonateTimes?: Id }>('/lottery/my/donate/statistics')
export const MyDonatePageAPI = results.post<PageResult<DonationRecord>, PageQuery>('/lottery/my/donate/page')
export const DonateDetailAPI = results.getBy<DonationRecord>('/lottery/donate/detail/')
