import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { post, postBare } from '#shell/server'

/** The agency (MCN) that the user belongs to; without `mcnId`, none. */
export interface McnBelong {
  mcnId?: Id
  mcnName?: string
}

export interface McnContractInfo {
  /** No new agency can be signed until `lockExpireAt`. */
  locked?: boolean
  lockExpireAt?: Moment
  effectiveContractCount?: number
}

export interface McnContract {
  id: Id
  mcnName?: string
  /** 1 = in effect, 2 = terminated. */
  contractStatus?: number
  startTime?: Moment
  endTime?: Moment
  terminateTime?: Moment
  /** Who ended it: 0 = the agency, 1 = the platform, 3 = its term. */
  operateType?: number
  /** The anchor's share of a gift's price, as a fraction. */
  divideRate?: Amount
  mcnUserPortrait?: string
  mcnUserDisplayName?: string
  mcnUserAddress?: string
}

export const mcnUserBelong = postBare<McnBelong>('/mcn/user/belong')
export const mcnUserContractInfo = postBare<McnContractInfo>('/mcn/user/contract/info')
export const mcnContractCenter = post<PageResult<McnContract>, PageQuery>('/mcn/contract/center')
export const mcnContractDetail = postBare<McnContract>('/mcn/contract/detail/')
