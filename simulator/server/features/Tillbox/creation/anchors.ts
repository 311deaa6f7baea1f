/*
 * Builds broadcasts and agency contracts by arithmetic on an index, with dates that count back
 * from today. Two slices hold the lists for a world, and the endpoints filter, page or search
 * them; users who aren't streamers get empty lists. The operator action changes a contract in
 * place, so the endpoints for the agency, the contract details and the signing lock show the new
 * state on the next request.
 */
import dayjs from 'dayjs'
import type { Id, PageQuery } from '#common/server/records'
import type {
  LiveAudienceRow,
  LiveRoomData,
  LiveRoomRecord,
  LiveRoomSummary,
  McnBelong,
  McnContract,
  McnContractInfo,
} from '#Tillbox/creation/records'
import { addressOf } from '#simulator/invented'
import { extraOf } from '#simulator/people'
import { groupPicture } from '#simulator/pictures'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { slice, type World } from '#simulator/server/world'
import { agency, fans, inTurn, landscape, tippingIcon } from './catalogue'

/**
 * Simulates the work of an anchor, who is a user with live broadcasts: the broadcasts with their audiences, and the
 * contracts with agencies.
 */

type Broadcast = LiveRoomRecord & LiveRoomSummary & LiveRoomData

const TITLES = [
  'Night market walk in Taipei',
  'Tea and questions',
  'Songs that you asked for',
  'Sunrise over Alishan, live from the very first train',
  '週末讀書會',
]

function broadcast(index: number): Broadcast {
  // The first three start 1, 3 and 5 days ago, so they pass the seven-day filter below; index 3
  // jumps to 15 days ago. Days grow with the index, which keeps the list newest first without
  // sorting.
  const startTime = daysAgo(index < 3 ? 1 + index * 2 : index * 5, inTurn(['20:00', '23:20', '18:30'], index))
  const viewers = 180 + ((index * 397) % 1400)
  const envelopes = 20 + ((index * 17) % 60)
  const brix = 80 * (1 + (index % 4))
  // Ten envelopes count as one dollar, and so do 80 Brix. Index 1 has 37 envelopes and 160 Brix,
  // so 3.7 + 2 gives '5.70'.
  const dollars = (envelopes / 10 + brix / 80).toFixed(2)
  // giftSenders must not exceed the number of fans, because audienceOf cuts that many from the
  // list. Broadcast 13 has 34 - 4 = 30 senders, and broadcast 4 has none, to give an empty
  // audience.
  return {
    id: String(1001 + index),
    roomTitle: inTurn(TITLES, index),
    roomBg: landscape(260 + index * 47),
    startTime,
    createAt: startTime,
    // The third broadcast was cut off, so it has no end time.
    stopTime: index === 2 ? undefined : startTime + (95 + ((index * 13) % 50)) * 60_000,
    roomMaxOnline: Math.round(viewers / 3),
    roomMaxJoiner: viewers,
    roomTotalLike: viewers * 23,
    giftIncomeAmount: dollars,
    streamerJournalAmount: dollars,
    giftJournalYaro: envelopes,
    giftJournalBrix: brix,
    giftSenders: index === 4 ? 0 : fans.length - (index % 9),
    commissionYaro: 4.5,
    commissionBrix: 24,
    viewerConnectionCount: 3 + (index % 3),
    streamerConnectionCount: index % 2,
  }
}

export const broadcasts = slice('broadcasts', ({ user }) =>
  Array.from({ length: user.isStreamer ? 26 : 0 }, (_, index) => broadcast(index)),
)

/**
 * Ids are stored as strings, so a numeric id from the body is converted before the comparison.
 */
const broadcastOf = (world: World, id: Id) =>
  broadcasts(world).find((one) => one.id === String(id)) ?? refuse(100404, 'There is no such broadcast')

/**
 * Scores fall as 2400, 1200, 800 and so on, so the rows are already ranked and need no sort.
 */
const audienceOf = ({ giftSenders }: Broadcast): LiveAudienceRow[] =>
  fans.slice(0, giftSenders).map((fan, index) => ({
    userId: fan.uid,
    popularityScore: Math.round(2400 / (index + 1)),
    portrait: fan.portrait,
    displayName: fan.nickname,
    giveGiftLevel: (fan.level - 1) * 9,
    levelIcon: tippingIcon,
    isFans: index % 3 !== 2,
    extra: extraOf(fan),
  }))

const AGENCIES = [agency.mcnName, 'Blue Harbour Talent', 'Formosa Live Entertainment and Culture']

/**
 * Returns the contract at `index`. Contract 0 is in effect. The earlier ones were short, and ended in different ways.
 */
function contract(index: number): McnContract {
  const mcnName = inTurn(AGENCIES, index)
  // Terms of 60 days at intervals of 70 can't overlap: contract 1 runs from 220 to 160 days ago,
  // and contract 0 starts 150 days ago. Contract 0 lasts 365 days, so its end is daysAgo(-215), in
  // the future.
  const start = 150 + index * 70
  // Type 3 ends on the last day of the term, the others 19 days earlier. Contract 1 has type 0 and
  // stops 220 - 41 = 179 days ago. Contract 0 gets neither field, since the spread below skips it.
  const operateType = inTurn([3, 0, 1], index)
  return {
    id: String(1001 + index),
    mcnName,
    contractStatus: index ? 2 : 1,
    startTime: daysAgo(start),
    endTime: daysAgo(start - (index ? 60 : 365)),
    ...(index > 0 && { operateType, terminateTime: daysAgo(start - (operateType === 3 ? 60 : 41)) }),
    divideRate: inTurn([0.7, 0.625, 0.55], index),
    mcnUserPortrait: groupPicture('#8b5cf6'),
    mcnUserDisplayName: mcnName.split(' ')[0],
    mcnUserAddress: addressOf(mcnName),
  }
}

const contracts = slice('agency contracts', ({ user }) =>
  Array.from({ length: user.isStreamer ? 12 : 0 }, (_, index) => contract(index)),
)
/**
 * Holds one contract for a streamer at first, and none after the operator action.
 */
const inEffect = (world: World) => contracts(world).filter(({ contractStatus }) => contractStatus === 1)

/** Returns whether the user can sign with a new agency. For 30 days after the end of a contract, they can't. */
function contractInfo(world: World): McnContractInfo {
  // A contract without terminateTime counts as 0, and the leading 0 covers an empty list. The lock
  // then expires in January 1970, so the user isn't locked.
  const lastEnd = Math.max(0, ...contracts(world).map(({ terminateTime }) => Number(terminateTime ?? 0)))
  const lockExpireAt = dayjs(lastEnd).add(30, 'day').valueOf()
  return {
    effectiveContractCount: inEffect(world).length,
    ...(lockExpireAt > Date.now() ? { locked: true, lockExpireAt } : { locked: false }),
  }
}

/**
 * The seven-day filter compares whole elapsed days, so a broadcast of 6 days and 23 hours ago
 * still counts. Both broadcast detail paths return the same full record, because Broadcast joins
 * the fields of the three types.
 */
export default feature({
  endpoints: [
    endpoint<PageQuery & { query7Day: boolean }>('POST', '/live/room/history/self', (world, { body }) =>
      paged(
        broadcasts(world).filter(({ startTime }) => !body.query7Day || dayjs().diff(startTime, 'day') < 7),
        body,
      ),
    ),
    endpoint<{ id: Id }>('POST', '/live/share/detail', (world, { body }) => broadcastOf(world, body.id)),
    endpoint<{ id: Id }>('POST', '/live/data', (world, { body }) => broadcastOf(world, body.id)),
    endpoint<PageQuery & { id: Id }>('POST', '/live/user/rank', (world, { body }) =>
      paged(audienceOf(broadcastOf(world, body.id)), body),
    ),

    endpoint<unknown, McnBelong>('POST', '/mcn/user/belong', (world) => (inEffect(world).length ? agency : {})),
    endpoint('POST', '/mcn/user/contract/info', contractInfo),
    endpoint<PageQuery>('POST', '/mcn/contract/center', (world, { body }) => paged(contracts(world), body)),
    endpoint(
      'POST',
      '/mcn/contract/detail/:id',
      (world, { id }) => contracts(world).find((one) => one.id === id) ?? refuse(100404, 'There is no such contract'),
    ),
  ],

  operator: {
    'The agency ends its contract': (world) => {
      const ended = inEffect(world)[0] ?? refuse(100404, 'No contract is in effect')
      // Status 2 takes the contract out of inEffect, so the user no longer belongs to an agency.
      // The new terminateTime becomes the latest end, which starts the 30-day lock in
      // contractInfo.
      Object.assign(ended, { contractStatus: 2, operateType: 0, terminateTime: Date.now() })
      return `${ended.mcnName} has ended the contract`
    },
  },
})
