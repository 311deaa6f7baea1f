import type { Moment } from '../../../common/format/time'
import type { Amount, Id, PageQuery, PageResult } from '../../../common/server/records'
import { post } from '../../shell/server'
import type { ReleaseOrder } from '../withdraw/requests'

/** What one month has released. */
export interface ReleaseRecord {
  releaseDate?: Moment
  releaseAmount?: Amount
}

export const WDPledgeDetail = post<ReleaseOrder, { id: Id }>('/withdraw/pledge/detail')
export const WDReleaseList =
  post<PageResult<ReleaseRecord>, PageQuery & { id: Id }>('/withdraw/pledge/release/record')
