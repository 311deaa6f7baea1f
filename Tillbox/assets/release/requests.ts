/*
 * Binds two withdrawal endpoints to typed calls: one looks up a single release order by id, the
 * other pages through that order's release records.
 */
import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { post } from '#shell/server'
import type { ReleaseOrder } from '../withdraw/requests'

/** The amount released in one month. */
export interface ReleaseRecord {
  releaseDate?: Moment
  releaseAmount?: Amount
}

export const WDPledgeDetail = post<ReleaseOrder, { id: Id }>('/withdraw/pledge/detail')
export const WDReleaseList = post<PageResult<ReleaseRecord>, PageQuery & { id: Id }>('/withdraw/pledge/release/record')
