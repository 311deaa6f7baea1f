import type { Amount, Moment } from '#common'
import { getBy, postBare } from '#shell/server'

/** A transfer of Brix from Ethereum to BNB Chain. All amounts are in units of 10^-18. */
export interface TransferOrder {
  amount?: Amount
  amountReceive?: Amount
  /** In ETH. */
  amountFee?: Amount
  /** 1 = in progress, 2 = completed, 3 = failed. */
  transferStatus?: number
  createAt?: Moment
  fromUserAddress?: string
  fromTxHash?: string
}

export const userTransferOrderDetail = getBy<TransferOrder>('/user/coin/transfer/')
/** The Brix that the user can still earn from beginner tasks. */
export const getBeginnerRemainRewardApi = postBare<Amount>('/beginner/remain/reward')
