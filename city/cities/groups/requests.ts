import type { Id } from '#common'
import { post, postTo } from '#shell/server'

export interface CityGroupRow {
  groupId: Id
  /** Set if the user is a member of the group. */
  status?: number | boolean
}

export interface MyGroupRow {
  groupId: Id
  /** Set if the group is associated with a City. */
  status?: number | boolean
  cityId?: Id
  cityName?: string
}

export type SettledGroups = Partial<Record<'daoList' | 'groupList', CityGroupRow[]>>
export type MyGroups = Partial<
  Record<'ownerDaoList' | 'manageDaoList' | 'ownerGroupList' | 'manageGroupList', MyGroupRow[]>
>

export interface Association {
  groupId: Id
  cityId: string
}

/**
 * The code with which the server refuses `associateGroup` if the City has no free slot. It is one of the `silentCodes`, for
 * which no toast appears.
 */
export const QUOTA_USED_UP = 160014

export const enterGroups = postTo<SettledGroups>('/city/group/enter/groups/')
export const myGroups = post<MyGroups>('/city/group/my/groups')
export const associateGroup = post<unknown, Association>('/city/group/associated/group')
export const disassociateGroup = post<unknown, Association>('/city/group/disassociate/relation')
