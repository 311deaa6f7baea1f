/** What the live channel tells a game room. */

/** A round: once when its envelope is sent, and again under the same `id` when its luck king is known. */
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

/** Names no room: it may be about any. */
export interface RoomStatusNotice {
  /** Truthy when a game has started; otherwise a room has changed in another way. */
  status?: boolean | number | null
}
