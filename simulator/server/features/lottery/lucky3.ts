/*
 * Answers the requests of a game in which envelopes buy joins on the options of a round, and the
 * drawn digits decide which options win. The rounds, bets and wins live in the game state of
 * lucky3Rounds; the code here checks orders, computes prices and shapes replies. Handlers that
 * read this state run advance first, directly or through currentGame. An order goes through
 * placeBet and priceOf to enterBet, and a win is found by winOf or waitingWins, checked for its
 * status and handed to claim.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type {
  BetOrder,
  Lucky3BetDetail,
  Lucky3BetPriceRule,
  Lucky3BetRecord,
  Lucky3DrawRecord,
  Lucky3Round,
  Lucky3TypeStatistics,
  Lucky3WinDetail,
  Lucky3WinRecord,
  PriceQuestion,
  RoundName,
} from '#lottery/lucky3/replies'
import { contacts } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import type { World } from '#simulator/server/world'
import {
  advance,
  amountOf,
  claim,
  endRound,
  enterBet,
  game,
  isOf,
  joinsOf,
  nameOf,
  optionsOf,
  prizeOf,
  winningValue,
  wonOptions,
  type Bet,
  type Win,
} from './lucky3Rounds'
import { changeEnvelopes, luckyEnvelopesOf } from './luckyEnvelopes'

/** The value of a lucky envelope in USD. */
const LUCKY_ENVELOPE_USD = '0.1'
/**
 * Applies to the joins of all options of one bet together, because placeBet passes their total to
 * priceOf.
 */
const MAX_JOINS = 10_000
/** The host app sells envelopes in packs of this size. */
const PACK_SIZE = 10

/**
 * Calling game alone would skip advance, so use it directly only where advance has already run in
 * the same request.
 */
function currentGame(world: World) {
  advance(world)
  return game(world)
}

function currentRound(world: World): Lucky3Round {
  const round = advance(world)
  return { ...nameOf(round), currentTime: Date.now(), betEndTime: round.betEndTime, roundEndTime: round.roundEndTime }
}

/**
 * Returns the price of a bet in envelopes. Up to half of it can be paid with lucky envelopes, each of which replaces
 * one envelope.
 */
function priceOf(world: World, { betAllTimes, deductLuckyYaroAmount }: PriceQuestion): Lucky3BetPriceRule {
  if (!Number.isInteger(betAllTimes) || betAllTimes < 1) refuse(260031, 'Join at least once')
  if (betAllTimes > MAX_JOINS) refuse(260031, 'One bet takes 10,000 joins at most')
  // An odd number rounds down: 5 joins allow 2 lucky envelopes, so at least 3 ordinary ones are
  // paid.
  const most = Math.floor(betAllTimes / 2)
  // Forces the wish into 0 to most instead of refusing it, and a missing or non-numeric wish
  // counts as 0. With 5 joins, a wish for 9 becomes 2 and leaves 3 to pay.
  const deducted = Math.max(0, Math.min(Math.floor(deductLuckyYaroAmount) || 0, most))
  // The deduction is not limited by the lucky envelopes the user holds; placeBet checks that.
  // deductEnable only tells whether at least one is held and may be used.
  return {
    needYaroAmount: betAllTimes,
    payYaroAmount: betAllTimes - deducted,
    deductYaroAmount: deducted,
    deductEnable: most > 0 && luckyEnvelopesOf(world).gte(1),
    maxPayLuckyYaroAmount: most,
    luckyYaroPrice: 1,
  }
}

function placeBet(world: World, order: BetOrder) {
  const round = advance(world)
  // The order names its round, so one made for an earlier round is refused rather than moved to
  // the current one. Betting closes exactly at betEndTime.
  if (!isOf(round)(order) || Date.now() >= round.betEndTime) refuse(260032, 'This round takes no more bets')
  const { betType, deductLuckyYaroAmount: deducted } = order
  // Takes each option from the offered list and only the number of joins from the order, so a
  // value that is not on offer, or a zero, negative or fractional number, refuses the whole bet.
  const options = order.betRoundItemReqs.map(({ betValue, betTimes }) => {
    const option = optionsOf(betType).find((offered) => offered.betValue === betValue)
    return option && Number.isInteger(betTimes) && betTimes > 0
      ? { ...option, betTimes }
      : refuse(260033, 'Invalid bet')
  })
  const price = priceOf(world, { betAllTimes: joinsOf(options), deductLuckyYaroAmount: deducted })
  // priceOf silently corrects the deduction, so a difference means that the order asked for
  // something not allowed. Deducting 3 for 5 joins gives 2 and is refused here.
  if (deducted !== price.deductYaroAmount || luckyEnvelopesOf(world).lt(deducted)) {
    refuse(260034, 'So many lucky envelopes can’t be used for this bet')
  }
  const paid = Number(price.payYaroAmount)
  // Nothing is taken before this point, so the refusals above leave the envelopes untouched.
  changeEnvelopes(world, -paid)
  enterBet(world, game(world), { ...nameOf(round), betType, options, paid, deducted, createAt: Date.now() })
  return true
}

/**
 * Relies on the rows being stored oldest first, as it compares no times. It reverses a copy,
 * because reverse would otherwise reorder the given array itself.
 */
const newestFirst = <Row>(rows: Row[]) => [...rows].reverse()

/**
 * Rounds without digits are left out, but the id remains the index in the full list of rounds, so
 * it does not shift when others are skipped.
 */
const draws = (world: World): Lucky3DrawRecord[] =>
  currentGame(world).rounds.flatMap(({ digits, ...round }, id) =>
    digits
      ? {
          id,
          ...nameOf(round),
          drawNumber: JSON.stringify(digits),
          drawExactSum: winningValue(1, digits),
          drawRange: winningValue(2, digits),
          drawSame: winningValue(3, digits),
        }
      : [],
  )

const betRow = (bet: Bet): Lucky3BetRecord => ({
  id: bet.id,
  ...nameOf(bet),
  createAt: bet.createAt,
  winStatus: wonOptions(bet).length > 0,
  betAllTimes: joinsOf(bet.options),
})

const betDetail = (bet: Bet): Lucky3BetDetail => ({
  ...betRow(bet),
  betPayYaroAmount: bet.paid,
  betDeductYaroAmount: bet.deducted,
  currentRound: !bet.winningValue,
  betDetails: bet.options.map((option) => {
    // Decided for each option, so one bet can hold both winning and losing ones. Once the value is
    // drawn, a losing option with 5 joins shows 5 lucky points; until then it shows 0.
    const winStatus = option.betValue === bet.winningValue
    return {
      betValue: option.betValue,
      betTimes: option.betTimes,
      winStatus,
      betWinYaroAmount: prizeOf(winStatus ? [option] : []).toFixed(),
      luckyPoints: winStatus || !bet.winningValue ? 0 : option.betTimes,
    }
  }),
})

/**
 * Returns 1 for claimed, 0 for waiting and 2 for expired. The claim is checked first, so a claimed
 * win keeps its 1 after the timeout.
 */
const statusOf = (win: Win) => (win.receiveAt ? 1 : Date.now() < win.receiveTimeout ? 0 : 2)

const winRow = (win: Win): Lucky3WinRecord => ({
  ...nameOf(win),
  winLuckyYaroAmount: amountOf(win),
  createAt: win.createAt,
  recordStatus: statusOf(win),
  receiveTimeout: win.receiveTimeout,
})

const winOf = (world: World, round: RoundName) =>
  currentGame(world).wins.find(isOf(round)) ?? refuse(100404, 'You have won nothing in this round')

const waitingWins = (world: World) => currentGame(world).wins.filter((win) => statusOf(win) === 0)

/**
 * Without a type, or with 0, it covers the bets of all types. The worth counts prizes whether or
 * not they have been claimed: 38 lucky envelopes are worth 3.8.
 */
function statistics(world: World, type?: number): Lucky3TypeStatistics {
  const bets = currentGame(world).bets.filter(({ betType }) => !type || betType === type)
  const won = bets.flatMap(wonOptions)
  return {
    worthUsdt: prizeOf(won).times(LUCKY_ENVELOPE_USD).toFixed(),
    betTypeAllTimes: joinsOf(bets.flatMap(({ options }) => options)),
    betTypeWinTimes: joinsOf(won),
  }
}

export default feature({
  endpoints: [
    endpoint('GET', '/lucky/yaro/current/bet', currentRound),
    endpoint<{ betType: number }, Lucky3Round>('POST', '/lucky/yaro/current/bet/type', (world, { body }) => {
      // An empty list of options means an unknown bet type.
      const betConfigs = optionsOf(body.betType)
      return betConfigs.length ? { ...currentRound(world), betConfigs } : refuse(100404, 'There is no such bet')
    }),
    endpoint('GET', '/lucky/yaro/bet/times/config', () =>
      [5, 10, 20, 50].map((randomTimes, index) => ({
        id: index + 1,
        randomTimes,
        nameZh: `隨機 ${randomTimes} 次`,
        nameEn: `${randomTimes} random joins`,
      })),
    ),
    endpoint('POST', '/lucky/yaro/bet/visit/cache', () => true),
    endpoint<PriceQuestion>('POST', '/lucky/yaro/bet/price', (world, { body }) => priceOf(world, body)),
    endpoint<BetOrder>('POST', '/lucky/yaro/bet/round', (world, { body }) => placeBet(world, body)),
    endpoint<PageQuery>(
      'POST',
      '/lucky/yaro/bet/draw/records',
      (world, { body }) => paged(newestFirst(draws(world)), body).list,
    ),
    endpoint('GET', '/lucky/yaro/bet/win/users', () =>
      contacts.slice(0, 8).map(({ portrait, nickname }, index) => ({
        portrait,
        displayName: nickname,
        winLuckyYaroAmount: [38, 9.5, 160, 26, 900, 17, 76, 19][index],
      })),
    ),

    endpoint('POST', '/lucky/yaro/bet/reward/count', (world) => ({
      worthUsdt: statistics(world).worthUsdt,
      winLuckyYaro: BigNumber.sum(0, ...game(world).wins.map(amountOf)).toFixed(),
      remainEnvelope: luckyEnvelopesOf(world).toFixed(),
    })),
    endpoint('GET', '/lucky/yaro/reward/worth', (world) => statistics(world).worthUsdt),
    endpoint<{ type?: number }>('POST', '/lucky/yaro/bet/type/statistics', (world, { body }) =>
      statistics(world, body.type),
    ),
    endpoint<PageQuery & { betType: number; winStatus?: boolean }>(
      'POST',
      '/lucky/yaro/bet/records',
      (world, { body }) => {
        const rows = currentGame(world).bets.flatMap((bet) => (bet.betType === body.betType ? betRow(bet) : []))
        // A true winStatus in the request keeps only the won bets. False does not select the lost
        // ones, but keeps all, just as when it is missing.
        return paged(newestFirst(rows.filter(({ winStatus }) => winStatus || !body.winStatus)), body)
      },
    ),
    endpoint('GET', '/lucky/yaro/bet/detail/:id', (world, { id }) =>
      betDetail(currentGame(world).bets.find((bet) => String(bet.id) === id) ?? refuse(100404, 'There is no such bet')),
    ),
    endpoint<PageQuery & { recordStatus?: number }>('POST', '/lucky/yaro/bet/win/records', (world, { body }) => {
      const rows = currentGame(world).wins.map(winRow)
      // Without a wanted status, each row is compared with its own and passes. A wanted 0 still
      // filters, since ?? replaces only null and undefined.
      return paged(
        newestFirst(rows.filter(({ recordStatus }) => recordStatus === (body.recordStatus ?? recordStatus))),
        body,
      )
    }),
    endpoint<RoundName, Lucky3WinDetail>('POST', '/lucky/yaro/bet/win/detail', (world, { body }) => {
      const win = winOf(world, body)
      // The user can have several bets in the round, so the joins are added up over all of them.
      // winOf has already run advance, so game is enough.
      const bets = game(world).bets.filter(isOf(win))
      return {
        ...winRow(win),
        id: win.id,
        receiveStatus: Boolean(win.receiveAt),
        receiveAt: win.receiveAt,
        betAllTimes: joinsOf(bets.flatMap(({ options }) => options)),
        shareStatus: false,
        winRecords: win.items,
      }
    }),

    endpoint('GET', '/lucky/yaro/bet/win/receive/check', (world) => waitingWins(world).length > 0),
    endpoint<RoundName>('POST', '/lucky/yaro/bet/win/receive', (world, { body }) => {
      const win = winOf(world, body)
      // Claimed and expired wins are refused before claim is reached, which receives only waiting
      // ones, as in the batch below.
      if (statusOf(win) === 1) refuse(260035, 'This reward has been claimed')
      if (statusOf(win) === 2) refuse(260036, 'This reward has expired')
      return claim(world, win)
    }),
    endpoint('POST', '/lucky/yaro/bet/win/batch/receive', (world) => {
      const wins = waitingWins(world)
      return wins.length ? wins.flatMap((win) => claim(world, win)) : refuse(260037, 'There is nothing to claim')
    }),
  ],

  operator: {
    'End the lucky3 round now': (world) => `Drawn: ${endRound(world).digits?.join(' ')}`,
    'Let the user win the next lucky3 draw': (world) => {
      // Only sets a flag on the game; no round ends here.
      game(world).isUserToWin = true
      return 'The next round with a bet of the user is won'
    },
  },

  onListen: (world) => void advance(world),

  chain: {
    showBuyEnvelopes: (world, missing) => {
      // Rounds up to whole packs, so 23 missing envelopes bring 30. If the number is 0 or not
      // readable, the product is falsy and one pack is added.
      changeEnvelopes(world, Math.ceil(Number(missing) / PACK_SIZE) * PACK_SIZE || PACK_SIZE)
      return true
    },
  },
})
