/** A `closed` box is still in progress, but can't be joined any more. */
export const LuckyBoxActivityStatus = { open: 1, closed: 2, drawn: 3, dissolved: 4 } as const

export const LuckyBoxLotteryType = { paid: 1, free: 2 } as const

export const LuckyJoinOrderStatus = { nothing: 1, won: 2 } as const

/**
 * The server has limits for two amounts: the price of a participation, and the prize of each winner. These keys request
 * them.
 */
export const LimitKey = { price: 'RED_PACKET_ACTIVITY_JOIN_PAY', prize: 'RED_PACKET_ACTIVITY_AWARD_ITEM_PAY' } as const
