import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { post } from '#shell/server'

/** 1 = gained, 0 = used. */
export type Direction = 0 | 1

/** A change of the amount that can be withdrawn without a fee. */
export interface QuotaRecord {
  id: Id
  /** What caused the change: see `causes.ts`. */
  billType?: number
  operationType: Direction
  /** Never negative. `operationType` says whether the quota was gained or used. */
  quota?: Amount
  /** The coin that a withdrawal was paid out in. */
  toCoinSymbol?: string
  /** The id of the order that caused the change. */
  associationId?: Id | null
  createAt?: Moment
}

export const WithdrawQuotaPage = post<
  PageResult<QuotaRecord>,
  PageQuery & { coinType: number; operationType: Direction }
>('/free/withdraw/quota/page')
export const WithdrawQuotaDetail = post<QuotaRecord, { id: Id }>('/free/withdraw/quota/record/info')
