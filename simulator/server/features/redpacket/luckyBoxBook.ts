import BigNumber from 'bignumber.js'
import type { Amount } from '#common/server/records'
import { LuckyBoxActivityStatus as Status } from '#redpacket/envelopes/luckyBox/codes'
import type { LuckyBoxAwardItem, LuckyBoxJoinRule } from '#redpacket/envelopes/luckyBox/requests'
import { hexOf } from '#simulator/invented'
import { refuse } from '#simulator/server/endpoint'
import { balanceOf, book } from '#simulator/server/ledger'
import { nextId, type World } from '#simulator/server/world'
import { otherUser } from './envelopeSeeds'

/** Simulates what happens to a lucky box, and how it changes the user's balances. */

export interface Ticket {
  userId: string
  code: string
  joinAt: number
  /** The number of the prize that the ticket has won, starting at 1. */
  round?: number
}

export interface BoxDraft {
  userId: string
  target: number
  createAt: number
  closeAt: number
  blessing: string
  /** What a ticket costs, and how many each participant can have. Undefined for a free draw. */
  price?: Required<LuckyBoxJoinRule>
  prizes: LuckyBoxAwardItem[]
}

export interface Box extends BoxDraft {
  id: string
  status: number
  tickets: Ticket[]
}

const businesses = {
  join: [36, 'Lucky box joined'],
  win: [37, 'Lucky box won'],
  create: [38, 'Lucky box prizes'],
  prizesBack: [39, 'Lucky box prizes returned'],
  income: [43, 'Lucky box income'],
  priceBack: [44, 'Lucky box participation refunded'],
} as const

function bookFor(
  world: World,
  userId: string,
  box: Box,
  business: keyof typeof businesses,
  coinType: number,
  amount: Amount | BigNumber,
  createAt: number,
) {
  if (userId !== world.user.uid) return
  const [businessType, description] = businesses[business]
  const signed = new BigNumber(amount).times(business === 'join' || business === 'create' ? -1 : 1).toFixed()
  book(world, { coinType, amount: signed, businessType, description, associationId: box.id, createAt })
}

export const totalOf = ({ perAwardFee, awardVotes }: LuckyBoxAwardItem) => new BigNumber(perAwardFee).times(awardVotes)

export const ticketsOf = (box: Box, userId: string) => box.tickets.filter((ticket) => ticket.userId === userId)

export const isRunning = ({ status }: Box) => status === Status.open || status === Status.closed

export function createBox(world: World, draft: BoxDraft): Box {
  // Checks the balance for all prizes first. Otherwise some might be paid before one is refused.
  for (const { coinType } of draft.userId === world.user.uid ? draft.prizes : []) {
    const needed = BigNumber.sum(...draft.prizes.filter((prize) => prize.coinType === coinType).map(totalOf))
    if (needed.gt(balanceOf(world, coinType).balance)) refuse(100102, 'Insufficient balance')
  }
  const box: Box = { ...draft, id: String(nextId(world, 'lucky box')), status: Status.open, tickets: [] }
  for (const prize of box.prizes)
    bookFor(world, box.userId, box, 'create', prize.coinType, totalOf(prize), box.createAt)
  return box
}

export function join(world: World, box: Box, userId: string, joinAt = Date.now()): Ticket {
  if (box.status !== Status.open) refuse(181011, 'This lucky box takes no more participants')
  if (userId === box.userId) refuse(181012, 'You cannot join your own lucky box')
  if (ticketsOf(box, userId).length >= (box.price?.joinVotes ?? 1)) refuse(181013, 'You hold as many codes as allowed')
  if (box.price) bookFor(world, userId, box, 'join', box.price.coinType, box.price.joinCostFee, joinAt)
  const ticket = { userId, code: hexOf(`${box.id} ${box.tickets.length}`, 8).toUpperCase(), joinAt }
  box.tickets.push(ticket)
  if (box.tickets.length === box.target) box.status = Status.closed
  return ticket
}

export function othersJoin(world: World, box: Box, count: number, joinAt = Date.now()) {
  const wanted = Math.min(box.target, box.tickets.length + count)
  for (let index = 0; box.status === Status.open && box.tickets.length < wanted; index++) {
    const userId = otherUser(index)
    if (userId !== box.userId && !ticketsOf(box, userId).length) join(world, box, userId, joinAt)
  }
}

/**
 * Draws the winners of a full box. `luck` makes the user's tickets win or lose. Without `luck`, the tickets win in the
 * alphabetical order of their codes.
 */
export function draw(world: World, box: Box, luck?: 'win' | 'lose', at = Date.now()) {
  const rank = ({ userId, code }: Ticket) =>
    (luck && userId === world.user.uid ? (luck === 'win' ? ' ' : 'Z') : '') + code
  const line = [...box.tickets].sort((a, b) => (rank(a) < rank(b) ? -1 : 1))
  box.prizes.forEach(({ coinType, perAwardFee, awardVotes }, index) => {
    for (const ticket of line.splice(0, awardVotes)) {
      ticket.round = index + 1
      bookFor(world, ticket.userId, box, 'win', coinType, perAwardFee, at)
    }
  })
  if (box.price)
    bookFor(
      world,
      box.userId,
      box,
      'income',
      box.price.coinType,
      new BigNumber(box.price.joinCostFee).times(box.target),
      at,
    )
  box.status = Status.drawn
}

/** Ends a box whose time is up. A full box is drawn. Any other box is dissolved, and all money is returned. */
export function settle(world: World, box: Box) {
  if (!isRunning(box) || box.closeAt > Date.now()) return
  if (box.status === Status.closed) return draw(world, box, undefined, box.closeAt)
  for (const prize of box.prizes)
    bookFor(world, box.userId, box, 'prizesBack', prize.coinType, totalOf(prize), box.closeAt)
  for (const { userId } of box.tickets) {
    if (box.price) bookFor(world, userId, box, 'priceBack', box.price.coinType, box.price.joinCostFee, box.closeAt)
  }
  box.status = Status.dissolved
}
