/*
 * Defines the status tabs and sub-tabs of the order lists, and turns the chosen ones into the
 * filter of a list request. `filterOf` asks `subTabsOf` which sub-tabs apply, then merges the
 * chosen one's filter.
 */
import { OrderStatus, type OrderFilter } from '../records'

export const ANY_STATUS = -1

export const statuses = [
  { value: ANY_STATUS, title: 'home.QB' },
  { value: OrderStatus.listed, title: 'home.SJZ' },
  { value: OrderStatus.dealt, title: 'home.YCJ' },
  { value: OrderStatus.expired, title: 'home.YGQ' },
  { value: OrderStatus.delisted, title: 'home.YXJ' },
] as const

const ofExpired = [
  { title: 'home.QB', filter: { timeOutReceive: '' } },
  { title: 'home.WLH', filter: { timeOutReceive: false } },
  { title: 'home.YLH', filter: { timeOutReceive: true } },
] as const

const ofReceived = [
  { title: 'home.QB', filter: { orderStatus: '' } },
  { title: 'home.YGQ', filter: { orderStatus: OrderStatus.expired } },
  { title: 'home.WGQ', filter: { orderStatus: OrderStatus.listed } },
] as const

export const subTabsOf = (queryType: number, status: number) =>
  queryType === 1 ? ofReceived : status === OrderStatus.expired ? ofExpired : undefined

/**
 * The sub-tab comes last, so its `orderStatus` replaces the one from `status`. Where sub-tabs
 * exist, `subTab` must be a valid index, or reading `filter` throws.
 */
export const filterOf = (queryType: 0 | 1 | 2, status: number, subTab: number): OrderFilter => ({
  queryType,
  ...(status !== ANY_STATUS && { orderStatus: status }),
  ...subTabsOf(queryType, status)?.[subTab].filter,
})
