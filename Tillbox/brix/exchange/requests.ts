import type { Amount, Id, PageQuery, PageResult } from '#common'
import { get, post } from '#shell/server'
import type { TransferOrder } from '../../assets/coin/requests'

export interface TransferAddition {
  /** The minimum amount of an exchange, in Brix. */
  minTransferCount?: Amount
  /** The address of the swap contract on Ethereum. */
  contractAddress?: string
}

export type TransferRow = TransferOrder & { id: Id }

export interface TransferQuery extends PageQuery {
  /** The time of the request, in milliseconds. */
  queryDate: number
  userAddress: string
}

export const transfer_addition = get<TransferAddition>('/user/coin/transfer/addition')
export const userTransferOrderExchange = post<PageResult<TransferRow>, TransferQuery>('/user/coin/transfer/orderPage')
