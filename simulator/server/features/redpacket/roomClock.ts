import { isOver, isWaiting, RoomStatus } from '#redpacket/gamerooms/codes'
import { isListening, later } from '#simulator/server/live'
import type { World } from '#simulator/server/world'
import { claimShare } from './envelopeBook'
import { envelopeOf } from './envelopes'
import { others } from './envelopeSeeds'
import * as rooms from './roomBook'
import type { Room } from './roomBook'

/** What the server and the other players do by themselves. */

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

/** In seconds: short, so that a whole game takes a couple of minutes. */
export const timing = { wait: 180, dissolve: 30, earlyStart: 15, nextPlayer: 6, lastPlayer: 50, send: 20, pause: 4 }

export const secondsIn = (room: Room) => (Date.now() - (room.since ?? Date.now())) / 1000

export function seatAndStart(world: World, room: Room, userId: string) {
  rooms.seat(world, room, userId)
  if (room.members.length === room.seats) rooms.start(world, room)
}

export const strangerTo = (room: Room) => others(room.seats + 1).filter((one) => !room.members.includes(one))[0]

/** Ends the wait that the room is in, as if its time had run out. */
export function moveOn(world: World, room: Room) {
  const round = rooms.openRoundOf(room)
  if (isOver(room.status)) return
  if (isWaiting(room.status)) {
    if (room.members.length >= roomRule.startGameJoin) rooms.start(world, room)
    else rooms.cancelRoom(world, room, rooms.NOT_ENOUGH_PLAYERS)
  } else if (round) rooms.decide(world, room, round)
  else if (rooms.nextSenderOf(room)) rooms.sendRound(world, room)
  else rooms.end(world, room)
}

/** Others come only while somebody looks, and leave the last seat to a user who has none. */
function gather(world: World, room: Room) {
  const seconds = secondsIn(room)
  if (seconds >= timing.wait) return moveOn(world, room)
  if (room.status === RoomStatus.created && seconds >= timing.dissolve) rooms.lock(world, room)
  const isLastSeat = room.members.length === room.seats - 1
  const isDue = isLastSeat
    ? seconds >= timing.lastPlayer && room.members.includes(world.user.uid)
    : seconds >= room.members.length * timing.nextPlayer
  if (isDue && isListening(world, `/topic/room/${room.id}/member`)) seatAndStart(world, room, strangerTo(room))
}

function play(world: World, room: Room) {
  const [round, seconds, me] = [rooms.openRoundOf(room), secondsIn(room), world.user.uid]
  if (!round) {
    if (seconds >= (rooms.nextSenderOf(room) === me ? timing.send : timing.pause)) moveOn(world, room)
    return
  }
  const waiting = rooms.unopenedBy(world, room, round)
  const next = waiting.find((userId) => userId !== me)
  if (!waiting.length || seconds >= roomRule.gameClaimInterval) moveOn(world, room)
  else if (next) claimShare(world, envelopeOf(world, round.envelopeId), next)
}

/** Keeps a room going, second by second, until it is over. */
export function run(world: World, room: Room) {
  const name = `room ${room.id}`
  if (isOver(room.status) || world.timers.has(name)) return
  room.since ??= Date.now()
  later(world, name, 1000, () => {
    if (isWaiting(room.status)) gather(world, room)
    else if (room.status === RoomStatus.started) play(world, room)
    run(world, room)
  })
}
