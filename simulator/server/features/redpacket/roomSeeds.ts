/*
 * Builds the game rooms that a world starts with: some waiting, one in mid-game, others ended or
 * cancelled. They go through the same functions as live rooms, so where the user plays, seeding
 * also freezes and books their money. The order counts, because the first room becomes the current
 * one and the length of the list picks the terms.
 */
import { daysAgo } from '#simulator/server/time'
import type { World } from '#simulator/server/world'
import { blessings, others, otherUser } from './envelopeSeeds'
import * as rooms from './roomBook'
import type { Room, RoomTerms } from './roomBook'

export const usualTerms = (turn: number): RoomTerms => ({
  userId: otherUser(turn % 8),
  blessing: blessings[turn % blessings.length],
  seats: 5,
  roundCount: 3,
  roundAmount: '50',
  coinType: 1,
  firstRoundRule: 2,
})

export function seedRooms(world: World): Room[] {
  const all: Room[] = []
  // New users have never played. They find the same rooms, but with another player in their place.
  const me = world.user.isNew ? otherUser(9) : world.user.uid

  function add(terms: Partial<RoomTerms>, players: string[], createAt = Date.now() - 60_000) {
    const room = rooms.makeRoom(world, { ...usualTerms(all.length), ...terms }, createAt)
    for (const userId of players) if (userId !== room.userId) rooms.addPlayer(world, room, userId)
    all.push(room)
    return room
  }

  function play(room: Room, count = room.roundCount) {
    rooms.start(world, room)
    for (let index = 1; index <= count; index++) rooms.playRoundAt(world, room, room.createAt + index * 20_000)
    if (count === room.roundCount) rooms.end(world, room)
    // Otherwise the wait would count from the seeding, and the daily run would finish the
    // half-played room although nobody has opened it.
    room.waitingSince = undefined
  }

  add({ roundAmount: '5', coinType: 2 }, others(2, 1))
  add({ userId: me, seats: 6, firstRoundRule: 1 }, others(1))
  play(add({ seats: 4, roundCount: 4, roundAmount: '20' }, [me, ...others(2, 4)]), 1)
  play(add({}, [me, ...others(3, 4)], daysAgo(6, '20:14')))
  rooms.cancelRoom(world, add({}, [me, otherUser(1)], daysAgo(8, '12:31')))
  rooms.cancelRoom(world, add({ userId: me }, others(1), daysAgo(11, '09:02')), rooms.NOT_ENOUGH_PLAYERS)

  for (let turn = 0; turn < 16 && !world.user.isNew; turn++) {
    const terms = {
      userId: turn % 4 ? otherUser(turn % 8) : me,
      seats: 3 + (turn % 3),
      roundCount: 2,
      ...(turn > 12 ? { coinType: 2, roundAmount: '3' } : { roundAmount: String(10 + (turn % 4) * 5) }),
    }
    // makeRoom has already seated the initiator, so one seat fewer is left, and addPlayer refuses
    // anyone beyond that. In turn 4 the user initiates, `seats` is 4, and at most three others are
    // kept.
    const players = [me, ...others(8, turn % 3)].filter((one) => one !== terms.userId).slice(0, terms.seats - 1)
    play(add(terms, players, daysAgo(13 + turn * 9, `${10 + (turn % 12)}:${12 + turn}`)))
  }
  return all
}
