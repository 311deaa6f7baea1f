import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { getBy, post } from '#shell/server'

export interface CityOrder {
  id: Id
  /** 1 = opening, 2 and 3 = regular and super slots, 4 and 5 = upgrade of a regular and a super group. */
  orderType?: number
  coinType?: number
  amount?: Amount
  /** The price of one slot. */
  price?: Amount
  upgradeCount?: number
  payTime?: Moment
}

export type OrderQuery = PageQuery & { queryDate: string; coinType?: number }

export const cityOrderPage = post<PageResult<CityOrder>, OrderQuery>('/city/cityOrderPage')
export const cityOrderDetail = getBy<CityOrder>('/city/cityOrderDetail/')
