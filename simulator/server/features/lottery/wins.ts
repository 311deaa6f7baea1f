/*
 * Turns the tickets of a drawn period into wins and pays them out. awardWins compares the tickets
 * with the drawn number and stores waiting wins; a claim picks the waiting ones and payWin books
 * them with the part of the simulator that holds that kind of reward. Reads go through winsOf,
 * which first expires overdue wins, so statuses are current without a timer. Sharing a win brings
 * lucky value and advances a task.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type { TodayTicketInfo } from '#lottery/square/hub/requests'
import type { LotteryParticipateInfo, LotteryWin, PrizeClaim } from '#lottery/square/tickets/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { DAY } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { newestFirst } from './chance'
import { bookLuckyEnvelopes, changeEnvelopes, luckyEnvelopeCauses } from './luckyEnvelopes'
import { bookLuck, luckCauses } from './luckyValue'
import { finishTask } from './tasks'
import { giveVouchers, tickets, ticketsOf, today, voucherCauses } from './tickets'

/** Simulates the wins of the user's tickets, and how they are claimed. */

const CLAIM_PERIOD_MS = 7 * DAY
/**
 * A win starts as waiting and moves to received through payWin or to expired through winsOf.
 */
const [WAITING, RECEIVED, EXPIRED] = [1, 2, 3]

/** Returns the prize of a level. In every fourth period, the fourth prize is envelopes instead of lucky envelopes. */
export const prizeOf = (level: number, period: number) =>
  [
    { rewardType: 1, amount: '20000', currency: 'BRIX' },
    { rewardType: 1, amount: '2400', currency: 'BRIX' },
    { rewardType: 1, amount: '320', currency: 'BRIX' },
    period % 4 ? { rewardType: 5, amount: '48', currency: '' } : { rewardType: 4, amount: '5', currency: '' },
    { rewardType: 2, amount: '2', currency: '' },
    { rewardType: 3, amount: '5', currency: '' },
  ][level - 1]

/**
 * The amount is a decimal string that already includes the markup, so payouts must not apply
 * markupRatio again.
 */
interface Win extends LotteryWin {
  id: string
  lotteryPeriods: number
  rewardLevel: number
  rewardType: number
  amount: string
  timeout: number
  createAt: number
}

const storedWins = slice('lottery wins', (): Win[] => [])

/**
 * Updates the stored wins in place and returns the stored array itself. Code that depends on a
 * status should read through here, as storedWins may still show overdue wins as waiting.
 */
export function winsOf(world: World) {
  for (const win of storedWins(world))
    if (win.receiveStatus === WAITING && win.timeout < Date.now()) win.receiveStatus = EXPIRED
  return storedWins(world)
}

/**
 * Adds the wins of the user's tickets in a period. The prize depends on how many digits of the ticket match the drawn
 * number in the same place: one digit wins the sixth prize, six digits win the first.
 */
export function awardWins(world: World, period: number, drawn: string, createAt: number): Win[] {
  const won = ticketsOf(world, period).flatMap(({ lotteryTicket }) => {
    // A ticket 123456 against 123999 matches in three places, which gives level 4. No match gives
    // 7, which is no prize and is dropped below.
    const rewardLevel = 7 - [...lotteryTicket].filter((digit, place) => digit === drawn[place]).length
    if (rewardLevel > 6) return []
    const prize = prizeOf(rewardLevel, period)
    // The first three prizes get 15% more in even periods: 20000 becomes 23000, while a fourth
    // prize stays as it is. The ratio is a string so that BigNumber calculates in decimals.
    const markupRatio = rewardLevel <= 3 && period % 2 === 0 ? '0.15' : '0'
    return {
      ...prize,
      id: String(nextId(world, 'lottery win')),
      amount: new BigNumber(markupRatio).plus(1).times(prize.amount).toFixed(),
      markupRatio,
      rewardLevel,
      lotteryPeriods: period,
      lotteryTicket,
      lotteryDrawTicket: drawn,
      receiveStatus: WAITING,
      shareStatus: false,
      timeout: createAt + CLAIM_PERIOD_MS,
      createAt,
    }
  })
  // Storing the wins pays nothing yet. A second call for the same period would add them again, as
  // existing wins are not looked up.
  storedWins(world).push(...won)
  return won
}

/**
 * Pays one win by its reward type and marks it as received. It does not check the status, so
 * callers must pass a win that has not been paid; claim ensures this with its filter. The given
 * time is used for the status and for the bookings that take one.
 */
export function payWin(world: World, win: Win, createAt = Date.now()) {
  const { id: associationId, amount, rewardType } = win
  const description = 'Lucky square prize'
  if (rewardType === 1) book(world, { coinType: 1, amount, businessType: 52, description, associationId, createAt })
  if (rewardType === 2) giveVouchers(world, Number(amount), voucherCauses.prize, createAt)
  if (rewardType === 3) bookLuck(world, { amount: Number(amount), billType: luckCauses.prize, createAt })
  if (rewardType === 4) changeEnvelopes(world, amount)
  if (rewardType === 5)
    bookLuckyEnvelopes(world, { quantity: amount, billType: luckyEnvelopeCauses.ticketReward, associationId, createAt })
  // Changes the stored win itself, which keeps it out of later claims.
  return Object.assign(win, { receiveStatus: RECEIVED, receiveTime: createAt })
}

function claim(world: World, { rewardId, lotteryPeriods }: PrizeClaim) {
  // Both filters are optional: without an id and a period, everything waiting is claimed. The ids
  // are compared as strings and the periods as numbers, so either form works in the request.
  // Expired wins have already been ruled out by winsOf.
  const due = winsOf(world)
    .filter(({ receiveStatus }) => receiveStatus === WAITING)
    .filter(({ id }) => rewardId === undefined || id === String(rewardId))
    .filter((win) => lotteryPeriods === undefined || win.lotteryPeriods === Number(lotteryPeriods))
  if (!due.length) refuse(260005, 'There is no prize to claim')
  return due.map((win) => payWin(world, win))
}

/** Marks a win as shared. The first time, this brings a point of lucky value. */
export function markShared(world: World, win: { shareStatus?: boolean } | undefined) {
  // The flag is set on the stored win, so sharing it again books no further point and no task
  // progress. The result is still true then; it is false just when there is no win.
  if (win && !win.shareStatus) {
    win.shareStatus = true
    bookLuck(world, { amount: 1, billType: luckCauses.share })
    finishTask(world, 'LUCKY_SHARE_WIN_RECORD')
  }
  return Boolean(win)
}

function summary(world: World): LotteryParticipateInfo {
  const wins = winsOf(world)
  // The leading 0 gives the sum a value when no win matches. BigNumber adds the decimal strings
  // without rounding errors.
  const sum = (kind: number, status: number) =>
    BigNumber.sum(
      0,
      ...wins.flatMap((win) => (win.rewardType === kind && win.receiveStatus === status ? win.amount : [])),
    )
  // The reward amount covers type 1 wins that are received or waiting, leaving out expired ones.
  // The number of wins does include the expired ones.
  return {
    rewardAmount: sum(1, RECEIVED).plus(sum(1, WAITING)).toFixed(),
    participateNumber: tickets(world).length,
    winPrizeNumber: wins.length,
    rewardCountMap: Object.fromEntries(
      [1, 2, 3, 4, 5].map((kind) => [
        kind,
        { receiveAmount: sum(kind, RECEIVED).toFixed(), waitReceiveAmount: sum(kind, WAITING).toFixed() },
      ]),
    ),
  }
}

function todaysTickets(world: World): TodayTicketInfo {
  const { period } = today(world)
  const wins = winsOf(world).filter(({ lotteryPeriods }) => lotteryPeriods === period)
  const prizeMap: Record<number, number> = {}
  // Counts wins per level: levels 6, 6 and 5 give { 5: 1, 6: 2 }.
  for (const { rewardLevel } of wins) prizeMap[rewardLevel] = (prizeMap[rewardLevel] ?? 0) + 1
  return {
    myLotteryTicket: ticketsOf(world, period).map(({ lotteryTicket }) => lotteryTicket),
    prizeMap: wins.length ? prizeMap : undefined,
    waitReceive: wins.some(({ receiveStatus }) => receiveStatus === WAITING),
  }
}

/**
 * Win ids are stored as strings, so a numeric id from a request is converted before comparing.
 */
const winBy = (world: World, id: unknown) => winsOf(world).find((win) => win.id === String(id))

export default feature({
  endpoints: [
    endpoint('POST', '/lottery/participate/info', summary),
    endpoint('POST', '/lottery/today/ticket', todaysTickets),
    endpoint<PrizeClaim>('POST', '/lottery/receive/prize', (world, { body }) => claim(world, body)),
    endpoint<PageQuery & { rewardType?: number }>('POST', '/lottery/win/record', (world, { body }) =>
      paged(
        newestFirst(winsOf(world)).filter(({ rewardType }) => !body.rewardType || rewardType === body.rewardType),
        body,
      ),
    ),
    endpoint(
      'POST',
      '/lottery/win/detail/:id',
      (world, { id }) => winBy(world, id) ?? refuse(100404, 'There is no such win'),
    ),
  ],

  chain: { lotteryShare: (world, win) => markShared(world, winBy(world, Reflect.get(win, 'id'))) },
})
