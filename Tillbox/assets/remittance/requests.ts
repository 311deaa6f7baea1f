import type { Id } from '#common'
import { post } from '#shell/server'
import type { RemittanceOrder } from '../identity/requests'
import type { PayoutWay } from './payoutWays'

export interface RemittanceApplication {
  /** In USDT. */
  withdrawAmount: string
  collectionAccount: string
  accountType: PayoutWay['type']
}

/** Resolves to the id of the new order. */
export const remittance_apply = post<Id | null, RemittanceApplication>('/remittance/apply')
export const remittance_detail = post<RemittanceOrder, { id: Id }>('/remittance/record/detail')
/** Confirms that the user has received the money. */
export const remittance_verify = post<unknown, { id: Id }>('/remittance/verify')
