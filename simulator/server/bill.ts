import type { Amount } from '#common/server/records'

/** Optional details of a bill. Which of them are set depends on its `businessType`. */
export interface BillDetails {
  description?: string
  /** The record that caused the bill, such as an envelope, an order or a stake. */
  associationId?: string | number
  businessId?: string | number
  /** The amount before fees, if it differs from `amount`. */
  originAmount?: string
  fromAddr?: string
  toAddr?: string
  txHash?: string
  chain?: string
  redPacketFeeRate?: Amount
  redPacketGameFee?: Amount
  costFee?: Amount
  extra?: {
    toUser?: { displayName: string; portrait: string }
    fromUser?: { displayName: string; portrait: string }
    remark?: string
  }
}

export interface Bill extends BillDetails {
  id: number
  coinType: number
  /** The coin's symbol. */
  coin: string
  /** Never negative: `operationType` gives the direction. */
  amount: string
  /** 1 = money in, 0 = money out. */
  operationType: 0 | 1
  businessType: number
  createAt: number
}

export interface Booking extends BillDetails {
  coinType: number
  /** Positive for money in, negative for money out. */
  amount: Amount
  businessType: number
  /** Default: now. */
  createAt?: number
  /** Changes the frozen balance instead of the available one. */
  frozen?: boolean
}
