import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import type { DrawResultNotice } from '#lottery/lucky3/notices'
import type { JoinedOption, Lucky3BetOption, Lucky3WinItem, RoundName } from '#lottery/lucky3/replies'
import { hexOf } from '#simulator/invented'
import { isListening, later, push, pushToUser } from '#simulator/server/live'
import { DAY, daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { bookLuckyEnvelopes, luckyEnvelopeCauses } from './luckyEnvelopes'
import { bookLuck, luckCauses } from './luckyValue'

/**
 * Simulates the game Lucky3: rounds, draws, bets and wins. New rounds start by themselves only while a page listens to
 * the live channel.
 */

const BETTING_MS = 60_000
const LOCKED_MS = 10_000
const DRAWING_MS = 3000
const CLAIM_PERIOD_MS = 60 * DAY
const NEXT_ROUND = '/topic/lottery/bet/next'

const ODDS: Record<number, Record<string, string>> = {
  1: { '0-13': '1.9', '14-27': '1.9' },
  2: { '0-5': '16', '6-10': '4', '11-15': '2.6', '16-20': '3.8', '21-27': '7.5' },
  3: { 全相同: '90', 两个相同: '3.4', 全不相同: '1.3' },
}

export const optionsOf = (betType: number): Lucky3BetOption[] =>
  Object.entries(ODDS[betType] ?? {}).map(([betValue, betRewardOdds]) => ({ betType, betValue, betRewardOdds }))

export function winningValue(betType: number, digits: number[]): string {
  const values = Object.keys(ODDS[betType])
  if (betType === 3) return values[new Set(digits).size - 1]
  return values.find((range) => digits[0] + digits[1] + digits[2] <= Number(range.split('-')[1])) ?? ''
}

export interface Round extends RoundName {
  betEndTime: number
  roundEndTime: number
  /** The drawn digits. Undefined until the round has been drawn. */
  digits?: number[]
}

export interface Bet extends RoundName {
  id: number
  betType: number
  options: JoinedOption[]
  /** How many envelopes the user has paid for the bet. */
  paid: number
  /** How many lucky envelopes the user has paid for the bet. */
  deducted: number
  createAt: number
  /** The option that has won. Undefined until the round has been drawn. */
  winningValue?: string
}

export interface Win extends RoundName {
  id: number
  items: Lucky3WinItem[]
  createAt: number
  receiveTimeout: number
  receiveAt?: number
}

/** All lists of the game are sorted from the oldest entry to the newest. */
interface Game {
  rounds: Round[]
  bets: Bet[]
  wins: Win[]
  isUserToWin: boolean
}

export const nameOf = ({ betPeriod, betPeriodRound }: RoundName): RoundName => ({ betPeriod, betPeriodRound })
export const isOf = (round: RoundName) => (record: RoundName) =>
  String(record.betPeriod) === String(round.betPeriod) && record.betPeriodRound === round.betPeriodRound

export const joinsOf = (options: JoinedOption[]) => options.reduce((sum, { betTimes }) => sum + betTimes, 0)
export const prizeOf = (options: JoinedOption[]) =>
  BigNumber.sum(0, ...options.map(({ betTimes, betRewardOdds }) => new BigNumber(betRewardOdds).times(betTimes)))
export const wonOptions = (bet: Bet) => bet.options.filter(({ betValue }) => betValue === bet.winningValue)
export const amountOf = (win: Win) => BigNumber.sum(0, ...win.items.map(({ betAllWin }) => betAllWin)).toFixed()

const periodAt = (time: number) => dayjs(time).format('YYYYMMDD')
const digitsOf = (number: number) => [...String(number % 1000).padStart(3, '0')].map(Number)

export function enterBet(world: World, state: Game, order: Omit<Bet, 'id'>) {
  const id = nextId(world, 'lucky3 bet')
  const { betType, deducted, createAt } = order
  if (deducted) {
    const extra = { id, betDeductYaroAmount: deducted }
    bookLuckyEnvelopes(world, { quantity: -deducted, billType: luckyEnvelopeCauses.bet, betType, createAt, extra })
  }
  state.bets.push({ id, ...order })
}

export function claim(world: World, win: Win, createAt = Date.now()) {
  win.receiveAt = createAt
  const billType = luckyEnvelopeCauses.lucky3Reward
  bookLuckyEnvelopes(world, { quantity: amountOf(win), billType, createAt, extra: { ...nameOf(win) } })
  return win.items
}

/**
 * Settles the bets of a round. Wins can be claimed afterwards. With one bet, the user can join several times
 * (`betTimes`). Each join that loses brings one point of lucky value.
 */
function settle(world: World, state: Game, round: Round, digits: number[]): Win | undefined {
  round.digits = digits
  const createAt = round.roundEndTime
  const bets = state.bets.filter(isOf(round))
  for (const bet of bets) bet.winningValue = winningValue(bet.betType, digits)

  const lost = joinsOf(bets.flatMap(({ options }) => options)) - joinsOf(bets.flatMap(wonOptions))
  if (lost) bookLuck(world, { amount: lost, billType: luckCauses.lucky3, createAt })

  const items = [1, 2, 3].flatMap((betType) => {
    const ofType = bets.filter((bet) => bet.betType === betType)
    const won = ofType.flatMap(wonOptions)
    if (!won.length) return []
    const betTotalTimes = joinsOf(ofType.flatMap(({ options }) => options))
    const betAllWin = prizeOf(won).toFixed()
    return { betType, betValue: won[0].betValue, betTotalTimes, betAllTimes: joinsOf(won), betAllWin }
  })
  if (!items.length) return undefined
  const win = {
    id: nextId(world, 'lucky3 win'),
    ...nameOf(round),
    items,
    createAt,
    receiveTimeout: createAt + CLAIM_PERIOD_MS,
  }
  state.wins.push(win)
  return win
}

/**
 * The rounds in which the user took part: how many days ago, the numbers of the rounds, and whether the user has
 * claimed the wins.
 */
const HISTORY: [days: number, rounds: number[], claimed: boolean][] = [
  [63, [7], false],
  [59, [22], false],
  [34, [3, 41], true],
  [12, [9, 10, 27], true],
  [5, [14, 15, 52], true],
  [2, [6, 31, 32], true],
  [1, [18, 19, 44], false],
]

function seed(world: World): Game {
  const state: Game = { rounds: [], bets: [], wins: [], isUserToWin: false }
  let count = 0

  function playPast(days: number, betPeriodRound: number, joined: boolean, claimed: boolean) {
    const roundEndTime = daysAgo(days, '09:00') + betPeriodRound * 300_000
    const round = {
      betPeriod: periodAt(roundEndTime),
      betPeriodRound,
      betEndTime: roundEndTime - LOCKED_MS,
      roundEndTime,
    }
    const digits = digitsOf(parseInt(hexOf(`draw ${days} ${betPeriodRound}`, 6), 16))
    state.rounds.push(round)
    for (const betType of joined ? [1, 2, 3] : []) {
      const hits = betType === 1 ? betPeriodRound !== 19 && betPeriodRound !== 10 : (betPeriodRound + betType) % 4 < 2
      const isWinner = ({ betValue }: Lucky3BetOption) => betValue === winningValue(betType, digits)
      const offered = optionsOf(betType)
      const options = [
        ...offered.filter((option) => hits && isWinner(option)),
        ...offered.filter((one) => !isWinner(one)),
      ]
        .slice(0, hits ? 2 : 1)
        .map((option, place) => ({ ...option, betTimes: place ? 3 : 5 * (1 + (count++ % 3)) }))
      const deducted = days < 10 && betType === 1 ? 2 : 0
      const createAt = roundEndTime - 90_000 + betType * 11_000
      enterBet(world, state, {
        ...nameOf(round),
        betType,
        options,
        paid: joinsOf(options) - deducted,
        deducted,
        createAt,
      })
    }
    const win = settle(world, state, round, digits)
    if (win && claimed) claim(world, win, roundEndTime + 120_000)
  }

  for (const [days, own, claimed] of HISTORY) {
    const numbers = days <= 2 ? Array.from({ length: 60 }, (_, index) => index + 1) : own
    for (const number of numbers) playPast(days, number, !world.user.isNew && own.includes(number), claimed)
  }
  return state
}

export const game = slice('lucky3', seed)

function drawnDigits(state: Game, round: Round) {
  const bets = state.bets.filter(isOf(round))
  const all = Array.from({ length: 1000 }, (_, number) => digitsOf(number))
  const hits = (digits: number[]) =>
    bets.filter((bet) => wonOptions({ ...bet, winningValue: winningValue(bet.betType, digits) }).length).length
  const least = state.isUserToWin ? Math.max(...all.map(hits)) : 0
  if (least) state.isUserToWin = false
  const possible = all.filter((digits) => hits(digits) >= least)
  return possible[Math.floor(Math.random() * possible.length)]
}

function draw(world: World, round: Round) {
  const win = settle(world, game(world), round, drawnDigits(game(world), round))
  if (!win) return
  pushToUser<DrawResultNotice>(world, '/queue/bet/round/draw', {
    ...nameOf(win),
    winAllLuckyYaroAmount: amountOf(win),
    winDetails: win.items.map(({ betType, betValue, betAllTimes, betAllWin }) => ({
      betType,
      betValue,
      betTimes: betAllTimes,
      winLuckyYaroAmount: betAllWin,
    })),
  })
}

/**
 * Draws the current round if its time is up, and then starts the next one if that is due. Returns the round that is now
 * current. While a page listens to the live channel, a timer calls this function again.
 */
export function advance(world: World): Round {
  const { rounds } = game(world)
  const now = Date.now()
  let round = rounds[rounds.length - 1]
  if (!round.digits && now >= round.roundEndTime) draw(world, round)
  if (now >= round.roundEndTime + DRAWING_MS) {
    const betPeriod = periodAt(now)
    const betPeriodRound = betPeriod === round.betPeriod ? round.betPeriodRound + 1 : 1
    round = {
      betPeriod,
      betPeriodRound,
      betEndTime: now + BETTING_MS,
      roundEndTime: now + BETTING_MS + LOCKED_MS,
    }
    rounds.push(round)
    push(world, NEXT_ROUND, true)
  }
  const due = round.roundEndTime + (round.digits ? DRAWING_MS : 0)
  if (isListening(world, NEXT_ROUND))
    later(world, 'lucky3', due - now, () => isListening(world, NEXT_ROUND) && advance(world))
  return round
}

/** Draws the current round now, and starts the next one. */
export function endRound(world: World) {
  const round = advance(world)
  round.betEndTime = round.roundEndTime = Date.now() - DRAWING_MS
  advance(world)
  return round
}
