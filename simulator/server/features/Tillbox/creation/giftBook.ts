/*
 * Keeps a world's book of received and sent gifts, commissions and exchanges, and derives
 * balances, income and level from it. The first access fills the book by replaying about five
 * months of activity, oldest first, through the same functions that later serve live actions. Each
 * function takes the length of its list as the next index, which decides the kind of gift, the
 * coin and the people. Lists grow at the front, so they stay newest first provided that calls come
 * in order of time. Movements of wallet coins from gifts and exchanges are also booked in the
 * ledger, while the balance of gift envelopes exists only as a sum over the book.
 */
import BigNumber from 'bignumber.js'
import type { Amount } from '#common/server/records'
import type {
  ConnectionCommission,
  GiftEnvelopeExchangeOrder,
  GiftIncomeBill,
  GiftOrder,
} from '#Tillbox/creation/records'
import type { Person } from '#simulator/people'
import { sum } from '#simulator/server/amounts'
import { priceOf } from '#simulator/server/coins'
import { refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { agency, coinTypes, ENVELOPE_PRICE, fans, gifts, inTurn, levels } from './catalogue'

/**
 * Simulates the gifts that the user receives and sends, and the exchange of gift envelopes. All totals are calculated
 * from the records here.
 */

const businessTypes = { meetingTicket: 57, giftSent: 66, exchanged: 67, giftReceived: 68, leaderboard: 69 }

export const MIN_EXCHANGE = 10
/**
 * Has entries for the two coins that an exchange can pay out. Another coin type finds no rate, so
 * exchange checks the coin before it asks for a quote.
 */
const FEE_RATES: Record<number, string> = { [coinTypes.brix]: '0', [coinTypes.usdt]: '0.025' }

/** Pages request a received gift as an order and as income, so it has the fields of both. */
type Received = GiftOrder & GiftIncomeBill & { senderUserId: string; dollars: string }

/**
 * The functions below change this object in place, and the slice hands the same book to other
 * features.
 */
interface GiftBook {
  /** Newest first, like all lists here. */
  received: Received[]
  sent: GiftOrder[]
  commissions: ConnectionCommission[]
  exchanges: GiftEnvelopeExchangeOrder[]
  offersUsdt: boolean
}

/**
 * Cuts after four decimals and never rounds up, so 1.23456 becomes '1.2345' and nobody is paid
 * more than the exact amount.
 */
const roundDown = (amount: BigNumber) => amount.decimalPlaces(4, BigNumber.ROUND_DOWN).toFixed()

/**
 * Both kinds of envelope have types below 1 and a fixed price; only real coins are looked up.
 */
const dollarsFor = (world: World, coinType: number) => (coinType > 0 ? priceOf(world, coinType) : ENVELOPE_PRICE)

export const receivedIn = ({ received }: GiftBook, coinType: number) =>
  sum(received.map((gift) => (gift.receivedCoinType === coinType ? gift.receivedAmount : 0)))

/**
 * Sent gifts aren't subtracted, because they are paid with normal envelopes or Brix and not with
 * gift envelopes.
 */
export const envelopesLeft = (own: GiftBook) =>
  receivedIn(own, coinTypes.giftEnvelope)
    .plus(sum(own.commissions.map((one) => (one.coinType === coinTypes.giftEnvelope ? one.commissionAmount : 0))))
    .minus(sum(own.exchanges.map((order) => order.originAmount)))

/**
 * Adds dollars after the level's commission rate but before an agency's share, and without
 * rounding.
 */
export const giftIncome = ({ received }: GiftBook) => sum(received.map((gift) => gift.dollars))

/**
 * endRange is exclusive: an income of 49.99 is level 1, and 50 is level 2. The last level has no
 * end, so Infinity catches any higher income.
 */
export const levelOf = (own: GiftBook) =>
  levels.find(({ endRange }) => giftIncome(own).lt(endRange ?? Infinity)) ?? levels[0]

/** Returns the data of the gift at `index`. Kinds, quantities and occasions alternate. */
function giftAt(index: number, createTime: number) {
  // Takes the list price out of the gift, so that it doesn't end up in the order. Index 3 is a
  // crown at 6.6 with quantity 3, which gives a worth of 19.8, a score of 1980 and type 4.
  const { dollars, ...gift } = inTurn(gifts, index)
  // The shift makes the quantity change after two gifts: 1, 1, 3, 3, 1, 1, 2, 2.
  const giftQuantity = inTurn([1, 3, 1, 2], index >> 1)
  const giftType = inTurn([6, 1, 2, 4, 7, 5, 3], index)
  const worth = new BigNumber(dollars).times(giftQuantity)
  const belongId = giftType === 4 ? '7204' : '1001'
  return {
    worth,
    order: { ...gift, giftQuantity, giftType, belongId, createTime, popularityScore: worth.times(100).toNumber() },
  }
}

export function receiveGift(world: World, own: GiftBook, sender: Person, createAt = Date.now()): Received {
  const index = own.received.length
  const { worth, order } = giftAt(index, createAt)
  const coinType = index % 6 === 1 ? coinTypes.brix : coinTypes.giftEnvelope
  // Read before the gift is added, so a gift that lifts the user to a new level is still paid at
  // the old rate.
  const level = levelOf(own)
  // For gift 3 of a new book, 19.8 at the level 1 rate of 0.5 is 9.9 dollars, or 99 gift
  // envelopes. A streamer's agency keeps a tenth of it, which leaves 89.1.
  const dollars = worth.times(coinType === coinTypes.brix ? level.brixGiftCommission : level.yaroGiftCommission)
  const amount = dollars.div(dollarsFor(world, coinType))
  const byAgency = world.user.isStreamer && index % 4 === 3
  const id = String(nextId(world, 'gift received'))
  const gift: Received = {
    ...order,
    ...(byAgency && agency),
    id,
    giftOrderDetailId: id,
    giftOrderId: `88${id}`,
    createAt,
    senderUserId: sender.uid,
    dollars: dollars.toFixed(),
    amount: roundDown(amount),
    receivedAmount: roundDown(amount.times(byAgency ? 0.9 : 1)),
    receivedCoinType: coinType,
  }
  // Adding at the front also raises the length, which moves the next gift on to the next index.
  own.received.unshift(gift)
  // Gift envelopes get no ledger entry, since envelopesLeft counts them from the book.
  if (coinType === coinTypes.brix) {
    book(world, {
      coinType,
      amount: gift.receivedAmount ?? 0,
      businessType: businessTypes.giftReceived,
      description: 'Gift received',
      associationId: id,
      createAt,
    })
  }
  return gift
}

function sendGift(world: World, own: GiftBook, createAt: number) {
  const index = own.sent.length
  const { worth, order } = giftAt(index, createAt)
  // Every fifth gift goes to four people and the others to one. Index 5 goes to fans 1 to 4.
  const receivers = fans.slice(index % 4, (index % 4) + (index % 5 ? 1 : 4))
  const payCoinType = index % 4 ? coinTypes.envelope : coinTypes.brix
  const payCoinRate = dollarsFor(world, payCoinType)
  // The price is paid once per receiver. Index 5 is a rose at 0.5 for four people, so 2 dollars,
  // or 20 envelopes.
  const payAmount = roundDown(worth.times(receivers.length).div(payCoinRate))
  const giftOrderId = String(nextId(world, 'gift sent'))
  const userInfos = receivers.map(({ uid, nickname }) => ({ userId: uid, displayName: nickname }))
  own.sent.unshift({ ...order, giftOrderId, payAmount, payCoinType, payCoinRate, userInfos })
  if (payCoinType === coinTypes.brix) {
    book(world, {
      coinType: payCoinType,
      amount: `-${payAmount}`,
      businessType: businessTypes.giftSent,
      description: 'Gift sent',
      associationId: giftOrderId,
      createAt,
    })
  }
}

function earnCommission(world: World, own: GiftBook, createAt: number) {
  const index = own.commissions.length
  const { worth, order } = giftAt(index, createAt)
  const coinType = index % 4 === 1 ? coinTypes.brix : coinTypes.giftEnvelope
  // The offset of 3 within eight fans ensures that sender and viewer are different people.
  const [sender, viewer] = [inTurn(fans, index % 8), inTurn(fans, (index + 3) % 8)]
  // The commission is a tenth of the gift's worth: a rose at 0.5 brings 0.05 dollars, or 0.5 gift
  // envelopes.
  const commissionAmount = roundDown(worth.times(0.1).div(dollarsFor(world, coinType)))
  own.commissions.unshift({
    id: String(nextId(world, 'link-up commission')),
    commissionAmount,
    coinType,
    createAt,
    giftName: order.giftName,
    giftNameEn: order.giftNameEn,
    giftQuantity: order.giftQuantity,
    sendUserId: sender.uid,
    sendUserDisplayName: sender.nickname,
    liveConnectionViewer: viewer.uid,
    liveConnectionViewerDisplayName: viewer.nickname,
    liveId: index % 7 === 2 ? undefined : String(1001 + (index % 5)),
  })
}

export const envelopePriceIn = (world: World, coinType: number) =>
  new BigNumber(ENVELOPE_PRICE).div(priceOf(world, coinType))

/**
 * Takes the fee off before rounding, so the loss by rounding happens once. At a coin price of 1,
 * 10 envelopes for USDT are 1 gross, less 0.025, so '0.975'. Neither the quantity nor the balance
 * is checked here.
 */
export function quote(world: World, quantity: Amount, coinType: number) {
  const gross = envelopePriceIn(world, coinType).times(quantity)
  return {
    receiveAmount: roundDown(gross.minus(gross.times(FEE_RATES[coinType]))),
    feeRate: Number(FEE_RATES[coinType]),
  }
}

export function exchange(world: World, own: GiftBook, quantity: Amount, coinType: number, createAt = Date.now()) {
  const isUsdt = coinType === coinTypes.usdt
  // The checks rely on refuse not returning, and they run before an id is taken or a record is
  // written, so a refused exchange leaves no trace.
  if (isUsdt ? !own.offersUsdt : coinType !== coinTypes.brix) refuse(270001, 'This coin is not offered at the moment')
  // Written as a negated gte, so that a quantity that isn't a number is refused too: comparisons
  // with NaN are false in BigNumber. Exactly 10 is accepted.
  if (!new BigNumber(quantity).gte(MIN_EXCHANGE)) refuse(270002, `Exchange at least ${MIN_EXCHANGE} gift envelopes`)
  if (envelopesLeft(own).lt(quantity)) refuse(270003, 'You have too few gift envelopes')
  const { receiveAmount, feeRate } = quote(world, quantity, coinType)
  const order: GiftEnvelopeExchangeOrder = {
    id: String(nextId(world, 'gift envelope exchange')),
    coinType,
    coinSymbol: isUsdt ? 'USDT' : 'BRIX',
    coinReceiveAmount: receiveAmount,
    originAmount: new BigNumber(quantity).toFixed(),
    createAt,
    feeRate,
    brixRate: roundDown(envelopePriceIn(world, coinTypes.brix)),
    urate: roundDown(envelopePriceIn(world, coinTypes.usdt)),
  }
  // This entry is what lowers the envelope balance, while the booking below credits the coin. Both
  // are needed, or one side of the exchange would be missing.
  own.exchanges.unshift(order)
  book(world, {
    coinType,
    amount: receiveAmount,
    businessType: businessTypes.exchanged,
    description: 'Gift envelopes exchanged',
    associationId: order.id,
    createAt,
  })
  return order
}

/** Books rewards and ticket income, which appear only in the wallet's bills and not on the gift pages. */
function bookRewards(world: World) {
  const boards = ['Popularity list', 'Top gifters', 'Group leaderboard', 'Weekly prize pool']
  for (let index = 0; index < 6; index++) {
    // The four names and `index % 4` below repeat in the same rhythm, so a board keeps its
    // business type, such as 69 for the popularity list.
    const description = `${inTurn(boards, index)} reward`
    book(world, {
      coinType: coinTypes.brix,
      amount: 40 + index * 7.5,
      businessType: businessTypes.leaderboard + (index % 4),
      description,
      createAt: daysAgo(130 - index * 23, '00:10'),
    })
    // Even rounds pay 60 Brix, odd rounds 1.5 USDT.
    book(world, {
      coinType: 1 + (index % 2),
      amount: index % 2 ? 1.5 : 60,
      businessType: businessTypes.meetingTicket,
      description: 'Meeting ticket sold',
      createAt: daysAgo(118 - index * 21, '19:45'),
    })
  }
}

export const giftBook = slice('gifts', (world): GiftBook => {
  const own: GiftBook = { received: [], sent: [], commissions: [], exchanges: [], offersUsdt: true }
  if (world.user.isNew) return own
  // Runs from 143 days ago to 2 days ago, because the lists need the oldest entry first.
  for (let step = 0; step < 48; step++) {
    const days = 143 - step * 3
    // Two of three gifts come from the first eight fans. The third comes from a fan who hasn't
    // given before, from fan 8 at step 2 to fan 23 at step 47.
    receiveGift(world, own, fans[step % 3 === 2 ? 8 + Math.floor(step / 3) : (step * 5) % 8], daysAgo(days, '20:41'))
    if (step % 2) sendGift(world, own, daysAgo(days, '13:12'))
    if (step % 2 && world.user.isStreamer) earnCommission(world, own, daysAgo(days, '21:26'))
    // These exchanges pass the normal checks, so the envelopes must be there already. The first is
    // at step 13 and takes 15, while the gifts of steps 0 and 2 alone bring 47.5.
    if (step > 12 && step % 2) exchange(world, own, 10 + (step % 3) * 5, step % 4 === 1 ? 1 : 2, daysAgo(days, '22:05'))
  }
  bookRewards(world)
  return own
})
