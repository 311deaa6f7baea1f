/*
 * Checks how a room's state merges loads with live notices and the user's own actions, and which
 * buttons follow from a situation. A load has two steps: `beginLoad` marks its start and returns
 * the function that takes its reply. The tests call these out of order to imitate slow, failed and
 * outdated answers.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import type { GameRoom, RoomPlayRecord } from '../requests'
import { controlsOf, startText, type Situation } from './controls'
import { createRoomState, type Loaded } from './roomState'

/**
 * The id doubles as the round number, and the envelope's id is derived from it: round 1 has
 * envelope `e1`, which `takeClaim` expects. Without `luckyUserId`, the round is undecided.
 */
const round = (id: number, luckyUserId?: string) => ({
  id,
  gameRound: id,
  luckyUserId,
  recordMsgPojo: { sendUserId: 'a', redPacketId: `e${id}`, coinType: 1 },
})

/**
 * A full load with room, rounds and rule. By default the room is waiting, with one member and no
 * empty seat.
 */
const reply = (room: Partial<GameRoom>, playRecords: RoomPlayRecord[] = []): Loaded => ({
  room: { id: 7, roomStatus: 1, recordVos: [{ userId: 'a' }], ...room },
  play: { playRecords },
  rule: {},
})

function stateAfter(first: Loaded) {
  const state = createRoomState()
  state.beginLoad()(first)
  return state
}

describe('a room', () => {
  afterEach(() => void vi.useRealTimers())

  // Either the load began before the changes, or it began after them but its reply still lacks
  // them. Both replies say status 1, yet the status stays 3, because a round can only exist once
  // the game has started.
  it.each(['in flight', 'outdated'])('keeps recent changes when a load that is %s finishes', (load) => {
    const state = stateAfter(reply({}))
    const early = state.beginLoad()
    state.takeMember({ joinOrLeave: true, userId: 'me' })
    state.takeRecord(round(1))
    state.takeClaim('e1', { curLoginUserClaim: '2.5' })
    const finish = load === 'in flight' ? early : state.beginLoad()
    finish(reply({}))
    expect(state.status.value).toBe(3)
    expect(state.members.value).toEqual([{ userId: 'a' }, { userId: 'me' }])
    expect(state.rounds.value).toMatchObject([{ id: 1, curLoginUserClaim: '2.5' }])
  })

  // Once the second load has failed, the first may still be used. The fourth succeeds, so the
  // third, begun before it, is refused. A late round notice must not turn the ended room, status
  // 4, back into a started one.
  it('ignores an older load after a newer one, unless the newer one has failed', () => {
    const state = createRoomState()
    const [first, second, third, fourth] = [1, 2, 3, 4].map(() => state.beginLoad())
    second(undefined)
    expect(first(reply({}))).toBe(true)
    fourth(reply({ roomStatus: 4 }))
    expect(third(reply({ roomStatus: 3 }))).toBe(false)
    state.takeRecord(round(1, 'a'))
    expect(state.status.value).toBe(4)
  })

  it('keeps the rounds when only the room was loaded', () => {
    const state = stateAfter(reply({ roomStatus: 3 }, [round(1)]))
    state.beginLoad()({ room: { id: 7, roomStatus: 3, joinCount: 4 } })
    expect([state.rounds.value, state.loaded.value]).toMatchObject([[{ id: 1 }], { room: { joinCount: 4 }, rule: {} }])
  })

  // Room and rounds are judged separately. The older load still supplies the rounds, but its
  // `joinCount` of 3 must not replace the newer 4.
  it('takes the rounds of a load even if the room alone was loaded meanwhile', () => {
    const state = stateAfter(reply({ roomStatus: 3 }))
    const finish = state.beginLoad()
    state.beginLoad()({ room: { id: 7, roomStatus: 3, joinCount: 4 } })
    finish(reply({ roomStatus: 3, joinCount: 3 }, [round(1)]))
    expect([state.rounds.value, state.loaded.value]).toMatchObject([[{ id: 1 }], { room: { joinCount: 4 } }])
  })

  // Ids are compared as text, so 1 and '1' are the same user. A member who leaves is removed from
  // the list; '3' then takes the empty seat, and '4' is added at the end.
  it('lists each user once, and puts new players on empty seats', () => {
    const state = stateAfter(reply({ recordVos: [{ userId: 1 }, { userId: 2 }, {}] }))
    state.takeMember({ joinOrLeave: true, userId: '1' })
    state.takeMember({ joinOrLeave: false, userId: '2' })
    expect(state.members.value).toEqual([{ userId: 1 }, {}])
    for (const userId of ['3', '4']) state.takeMember({ joinOrLeave: true, userId })
    expect(state.members.value).toEqual([{ userId: 1 }, { userId: '3' }, { userId: '4' }])
  })

  // After `beginVisit`, the reply decides who is a member, so 'b' is back, while the round is kept
  // although the reply lacks it.
  it('keeps new rounds for the next visit, but not which members have left', () => {
    const state = stateAfter(reply({ recordVos: [{ userId: 'a' }, { userId: 'b' }] }))
    state.takeMember({ joinOrLeave: false, userId: 'b' })
    state.takeRecord(round(1))
    state.beginVisit()
    state.beginLoad()(reply({ recordVos: [{ userId: 'a' }, { userId: 'b' }] }))
    expect(state.members.value).toEqual([{ userId: 'a' }, { userId: 'b' }])
    expect(state.rounds.value).toMatchObject([{ id: 1 }])
  })

  // Empty values never erase known ones: neither the repeated notice without a luck king nor the
  // null claim changes round 1.
  it('keeps a claimed amount when the luck king is known, and the luck king when an old notice is repeated', () => {
    const state = stateAfter(reply({ roomStatus: 3 }, [{ ...round(1), curLoginUserClaim: 4 }]))
    for (const notice of [round(1, 'b'), round(2), round(1)]) state.takeRecord(notice)
    state.takeClaim('e1', { curLoginUserClaim: null })
    expect(state.rounds.value).toMatchObject([{ id: 2 }, { id: 1, luckyUserId: 'b', curLoginUserClaim: 4 }])
  })

  it('knows that a round was sent until it arrives, or until a load that can’t be outdated', () => {
    vi.useFakeTimers()
    const state = stateAfter(reply({ roomStatus: 3 }))
    state.takeSend(0)
    state.beginLoad()(reply({ roomStatus: 3 }))
    expect(state.hasSent.value).toBe(true)
    state.takeRecord(round(1, 'me'))
    expect(state.hasSent.value).toBe(false)

    // Only round 1 is in the reply, so the round just sent is still absent. After eleven seconds
    // the load is believed anyway, and `hasSent` is cleared.
    state.takeSend(1)
    vi.advanceTimersByTime(11_000)
    state.beginLoad()(reply({ roomStatus: 3 }, [round(1, 'me')]))
    expect(state.hasSent.value).toBe(false)
  })
})

/**
 * An early start needs more than 2 of the 10 minutes to have passed. With 480 seconds left,
 * exactly 120 have, which is not enough; with 479 left, 121 have.
 */
const room = { id: 7, userId: 'a', joinCount: 3, firstRoundRule: 1, roomStratDuration: 10, mauStratDuration: 2 }
const left = { start: 480, dissolve: 30, send: 9 }

// Each change replaces whole fields of the situation, so nested ones are spread again. The names
// follow the order in which `controlsOf` returns them. `room` has no `gameRound`, so no round
// counts as the last, and 'b' may send after round 1.
it.each<[Partial<Situation>, string]>([
  [{}, 'dissolve share'],
  [{ status: 2, left: { ...left, start: 479 } }, 'startEarly share'],
  [{ room: { ...room, joinCount: 2 }, left: { ...left, start: 1, dissolve: 0 } }, 'share'],
  [{ me: 'b' }, 'leave'],
  [{ me: '' }, ''],
  [{ me: 'b', hasJoined: false }, 'join'],
  [{ status: 3 }, 'send'],
  [{ status: 3, left: { ...left, send: 0 } }, ''],
  [{ status: 3, room: { ...room, firstRoundRule: 2 } }, ''],
  [{ status: 3, newest: round(1) }, ''],
  [{ status: 3, me: 'b', newest: round(1, 'b') }, 'send'],
  [{ status: 4, newest: round(1, 'a') }, ''],
])('shows the buttons that role and state allow: %#', (change, names) => {
  const controls = controlsOf({
    me: 'a',
    room,
    rule: { startGameJoin: 3 },
    status: 1,
    hasJoined: true,
    newest: undefined,
    left,
    ...change,
  })
  expect(
    Object.entries(controls)
      .flatMap(([name, isOn]) => (isOn ? name : []))
      .join(' '),
  ).toBe(names)
})

// At exactly 60 the text is still in seconds; the minutes passed along are ignored.
it('shows minutes only above one', () => {
  expect([startText({ seconds: 61, minutes: '01:01' }), startText({ seconds: 60, minutes: '01:00' })]).toEqual([
    '（01:01s）',
    '（60s）',
  ])
})
