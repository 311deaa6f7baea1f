import type { Amount, HostFlag, Id, Moment, PageQuery, PageResult } from '#common'
import { post, postId } from '#shell/server'

export interface GroupUpgradeInfo {
  cityInfo?: { id: Id; logo?: string; cityName?: string; cityCode?: string }
  groupLevel?: number
  /** The term: 0 day, 1 week, 2 month, 3 quarter, 4 year, 100 permanent. */
  mealType?: number
  isDao?: HostFlag
  openTime?: Moment
  endTime?: Moment
  freezeRecord?: { groupLevel?: number; startTime?: Moment; mealType?: number; freezingDays?: number }
}

export interface GroupUpgradeRecord {
  id: Id
  userId: Id
  groupLevel: number
  /** The type of the group: 0 = regular, 1 = super. */
  useGroupType: number
  mealType: number
  effectiveTime: number
  createAt?: Moment
}

export interface GroupLevelInfo {
  groupLevel: number
  groupType: number
  memberUpperLimit: number
}

/** An upgrade package. */
export interface UpgradeMealVo {
  id: Id
  groupLevel: number
  useGroupType?: number
  levelInfo?: GroupLevelInfo
  /** The coin of the price. Only here, 0 is Brix and 1 is USDT. */
  coinType: number | string
  price?: Amount
  /** The share of the price that the user pays. */
  discountRate?: Amount
  /** The value of the current service's remaining time. It is deducted from the price. */
  remainingPrice?: Amount
  /** 1 = can be bought. */
  buyStatus: number
  mealType?: number
  effectiveTime?: number
}

export interface GroupUpgradeMealVo {
  groupLevel: number
  levelInfo?: GroupLevelInfo
  mealList?: UpgradeMealVo[]
}

export interface GroupUpgradeMeals {
  currentGroupLevel?: number
  /** The packages for a group without a City, by level. */
  groupUpgradeMealVos?: GroupUpgradeMealVo[]
  /** The packages for a group in a City. */
  upgradeMealVoList?: UpgradeMealVo[]
}

export const upgradeInfo = postId<GroupUpgradeInfo>('/group/upgrade/info/')
export const upgradeMeal = postId<GroupUpgradeMeals>('/group/upgrade/upgrade/meal/')
export const upgrade = post<unknown, { groupId: string; mealId: Id }>('/group/upgrade/upgrade')
export const upgradeRecord = post<PageResult<GroupUpgradeRecord>, PageQuery & { groupId: string }>(
  '/group/upgrade/record',
)
