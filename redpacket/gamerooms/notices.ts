/** The notices that a game room gets on the live channel. */

/** Comes when a round's envelope is sent, and again with the same `id` when its luck king is known. */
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

/** Doesn't say which room it is about. */
export interface RoomStatusNotice {
  /** Truthy when a game has started; otherwise a room has changed in another way. */
  status?: boolean | number | null
}
