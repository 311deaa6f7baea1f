import type { Moment } from '../../../common/format/time'
import type { Amount, Id, PageQuery, PageResult } from '../../../common/server/records'
import { post } from '../../shell/server'

/** An amount that the platform has frozen. */
export interface FrozenOrder {
  /** What the host opens it by. */
  frozenOperateId: Id
  createAt?: Moment
  frozenAmount?: Amount
}

export const FrozenBillPage =
  post<PageResult<FrozenOrder>, PageQuery & { coinType: number }>('/user/balance/frozen/order/page')
