import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { getBy, post } from '#shell/server'

/** An amount that the platform has frozen. */
export interface FrozenOrder {
  /** The id with which the host opens the details. */
  frozenOperateId: Id
  createAt?: Moment
  frozenAmount?: Amount
}

export const FrozenBillPage = post<PageResult<FrozenOrder>, PageQuery & { coinType: number }>(
  '/user/balance/frozen/order/page',
)
export const get_frozen_id = getBy<Id>('/user/balance/frozen/operate/')
