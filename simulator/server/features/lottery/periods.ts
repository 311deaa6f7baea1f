/*
 * Makes one draw for each day of the ticket lottery and keeps the results, newest first, for the
 * endpoints to read. A draw bends the user's first ticket of a period into the drawn number,
 * awards the wins and freezes prices and pool in a record. The first 26 records are made together
 * with the tickets, vouchers and payouts that belong to them; later ones come from drawToday,
 * which the operator button and the daily step share. Counts of simulated winners aren't stored
 * but rolled again from period and level, so they agree only while those keys stay the same.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type { LotteryCurrentInfo } from '#lottery/shell/requests'
import type { LotteryPeriodInfo } from '#lottery/square/draws/requests'
import type { PrizePool, RecentWinner } from '#lottery/square/hub/requests'
import { addressOf } from '#simulator/invented'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo, HOUR } from '#simulator/server/time'
import { slice, type World } from '#simulator/server/world'
import { boosts } from './boosts'
import { playerFor, players, roll, startOfToday } from './chance'
import { exchangeLuckyEnvelopes } from './luckyEnvelopes'
import { giveTickets, numberFor, spendVouchers, tickets, ticketsOf, today, todayAt } from './tickets'
import { awardWins, payWin, prizeOf, winsOf } from './wins'

/** Simulates the daily draw of the ticket lottery, and the periods that have been drawn. */

const PAST_PERIODS = 26

function pricesAt(world: World, moment: number) {
  // The factor runs from 0.995 to 1.00499, applied to the price at the time of the call, even for
  // a past moment. With a price of 2000 and a roll of 250, it is 0.9975, which gives 1995.0000.
  const near = (coinType: number) =>
    (Number(priceOf(world, coinType)) * (0.995 + roll(`${coinType} ${moment}`, 1000) / 1e5)).toFixed(4)
  return { btcPrice: near(6), ethPrice: near(4), bnbPrice: near(3) }
}

function poolOf(world: World, period: number) {
  // Each ticket of the user adds half a USDT: a roll of 300 and 3 tickets make 1200 + 300 + 1.5 =
  // 1501.5.
  const usdt = new BigNumber(1200 + roll(`pool ${period}`, 900)).plus(ticketsOf(world, period).length / 2)
  return { prizeUsdt: usdt.toFixed(), prizeBrix: usdt.div(priceOf(world, 1)).toFixed(0) }
}

/** Returns a number that begins with the same `digits` digits as `number`, and differs from it in all other places. */
const numberLike = (number: string, digits: number) =>
  [...number].map((digit, place) => (place < digits ? digit : (Number(digit) + 1 + place) % 10)).join('')

/**
 * Counts simulated winners only; callers add the user's own wins. Level 1 has 0 or 1, level 2 has
 * 0 to 2, level 3 has 4 to 7, and each further level four times the base, up to 256 to 511 for
 * level 6.
 */
const winnersOf = (period: number, level: number) =>
  level < 3 ? roll(`${period} ${level}`, level + 1) : 4 ** (level - 2) + roll(`${period} ${level}`, 4 ** (level - 2))

/** Draws a number that matches the first `digits` digits of the user's first ticket. */
function draw(world: World, period: number, digits: number, drawDate: number) {
  // With ticket 123456 and 3 digits, the draw is 123802: the other places move on by 4, 5 and 6,
  // modulo 10. Without a ticket, a number made from the period takes its place.
  const lotteryTicket = numberLike(ticketsOf(world, period)[0]?.lotteryTicket ?? numberFor(`draw ${period}`), digits)
  const wins = awardWins(world, period, lotteryTicket, drawDate)
  const record = {
    id: period,
    lotteryPeriods: period,
    lotteryTicket,
    drawDate,
    ...pricesAt(world, drawDate),
    poolPrize: poolOf(world, period).prizeBrix,
    winnerNumber: [1, 2, 3, 4, 5, 6].reduce((sum, level) => sum + winnersOf(period, level), wins.length),
  }
  return { record, wins }
}

/** Newest first. */
const drawRecords = slice('lottery periods', (world) => {
  const plays = !world.user.isNew
  // Creates the records of the boosts first, because they bring the vouchers that are spent below.
  boosts(world)
  // Runs from the oldest period, 26 days ago, to yesterday's, so the period numbers have no gap
  // before today's.
  const records = Array.from({ length: PAST_PERIODS }, (_, index) => {
    const age = PAST_PERIODS - index
    const period = today(world).period - age
    if (plays) {
      // Tickets must exist before draw() is called, because the drawn number is built from the
      // first of them.
      giveTickets(world, 1, { taskName: 'Daily check-in', period, createAt: daysAgo(age, '08:42') })
      spendVouchers(world, 1 + (index % 2), { period, createAt: daysAgo(age, '19:05') })
    }
    const { record, wins } = draw(world, period, [4, 3, 2, 3, 1, 3][index % 6], daysAgo(age, '23:00'))
    // Claims the old wins. Wins of the last three days can still be claimed, and those of 9 and 16 days ago have
    // expired.
    if (age > 3 && age !== 9 && age !== 16) for (const win of wins) payWin(world, win, daysAgo(age - 1, '09:10'))
    return record
  })
  if (plays) {
    // Shortly after midnight, an hour ago would still be yesterday, so the time is never set
    // before the start of today.
    giveTickets(world, 2, { taskName: 'Post in your feed', createAt: Math.max(startOfToday(), Date.now() - HOUR) })
    // The balance check counts bills whatever their date, so what has been booked by now decides
    // whether this is refused. 120 envelopes are worth 12 USDT, less 5% fee: 11.4.
    exchangeLuckyEnvelopes(world, 2, 120, daysAgo(8, '21:08'))
    exchangeLuckyEnvelopes(world, 1, 30, daysAgo(2, '10:26'))
  }
  // currentInfo takes the first record as the latest, and drawToday adds to the front.
  return records.reverse()
})

function drawToday(world: World, digits: number, drawDate = Date.now()) {
  const { record, wins } = draw(world, today(world).period, digits, drawDate)
  drawRecords(world).unshift(record)
  // From here on currentInfo shows the first record as today's, so the record has to be in place
  // already.
  today(world).isDrawn = true
  return `${record.lotteryTicket} is drawn; ${wins.length} of your tickets won`
}

function currentInfo(world: World): LotteryCurrentInfo {
  const { period, isDrawn } = today(world)
  // Participants grow by one every 45 seconds: 12 hours into the day there are 1400 + 960 = 2360.
  return {
    drawTime: String(isDrawn ? 0 : Math.floor((todayAt(23) - Date.now()) / 1000)),
    participantNumber: 1400 + Math.floor((Date.now() - startOfToday()) / 45_000),
    lotteryPeriods: period,
    lotteryCoinPrice: pricesAt(world, Date.now()),
    ...poolOf(world, period),
    drawRecord: isDrawn ? drawRecords(world)[0] : null,
  }
}

function periodInfo(world: World, period: number): LotteryPeriodInfo {
  const drawRecord = drawRecords(world).find(({ id }) => id === period) ?? refuse(100404, 'There is no such period')
  const own = (level: number) =>
    winsOf(world).filter((win) => win.lotteryPeriods === period && win.rewardLevel === level)
  // Puts the user's own wins before the simulated ones. A winner of level 1 holds all 6 drawn
  // digits, one of level 2 the first 5.
  const named = (level: number) => [
    ...own(level).map((win) => ({ ...win, userId: world.user.uid })),
    ...Array.from({ length: winnersOf(period, level) }, (_, index) => ({
      ...prizeOf(level, period),
      id: `${period}${level}${index}`,
      userId: playerFor(`${period} ${level} ${index}`),
      lotteryTicket: numberLike(drawRecord.lotteryTicket, 7 - level),
      lotteryDrawTicket: drawRecord.lotteryTicket,
    })),
  ]
  const count = (level: number) => winnersOf(period, level) + own(level).length
  return {
    drawRecord,
    firstPrize: named(1),
    secondPrize: named(2),
    thirdPrize: prizeOf(3, period),
    fourthPrize: prizeOf(4, period),
    fivePrize: prizeOf(5, period),
    sixPrize: prizeOf(6, period),
    thirdPrizeNum: count(3),
    fourthPrizeNum: count(4),
    fivePrizeNum: count(5),
    sixPrizeNum: count(6),
  }
}

export default feature({
  endpoints: [
    endpoint('POST', '/lottery/current/info', currentInfo),
    endpoint<PageQuery>('POST', '/lottery/draw/record', (world, { body }) => paged(drawRecords(world), body)),
    endpoint('POST', '/lottery/periods/info/:id', (world, { id }) => periodInfo(world, Number(id))),
    endpoint<unknown, PrizePool>('POST', '/lottery/prize/pool', (world) => ({
      ...poolOf(world, today(world).period),
      participantNumber: 1_284_306 + tickets(world).length,
      issueAmount: '862417.35',
    })),
    endpoint<unknown, RecentWinner[]>('POST', '/lottery/recent/winner', () =>
      players.slice(0, 9).map((userId, index) => ({
        userId,
        userAddress: addressOf(userId),
        del: Number(index === 8),
        rewardLevel: 1 + roll(userId, 6),
      })),
    ),
    endpoint('POST', '/lottery/square/broadcast', () => ({
      id: 31,
      content: '本週幸運值排行榜獎池已達 18,250 USDT，週日 24:00 結算。',
      contentEn: 'This week’s lucky-value prize pool has reached 18,250 USDT. It closes on Sunday at 24:00.',
    })),
  ],

  operator: {
    'Draw today’s lottery, with a win': (world) => {
      const { isDrawn, period } = today(world)
      if (isDrawn) return 'Today’s is drawn. Let a day pass for the next'
      // Without a ticket there would be nothing for the drawn number to match.
      if (!ticketsOf(world, period).length) giveTickets(world, 1, { taskName: 'Welcome gift' })
      return drawToday(world, 5)
    },
  },

  daily(world) {
    // An undrawn period is drawn before the number moves on, since drawToday works on the current
    // period. Otherwise that period would have no record. The day has already changed here, hence
    // yesterday's date.
    if (!today(world).isDrawn) drawToday(world, 2, daysAgo(1, '23:00'))
    Object.assign(today(world), { period: today(world).period + 1, isDrawn: false, isClosed: false })
  },
})
