import type { Amount } from '#common/server/records'

/** What a bill may tell besides its amount; which of it a bill has depends on its kind of business. */
export interface BillDetails {
  description?: string
  /** The record that caused the bill: an envelope, an order, a stake. */
  associationId?: string | number
  businessId?: string | number
  /** The amount before fees, where it differs. */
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
  /** Never negative: `operationType` tells the direction. */
  amount: string
  /** 1 = came in, 0 = went out. */
  operationType: 0 | 1
  businessType: number
  createAt: number
}

export interface Booking extends BillDetails {
  coinType: number
  /** Positive when it comes in, negative when it goes out. */
  amount: Amount
  businessType: number
  /** Now, when left out. */
  createAt?: number
  /** Takes the amount out of what was frozen before. */
  frozen?: boolean
}
