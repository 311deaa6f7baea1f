/** A box that is `closed` is still in progress, but takes no more participations. */
export const LuckyBoxActivityStatus = { open: 1, closed: 2, drawn: 3, dissolved: 4 } as const

export const LuckyBoxLotteryType = { paid: 1, free: 2 } as const

export const LuckyJoinOrderStatus = { nothing: 1, won: 2 } as const

/** The limits per token: of the price of a participation, and of what a winner gets. */
export const LimitKey = { price: 'RED_PACKET_ACTIVITY_JOIN_PAY', prize: 'RED_PACKET_ACTIVITY_AWARD_ITEM_PAY' } as const
