/*
 * Answers the requests about game rooms and offers the operator's actions on them. The world keeps
 * one list of rooms and the id of the current one; handlers look a room up there, check whether
 * the request is allowed, and leave the change itself to roomBook. Creating, joining or opening a
 * room selects it, which also starts its clock, and from then on roomClock moves the game forward
 * without further requests. Histories and statistics are computed from the rooms whenever they are
 * asked for, so nothing has to be kept in step.
 */
import BigNumber from 'bignumber.js'
import type { Id, PageResult } from '#common/server/records'
import { FirstRoundRule, GameRuleType, isOver, isWaiting, RoomStatus } from '#redpacket/gamerooms/codes'
import type * as Records from '#redpacket/gamerooms/records/requests'
import type * as Api from '#redpacket/gamerooms/requests'
import { roomCard } from '#simulator/cards'
import { groups } from '#simulator/people'
import { postToChat } from '#simulator/server/chat'
import { coinOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { slice, type World } from '#simulator/server/world'
import { claimOf, claimShare, rule as envelopeRule } from './envelopeBook'
import { envelopeOf } from './envelopes'
import * as rooms from './roomBook'
import type { Room } from './roomBook'
import {
  addPlayerAndStart,
  endWait,
  nextPlayerFor,
  roomRule,
  secondsWaited,
  startClock,
  waitSeconds,
} from './roomClock'
import { seedRooms, usualTerms } from './roomSeeds'

const stateOf = slice('game rooms', (world) => {
  const all = seedRooms(world)
  /** `currentId` is the room that was created or opened last. The buttons of the panel act on it. */
  return { all, currentId: all[0].id }
})

const roomOf = (world: World, id: Id) =>
  stateOf(world).all.find((room) => room.id === String(id)) ?? refuse(190001, 'There is no such room')

const currentRoom = (world: World) => roomOf(world, stateOf(world).currentId)

/**
 * Opening a room is what starts its waiting time. startClock leaves a running clock and an
 * existing `waitingSince` alone, so selecting a room again doesn't prolong its countdowns.
 */
function selectRoom(world: World, room: Room) {
  stateOf(world).currentId = room.id
  startClock(world, room)
  return room
}

/**
 * Neither selects the room nor starts its clock, so a room made for an invitation stands still
 * until the user opens it. If the user is the initiator, makeRoom freezes the deposit and the fee.
 */
function addRoom(world: World, terms: rooms.RoomTerms) {
  const room = rooms.makeRoom(world, terms)
  stateOf(world).all.push(room)
  return room
}

const gameRules: Record<number, Api.GameRuleOption[]> = {
  [GameRuleType.play]: [
    {
      ruleCode: 1,
      ruleDesc: '運氣王發送下一個紅包',
      ruleDescEn: 'The luck king sends the next',
      ruleDescEs: 'El rey de la suerte envía el siguiente',
      ruleDescMs: 'Raja tuah menghantar yang seterusnya',
    },
  ],
  [GameRuleType.firstRound]: [
    {
      ruleCode: 1,
      ruleDesc: '發起人發送',
      ruleDescEn: 'The initiator',
      ruleDescEs: 'El iniciador',
      ruleDescMs: 'Penganjur',
    },
    {
      ruleCode: 2,
      ruleDesc: '所有參與者發送',
      ruleDescEn: 'All participants',
      ruleDescEs: 'Todos los participantes',
      ruleDescMs: 'Semua peserta',
    },
  ],
}

/**
 * Both bounds are included. Number.isInteger also turns down NaN, which is what a missing or
 * unreadable field of the draft becomes.
 */
const isWithin = (count: number, least: number, most: number) =>
  Number.isInteger(count) && count >= least && count <= most

/**
 * Checks the whole draft before makeRoom runs, because that already freezes the user's money. A
 * refused draft leaves no room and no frozen amount behind.
 */
function create(world: World, draft: Api.RoomDraft): Api.NewRoom {
  const [seats, roundCount, firstRoundRule] = [draft.joinCountFull, draft.gameRound, draft.firstRoundRule].map(Number)
  const { coinType, symbolName, redPacketGame } = coinOf(draft.coinType)
  const amount = new BigNumber(draft.roundAmount)
  const least = (roomRule as Api.RoomRule)[`minAmountPerRound${symbolName}`] ?? 0
  if (world.banned) refuse(190002, 'Your account may not create rooms')
  if (!redPacketGame) refuse(190003, 'This token is not offered for rooms')
  if (!isWithin(seats, roomRule.minJoin, roomRule.maxJoin)) refuse(190004, 'Invalid number of players')
  if (!isWithin(roundCount, roomRule.minRound, roomRule.maxRound)) refuse(190005, 'Invalid number of rounds')
  if (!isWithin(firstRoundRule, FirstRoundRule.initiator, FirstRoundRule.participants)) refuse(190006, 'Invalid rule')
  // Written as a negated `gte` so that NaN is refused too. Two decimals are the limit because
  // shares of a joint round are cut to two: of 10 among three players, two pay 3.33 and the
  // initiator 3.34. Trailing zeros don't count, so 10.50 has one decimal.
  if (!amount.gte(least) || Number(amount.decimalPlaces()) > 2) refuse(190007, 'Invalid amount')
  if (amount.div(seats).lt(envelopeRule.avgClaimAmount)) refuse(190007, 'The average share is too small')
  const terms = { userId: world.user.uid, blessing: draft.roomBlessing, seats, roundCount, coinType, firstRoundRule }
  const room = selectRoom(world, addRoom(world, { ...terms, roundAmount: amount.toFixed() }))
  // `joinAmount` is the bare deposit, such as 3 rounds of 50 = 150. The amount that addPlayer has
  // frozen contains the fee as well.
  return { id: room.id, coinType, roomBlessing: room.blessing, joinAmount: rooms.depositOf(room).toFixed() }
}

function detailOf(world: World, room: Room): Api.GameRoom {
  // Rounds up, so a countdown reaches 0 only when its time is really over: 12.4 of 30 seconds
  // waited leaves 18. A room that nobody has opened shows the full time, and one that no longer
  // waits shows 0.
  const left = (seconds: number) => (isWaiting(room.status) ? Math.max(0, Math.ceil(seconds - secondsWaited(room))) : 0)
  return {
    id: room.id,
    userId: room.userId,
    roomStatus: room.status,
    roomCancelType: room.cancelType,
    roomBlessing: room.blessing,
    gameRound: room.roundCount,
    roundAmount: room.roundAmount,
    coinType: room.coinType,
    firstRoundRule: room.firstRoundRule,
    joinCount: room.members.length,
    joinCountFull: room.seats,
    curUserJoin: room.members.includes(world.user.uid),
    recordVos: rooms.standingsOf(world, room),
    startCountDown: left(waitSeconds.players),
    cancelRoomCountDown: left(waitSeconds.dissolve),
    roomStratDuration: waitSeconds.players / 60,
    mauStratDuration: waitSeconds.earlyStart / 60,
  }
}

/**
 * Undefined if the user isn't a member of the room, so callers need a fallback.
 */
const ownStanding = (world: World, room: Room) =>
  rooms.standingsOf(world, room).find(({ userId }) => userId === world.user.uid)

function claimResultOf(world: World, envelopeId: Id): Api.RoomClaimResult {
  const claim = claimOf(envelopeOf(world, envelopeId), world.user.uid)
  return { curLoginUserClaim: claim?.amount ?? null, curLoginUserClaimStatus: claim?.status ?? null }
}

/**
 * Someone who doesn't play gets totals of 0. The rounds are listed newest first, but reversed only
 * after `map`: recordOf takes the round number from the position in `room.rounds`, and that array
 * has to stay oldest first for nextSenderOf.
 */
function playOf(world: World, room: Room): Api.RoomPlay {
  const own = ownStanding(world, room)
  return {
    curLoginUserClaimTotal: own?.totalClaimAmount ?? 0,
    curLoginUserSendTotal: own?.gamePayAmount ?? 0,
    curLuckyPlayer: own?.luckyPlayer ?? false,
    curGameResultLabel: own?.gameResultLabel,
    playRecords: room.rounds
      .map((round) => ({ ...rooms.recordOf(room, round), ...claimResultOf(world, round.envelopeId) }))
      .reverse(),
  }
}

/**
 * Lists the user's rooms for one coin and one calendar year in local time, newest first. Cancelled
 * rooms are included; without rounds they count as 0 received and 0 paid. `filter` has made a new
 * array by the time `sort` runs, so the stored list keeps its order.
 */
const recordsOf = (world: World, coinType: Id, stamp: Id): Records.RoomJoinRecord[] =>
  stateOf(world)
    .all.filter((room) => room.members.includes(world.user.uid) && room.coinType === Number(coinType))
    .filter(({ createAt }) => new Date(createAt).getFullYear() === new Date(Number(stamp)).getFullYear())
    .sort((a, b) => b.createAt - a.createAt)
    .map((room) => {
      const { id, userId, createAt, status: roomStatus } = room
      const { totalClaimAmount: gameClaimAmount, gamePayAmount } = ownStanding(world, room) ?? {}
      return { id, userId, coinType: room.coinType, gameClaimAmount, gamePayAmount, createAt, roomStatus }
    })

function requireInitiator(world: World, room: Room) {
  if (room.userId !== world.user.uid) refuse(190014, 'Only the initiator can do this')
}

const path = (rest: string) => `/game/room/${rest}`

/** Defines an endpoint whose request contains the id of a room. */
const roomEndpoint = <Result>(rest: string, answer: (world: World, room: Room) => Result) =>
  endpoint<{ id: Id }, Result>('POST', path(rest), (world, { body }) => answer(world, roomOf(world, body.id)))

export default feature({
  endpoints: [
    endpoint<{ ruleType: number }>('POST', path('gameRule'), (_world, { body }) => gameRules[body.ruleType] ?? []),
    endpoint<unknown, Api.RoomRule>('POST', path('roomRule'), () => roomRule),
    endpoint('GET', path('share/group'), () => groups[0].groupId),
    endpoint<Api.RoomDraft>('POST', path('create'), (world, { body }) => create(world, body)),
    roomEndpoint('join', (world, room) => addPlayerAndStart(world, selectRoom(world, room), world.user.uid)),
    roomEndpoint('leave', (world, room) => rooms.removePlayer(world, room, world.user.uid)),
    roomEndpoint('detail/join', (world, room) => detailOf(world, selectRoom(world, room))),
    roomEndpoint('detail/play', playOf),
    roomEndpoint('cancel', (world, room) => {
      requireInitiator(world, room)
      // The clock locks the room after 30 seconds, and that ends the `created` status and with it
      // the chance to dissolve the room.
      if (room.status !== RoomStatus.created) refuse(190015, 'This room can no longer be dissolved')
      rooms.cancelRoom(world, room)
    }),
    roomEndpoint('manual/start', (world, room) => {
      requireInitiator(world, room)
      if (!isWaiting(room.status)) refuse(190016, 'This room is not waiting for its start')
      if (room.members.length < roomRule.startGameJoin) refuse(190017, 'Too few players have joined')
      // Counts from when the room was first opened, not from `createAt`, so a seeded room can't be
      // started at once however old it is.
      if (secondsWaited(room) < waitSeconds.earlyStart) refuse(190018, 'It is too early to start')
      rooms.start(world, room)
    }),
    roomEndpoint('manual/create', (world, room) => {
      // Also refuses while a round is open, since nextSenderOf is undefined then. A first round
      // that all players pay together belongs to the official account, so the clock sends it and
      // not the user.
      if (rooms.nextSenderOf(room) !== world.user.uid) refuse(190021, 'It is not your turn to send')
      rooms.sendRound(world, room)
    }),
    roomEndpoint('send/countDown', (_world, room): Api.RoomSendCountdown => {
      // Stays undefined, and is answered as null, while a round is open or when no round is left
      // to send.
      const end =
        rooms.nextSenderOf(room) && new Date((room.waitingSince ?? Date.now()) + waitSeconds.send * 1000).toISOString()
      return { sendRedPacketEndDate: end ?? null, currentSystemDate: new Date().toISOString() }
    }),
    endpoint<{ redPacketId: Id }>('POST', path('manual/claim'), (world, { body }) => {
      const envelope = envelopeOf(world, body.redPacketId)
      // The request names only the envelope, so its room is found through the rounds. An envelope
      // that belongs to no room leaves `room` undefined and is refused below.
      const room = stateOf(world).all.find(({ rounds }) => rounds.some(({ envelopeId }) => envelopeId === envelope.id))
      if (!room?.members.includes(world.user.uid)) refuse(190022, 'Only the players of a room open its envelopes')
      // This doesn't end the round, even with the last share. The clock notices on its next tick
      // that nobody is left to claim, and then names the luck king.
      claimShare(world, envelope, world.user.uid)
    }),
    endpoint<{ id: Id }>('POST', path('room/claimResult'), (world, { body }) => claimResultOf(world, body.id)),
    endpoint<Records.RoomsQuery, PageResult<Records.RoomJoinRecord>>(
      'POST',
      path('page/joinCreate'),
      (world, { body }) => paged(recordsOf(world, body.coinType, body.queryDate), body),
    ),
    endpoint<Records.StatisticsQuery, Records.RoomStatistics>('POST', path('statistics/multi'), (world, { body }) => {
      // Received minus paid, so a losing year is negative: 45 received and 50 paid gives -5. The
      // sum starts from 0 because a year without rooms has no nets to add.
      const nets = recordsOf(world, body.coinType, body.yearDate).map((row) =>
        new BigNumber(row.gameClaimAmount ?? 0).minus(row.gamePayAmount ?? 0),
      )
      return { totalAmount: BigNumber.sum(0, ...nets).toFixed() }
    }),
  ],

  operator: {
    'Somebody invites me to a game room': (world) => {
      const room = addRoom(world, usualTerms(stateOf(world).all.length))
      postToChat(world, { from: room.userId, ...roomCard(room.id, room.blessing, false) })
      return 'It is in the chat'
    },
    'A player joins this room': (world) =>
      addPlayerAndStart(world, currentRoom(world), nextPlayerFor(currentRoom(world))),
    'A player leaves this room': (world) => {
      const room = currentRoom(world)
      // Picks the guest who joined last. The initiator can't leave, and the user leaves only by
      // their own request.
      const guest = room.members.filter((userId) => userId !== room.userId && userId !== world.user.uid).pop()
      rooms.removePlayer(world, room, guest ?? refuse(190013, 'Nobody else could leave'))
    },
    'The time of this room runs out': (world) => endWait(world, currentRoom(world)),
    'Another room starts': (world) => {
      const room = addRoom(world, usualTerms(stateOf(world).all.length))
      // Ends because the player who takes the last seat also starts the game: with 5 seats, the
      // initiator is in already and four more join. The room isn't selected, so the operator's
      // other actions still apply to the previous one.
      while (isWaiting(room.status)) addPlayerAndStart(world, room, nextPlayerFor(room))
      startClock(world, room)
      return 'Every room has been told of a start'
    },
  },

  daily(world) {
    // Plays opened rooms to their end, one wait per call. A game of 3 rounds that has just started
    // takes 7: three times sending and ending a round, then ending the game. Rooms that nobody has
    // opened have no `waitingSince` and stay as they are.
    for (const room of stateOf(world).all) while (room.waitingSince && !isOver(room.status)) endWait(world, room)
  },
})
