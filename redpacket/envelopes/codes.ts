/** A code from the server or the host. It may come as a number or as text, so codes are compared as numbers. */
export type Code = number | string

/** Kinds of chats from which the pages can be opened. */
export const MsgType = { private: 1, group: 2, post: 3, meeting: 4 } as const

export const RedPacketType = {
  private: 1,
  lucky: 2,
  normal: 3,
  exclusive: 4,
  postNormal: 5,
  postLucky: 6,
  chain: 7,
  luckyBox: 8,
  meetingNormal: 9,
  meetingLucky: 10,
} as const

/** The pages treat `untouched` and `partlyClaimed` alike. Whether an envelope has expired is a separate field. */
export const RedPacketStatus = { untouched: 1, partlyClaimed: 2, allClaimed: 3 } as const

export const ClaimConditionType = {
  anyone: 1,
  followSender: 2,
  followCity: 3,
  joinGroup: 4,
  like: 5,
  repost: 6,
  comment: 7,
} as const

/** A claim is `waiting` until the user has kept the envelope's condition for the required time. */
export const ClaimStatus = { waiting: 1, credited: 2, returned: 3 } as const

export const ReplyCode = { notInGroup: 180018 } as const

/** Kinds of bans. Users with the ban `envelopes` can't create game rooms and lucky boxes either. */
export const BanSubType = { envelopes: 4 } as const

export const isOneOf = (code: Code | null | undefined, ...codes: number[]) => codes.includes(Number(code))

/** Whether the shares of an envelope of this type differ in size. */
export const isLucky = (type: Code | undefined) =>
  isOneOf(type, RedPacketType.lucky, RedPacketType.postLucky, RedPacketType.chain, RedPacketType.meetingLucky)

export const claimTone = (status: Code | undefined) =>
  (['quiet', 'waiting', 'good', 'bad'] as const)[Number(status)] ?? 'quiet'
