/*
 * Loads the slot prices, quotas and balances of a City, and orders further slots.
 */
import type { Amount, Id } from '#common'
import { post } from '#shell/server'
import type { PayTerms } from '../requests'

/**
 * `unitPrice` builds keys such as `superBrixUnit` from these values, so they must match the field
 * names of `CityUpgradeInfo`.
 */
export type SlotType = 'normal' | 'super'

export interface CityUpgradeInfo {
  normalBrixUnit?: Amount
  normalUsdtUnit?: Amount
  superBrixUnit?: Amount
  superUsdtUnit?: Amount
  discount?: Amount
  exchangeRate?: Amount
  /**
   * For both slot types, the `RelationCount` is what is used and the `CityGroupCount` is the
   * quota.
   */
  normalGroupRelationCount?: number
  normalCityGroupCount?: number
  superGroupRelationCount?: number
  superCityGroupCount?: number
  brixBalance?: Amount
  usdtBalance?: Amount
}

export interface SlotPurchase extends PayTerms {
  cityId: string
  upgradeCount: number
  /** The price of one slot. */
  price?: Amount
  /** 2 = regular slots, 3 = super slots. */
  orderType: 2 | 3
}

export const cityUpgrade = post<CityUpgradeInfo, { cityId: string }>('/city/home/cityUpgrade')
/** Returns the id of the new order. */
export const commitUpgrade = post<Id, SlotPurchase>('/city/home/commitUpgrade')
