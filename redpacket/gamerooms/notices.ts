/** The notices that a game room gets on the live channel. */

/**
 * Arrives when a round's envelope is sent. Arrives again with the same `id` when the round's luck king is known, the
 * player who sends the next round.
 */
export interface RoomRecordNotice {
  id: string | number
  gameRound: number
  luckyUserId?: string | null
  luckyUserAddress?: string | null
  recordMsgPojo: { sendUserId: string; redPacketId: string; coinType: number }
}

export interface RoomMemberNotice {
  /** True when the user has joined, false when they have left. */
  joinOrLeave: boolean
  userId: string
}

/** Arrives when any room has changed. The notice doesn't say which room it is about. */
export interface RoomStatusNotice {
  /** Truthy when a game has started; otherwise a room has changed in another way. */
  status?: boolean | number | null
}
