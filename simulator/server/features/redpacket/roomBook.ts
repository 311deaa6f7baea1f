import BigNumber from 'bignumber.js'
import { RedPacketType } from '#redpacket/envelopes/codes'
import { FirstRoundRule, isWaiting, RoomCancelType, RoomStatus } from '#redpacket/gamerooms/codes'
import type { RoomMemberNotice, RoomRecordNotice, RoomStatusNotice } from '#redpacket/gamerooms/notices'
import { personOf, yaro } from '#simulator/people'
import { refuse } from '#simulator/server/endpoint'
import { book, freeze } from '#simulator/server/ledger'
import { push } from '#simulator/server/live'
import { nextId, type World } from '#simulator/server/world'
import { billCodeOf, claimOf, claimShare, feeRateOf, isOpen, luckiestOf } from './envelopeBook'
import { envelopeOf, sendEnvelope } from './envelopes'

/**
 * Simulates what happens in a game room, how it changes the user's balances, and which notices the live channel sends.
 */

export interface RoomTerms {
  userId: string
  blessing: string
  seats: number
  roundCount: number
  roundAmount: string
  coinType: number
  firstRoundRule: number
}

export interface Round {
  id: string
  envelopeId: string
  /** Who has paid for the round: a player, or the platform's official account if all players have paid together. */
  senderId: string
  luckyId?: string
}

export interface Room extends RoomTerms {
  id: string
  createAt: number
  status: number
  cancelType?: number
  members: string[]
  /** Oldest first. */
  rounds: Round[]
  /** How much of the user's deposit and fee is still frozen. */
  frozenAmount: string
  /**
   * When the room began to wait for players, for the next sender or for claims. In rooms that exist from the start,
   * this is undefined until the user opens the room.
   */
  waitingSince?: number
}

export const NOT_ENOUGH_PLAYERS = 2

const feeRate = new BigNumber(feeRateOf(RedPacketType.chain))

export const depositOf = ({ roundAmount, roundCount }: RoomTerms) => new BigNumber(roundAmount).times(roundCount)

const pushStatus = (world: World, room: Room) =>
  push<RoomStatusNotice>(world, '/topic/room/status', { status: room.status === RoomStatus.started })

export const recordOf = (room: Room, round: Round): RoomRecordNotice => ({
  id: round.id,
  gameRound: room.rounds.indexOf(round) + 1,
  luckyUserId: round.luckyId ?? null,
  luckyUserAddress: round.luckyId ? personOf(round.luckyId).address : null,
  recordMsgPojo: { sendUserId: round.senderId, redPacketId: round.envelopeId, coinType: room.coinType },
})

export function makeRoom(world: World, terms: RoomTerms, createAt = Date.now()): Room {
  const id = `7420193385${nextId(world, 'room')}`
  const room: Room = { ...terms, id, createAt, status: RoomStatus.created, members: [], rounds: [], frozenAmount: '0' }
  addPlayer(world, room, terms.userId)
  return room
}

/** Adds a player. If it is the user, freezes the deposit and the fee in advance. */
export function addPlayer(world: World, room: Room, userId: string) {
  if (room.members.includes(userId)) refuse(190010, 'You have joined this room already')
  if (!isWaiting(room.status) || room.members.length >= room.seats) refuse(190011, 'This room takes no more players')
  if (userId === world.user.uid) {
    const held = depositOf(room).times(feeRate.plus(1)).toFixed()
    freeze(world, room.coinType, held)
    room.frozenAmount = held
  }
  room.members.push(userId)
  push<RoomMemberNotice>(world, `/topic/room/${room.id}/member`, { joinOrLeave: true, userId })
}

function unfreeze(world: World, room: Room) {
  freeze(world, room.coinType, `-${room.frozenAmount}`)
  room.frozenAmount = '0'
}

export function removePlayer(world: World, room: Room, userId: string) {
  if (!isWaiting(room.status)) refuse(190012, 'This room can no longer be left')
  if (!room.members.includes(userId) || userId === room.userId) refuse(190013, 'Only a participant can leave')
  room.members = room.members.filter((member) => member !== userId)
  if (userId === world.user.uid) unfreeze(world, room)
  push<RoomMemberNotice>(world, `/topic/room/${room.id}/member`, { joinOrLeave: false, userId })
}

export function lock(world: World, room: Room) {
  room.status = RoomStatus.locked
  pushStatus(world, room)
}

export function cancelRoom(world: World, room: Room, cancelType: number = RoomCancelType.dissolved) {
  Object.assign(room, { status: RoomStatus.cancelled, cancelType })
  unfreeze(world, room)
  pushStatus(world, room)
}

export function start(world: World, room: Room) {
  Object.assign(room, { status: RoomStatus.started, waitingSince: Date.now() })
  pushStatus(world, room)
}

export function end(world: World, room: Room) {
  room.status = RoomStatus.ended
  unfreeze(world, room)
  pushStatus(world, room)
}

/** Returns the round whose shares are being claimed, if there is one. */
export const openRoundOf = (room: Room) => room.rounds.find(({ luckyId }) => !luckyId)

/** Returns who has to send the next round. Undefined while a round is open, and after the last one. */
export function nextSenderOf(room: Room): string | undefined {
  if (room.status !== RoomStatus.started || room.rounds.length === room.roundCount) return undefined
  if (room.rounds.length) return room.rounds[room.rounds.length - 1].luckyId
  return room.firstRoundRule === FirstRoundRule.initiator ? room.userId : yaro.uid
}

/** Returns what a player pays for a round. If all players pay together, the initiator pays the rounding difference. */
function contributionOf(room: Room, { senderId }: Round, userId: string) {
  const amount = new BigNumber(room.roundAmount)
  if (senderId !== yaro.uid) return senderId === userId ? amount : new BigNumber(0)
  const part = amount.div(room.members.length).decimalPlaces(2, BigNumber.ROUND_DOWN)
  return userId === room.userId ? amount.minus(part.times(room.members.length - 1)) : part
}

/** Sends the next round, and pays for it from the deposits. From the second round on, this also costs a fee. */
export function sendRound(world: World, room: Room, createAt = Date.now()) {
  const senderId = nextSenderOf(room) ?? refuse(190020, 'No round is to be sent')
  const { coinType, roundAmount: amount, blessing, members } = room
  const draft = { type: RedPacketType.chain, senderId, coinType, amount, count: members.length, blessing, createAt }
  const envelope = sendEnvelope(world, draft, { isPaid: true })
  const round: Round = { id: String(nextId(world, 'room round')), envelopeId: envelope.id, senderId }
  const part = contributionOf(room, round, world.user.uid)
  if (members.includes(world.user.uid) && part.gt(0)) {
    const fee = part.times(room.rounds.length ? feeRate : 0)
    book(world, {
      coinType,
      amount: part.plus(fee).negated().toFixed(),
      businessType: billCodeOf(coinType, 'send'),
      associationId: round.envelopeId,
      originAmount: part.toFixed(),
      redPacketGameFee: fee.toFixed(),
      frozen: true,
      createAt,
    })
    room.frozenAmount = new BigNumber(room.frozenAmount).minus(part).minus(fee).toFixed()
  }
  room.rounds.push(round)
  room.waitingSince = createAt
  push(world, `/topic/room/${room.id}`, recordOf(room, round))
  return { round, envelope }
}

/** Returns the players who haven't opened the round's envelope yet. */
export function unopenedBy(world: World, room: Room, round: Round) {
  const envelope = envelopeOf(world, round.envelopeId)
  return isOpen(envelope) ? room.members.filter((userId) => !claimOf(envelope, userId)) : []
}

/** Ends a round: credits the shares that nobody has opened, and names the luck king, who got the largest share. */
export function endRound(world: World, room: Room, round: Round) {
  const envelope = envelopeOf(world, round.envelopeId)
  for (const userId of unopenedBy(world, room, round)) claimShare(world, envelope, userId)
  round.luckyId = luckiestOf(envelope)?.userId ?? room.userId
  room.waitingSince = Date.now()
  push(world, `/topic/room/${room.id}`, recordOf(room, round))
}

/**
 * Plays a whole round in the past. All shares are claimed at once, because the envelope is so old that it would expire.
 */
export function playRoundAt(world: World, room: Room, time: number) {
  const { round, envelope } = sendRound(world, room, time)
  room.members.forEach((userId, index) => claimShare(world, envelope, userId, time + (index + 1) * 2000))
  endRound(world, room, round)
}

/**
 * Returns what each player has received and paid. When the game has ended, `gameResultLabel` is 2 for the player with
 * the greatest gain, and `luckyPlayer` is true for the player who was luck king most often.
 */
export function standingsOf(world: World, room: Room) {
  const envelopes = room.rounds.map(({ envelopeId }) => envelopeOf(world, envelopeId))
  const rows = room.members.map((userId) => {
    const received = BigNumber.sum(0, ...envelopes.map((envelope) => claimOf(envelope, userId)?.amount ?? 0))
    const paid = BigNumber.sum(0, ...room.rounds.map((round) => contributionOf(room, round, userId)))
    const crowns = room.rounds.filter(({ luckyId }) => luckyId === userId).length
    return { userId, received, paid, crowns, net: received.minus(paid) }
  })
  const hasEnded = room.status === RoomStatus.ended
  return rows.map(({ userId, received, paid, crowns, net }) => ({
    userId,
    totalClaimAmount: received.toFixed(),
    gamePayAmount: paid.toFixed(),
    gameResultLabel: hasEnded && rows.every((other) => other.net.lte(net)) ? 2 : 1,
    luckyPlayer: hasEnded && rows.every((other) => other.crowns <= crowns),
  }))
}
