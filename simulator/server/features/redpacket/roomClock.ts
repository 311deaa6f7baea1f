import { isOver, isWaiting, RoomStatus } from '#redpacket/gamerooms/codes'
import { isListening, later } from '#simulator/server/live'
import type { World } from '#simulator/server/world'
import { claimShare } from './envelopeBook'
import { envelopeOf } from './envelopes'
import { others } from './envelopeSeeds'
import * as rooms from './roomBook'
import type { Room } from './roomBook'

/** Simulates what the server and the other players do by themselves in a game room. */

export const roomRule = {
  minRound: 2,
  maxRound: 10,
  minJoin: 3,
  maxJoin: 20,
  startGameJoin: 3,
  gameClaimInterval: 20,
  minAmountPerRoundBRIX: 10,
  minAmountPerRoundUSDT: 1,
}

/** How many seconds each wait lasts. The waits are short, so that a whole game takes only a few minutes. */
export const waitSeconds = {
  /** Seconds until the room starts by itself, or is cancelled if it has too few players. */
  players: 180,
  /** Seconds in which the initiator can dissolve the room. */
  dissolve: 30,
  /** Seconds until the initiator can start the game early. */
  earlyStart: 15,
  /** Seconds between one player who joins and the next. */
  nextPlayer: 6,
  /** Seconds until another player takes the last seat. */
  lastPlayer: 50,
  /** Seconds that the user has to send the round before it is sent automatically. */
  send: 20,
  /** Seconds until the round is sent if it is another player's turn. */
  pause: 4,
}

export const secondsWaited = (room: Room) => (Date.now() - (room.waitingSince ?? Date.now())) / 1000

export function addPlayerAndStart(world: World, room: Room, userId: string) {
  rooms.addPlayer(world, room, userId)
  if (room.members.length === room.seats) rooms.start(world, room)
}

export const nextPlayerFor = (room: Room) => others(room.seats + 1).filter((one) => !room.members.includes(one))[0]

/** Ends what the room is waiting for, as if the time had run out. */
export function endWait(world: World, room: Room) {
  const round = rooms.openRoundOf(room)
  if (isOver(room.status)) return
  if (isWaiting(room.status)) {
    if (room.members.length >= roomRule.startGameJoin) rooms.start(world, room)
    else rooms.cancelRoom(world, room, rooms.NOT_ENOUGH_PLAYERS)
  } else if (round) rooms.endRound(world, room, round)
  else if (rooms.nextSenderOf(room)) rooms.sendRound(world, room)
  else rooms.end(world, room)
}

/** Lets other players join, but only while a page listens. The last seat stays free until the user has joined. */
function updateWaitingRoom(world: World, room: Room) {
  const seconds = secondsWaited(room)
  if (seconds >= waitSeconds.players) return endWait(world, room)
  if (room.status === RoomStatus.created && seconds >= waitSeconds.dissolve) rooms.lock(world, room)
  const isLastSeat = room.members.length === room.seats - 1
  const isDue = isLastSeat
    ? seconds >= waitSeconds.lastPlayer && room.members.includes(world.user.uid)
    : seconds >= room.members.length * waitSeconds.nextPlayer
  if (isDue && isListening(world, `/topic/room/${room.id}/member`)) addPlayerAndStart(world, room, nextPlayerFor(room))
}

function updateGame(world: World, room: Room) {
  const [round, seconds, me] = [rooms.openRoundOf(room), secondsWaited(room), world.user.uid]
  if (!round) {
    if (seconds >= (rooms.nextSenderOf(room) === me ? waitSeconds.send : waitSeconds.pause)) endWait(world, room)
    return
  }
  const waiting = rooms.unopenedBy(world, room, round)
  const next = waiting.find((userId) => userId !== me)
  if (!waiting.length || seconds >= roomRule.gameClaimInterval) endWait(world, room)
  else if (next) claimShare(world, envelopeOf(world, round.envelopeId), next)
}

/** Updates a room every second until it is over. */
export function startClock(world: World, room: Room) {
  const name = `room ${room.id}`
  if (isOver(room.status) || world.timers.has(name)) return
  room.waitingSince ??= Date.now()
  later(world, name, 1000, () => {
    if (isWaiting(room.status)) updateWaitingRoom(world, room)
    else if (room.status === RoomStatus.started) updateGame(world, room)
    startClock(world, room)
  })
}
