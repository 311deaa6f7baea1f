import type { Amount, Id, Moment } from '#common'
import { alwaysList, recordOf, resultOf } from '#common/server/results'
import { READ_LAG_MS } from '#common/server/recentChanges'
import { post } from '#shell/server'
import type { Code } from '../envelopes/codes'
import { RoomCancelType, RoomStatus } from './codes'

export interface RoomMember {
  /** Missing if the seat is empty. */
  userId?: Id | null
  gameResultLabel?: Code
  luckyPlayer?: boolean
  totalClaimAmount?: Amount
  gamePayAmount?: Amount
}

export interface GameRoom {
  id: Id
  /** The initiator of the room. */
  userId?: Id
  roomStatus?: Code
  roomCancelType?: Code
  roomBlessing?: string
  gameRound?: number
  roundAmount?: Amount
  coinType?: Code
  firstRoundRule?: Code
  joinCount?: number
  /** The number of seats. */
  joinCountFull?: number
  curUserJoin?: boolean
  /** The players, the initiator first, and empty seats. */
  recordVos?: RoomMember[]
  /** Seconds until the game starts or, with too few players, the room is cancelled. */
  startCountDown?: number
  /** Seconds in which the initiator may still dissolve the room. */
  cancelRoomCountDown?: number
  /** Minutes that a room waits for players. */
  roomStratDuration?: number
  /** Minutes after which the initiator may start early. */
  mauStratDuration?: number
}

export type NewRoom = Pick<GameRoom, 'id' | 'coinType' | 'roomBlessing'> & { joinAmount?: Amount }

export interface RoomClaimResult {
  curLoginUserClaim?: Amount | null
  curLoginUserClaimStatus?: Code | null
}

/** One round of a game. */
export interface RoomPlayRecord extends RoomClaimResult {
  id: Id
  gameRound?: number
  /** The luck king of the round: the player who sends the next one. Empty until the round is decided. */
  luckyUserId?: Id | null
  luckyUserAddress?: string | null
  recordMsgPojo?: { sendUserId?: Id; redPacketId: Id; coinType?: Code }
}

export interface RoomPlay {
  curLoginUserClaimTotal?: Amount
  curLoginUserSendTotal?: Amount
  curLuckyPlayer?: boolean
  curGameResultLabel?: Code
  /** The rounds, newest first. */
  playRecords?: RoomPlayRecord[]
}

export interface RoomRule {
  minRound?: number
  maxRound?: number
  minJoin?: number
  maxJoin?: number
  /** How many players an early start needs. */
  startGameJoin?: number
  /** Seconds after which an unopened share is credited by itself. */
  gameClaimInterval?: number
  /** The least amount of a round. The field's name ends with the token's symbol. */
  [least: `minAmountPerRound${string}`]: Amount | undefined
}

export interface RoomDraft {
  roomBlessing: string
  joinCountFull: string
  gameRound: number
  gamePlayRule: '1'
  firstRoundRule: Code
  coinType: Code
  roundAmount: string
}

export interface GameRuleOption {
  ruleCode: Code
  /** The text of the rule in Chinese. */
  ruleDesc?: string
  ruleDescEn?: string
  ruleDescEs?: string
  ruleDescMs?: string
}

export interface RoomSendCountdown {
  sendRedPacketEndDate?: Moment | null
  currentSystemDate?: Moment | null
}

/**
 * The latest change that the user has made to each room, by the room's id. Contains only changes that the server has
 * accepted.
 */
const accepted = new Map<string, { change: Partial<GameRoom>; at: number }>()

/**
 * Wraps a request with which the user changes, joins or leaves a room. Until the server's answers contain the change,
 * `findRoom` adds it to them.
 */
const rememberChange =
  (send: (body: { id: Id }) => Promise<unknown>, change: Partial<GameRoom>) => async (body: { id: Id }) => {
    await resultOf(send(body))
    accepted.set(String(body.id), { change, at: performance.now() })
  }

export const gameRoomGameRule = alwaysList(post<GameRuleOption[], { ruleType: 1 | 2 }>('/game/room/gameRule'))
export const gameRoomRule = post<RoomRule>('/game/room/roomRule')
export const gameRoomCreate = post<NewRoom, RoomDraft>('/game/room/create')
export const gameRoomJoin = rememberChange(post<unknown, { id: Id }>('/game/room/join'), { curUserJoin: true })
export const gameRoomDetailJoin = post<GameRoom, { id: Id }>('/game/room/detail/join')
export const gameRoomDetailPlay = post<RoomPlay, { id: Id }>('/game/room/detail/play')
export const gameRoomManualStart = rememberChange(post<unknown, { id: Id }>('/game/room/manual/start'), {
  roomStatus: RoomStatus.started,
})
/** Sends the next round's envelope. */
export const gameRoomManualCreate = post<unknown, { id: Id }>('/game/room/manual/create')
export const gameRoomManualClaim = post<unknown, { redPacketId: Id }>('/game/room/manual/claim')
/** `id` is that of the round's envelope, not of the room. */
export const gameRoomClaimResult = post<RoomClaimResult, { id: Id }>('/game/room/room/claimResult')
export const gameRoomSendCountDown = post<RoomSendCountdown, { id: Id }>('/game/room/send/countDown')
export const gameRoomCancel = rememberChange(post<unknown, { id: Id }>('/game/room/cancel'), {
  roomStatus: RoomStatus.cancelled,
  roomCancelType: RoomCancelType.dissolved,
})
export const gameRoomLeave = rememberChange(post<unknown, { id: Id }>('/game/room/leave'), { curUserJoin: false })

/** Loads a room, with the user's latest change. Resolves to undefined if there is no such room. */
export async function findRoom(id: Id): Promise<GameRoom | undefined> {
  const room = await recordOf(gameRoomDetailJoin({ id }))
  const latest = accepted.get(String(id))
  // The room has already reached a later status, so the user's change is outdated.
  const isPast = Number(room?.roomStatus) > Number(latest?.change.roomStatus)
  const isNew = latest && !isPast && performance.now() - latest.at < READ_LAG_MS
  return room && { ...room, id: room.id ?? id, ...(isNew && latest.change) }
}
