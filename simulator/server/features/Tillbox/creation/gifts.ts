/*
 * Serves the gift book as lists, single orders and totals, and passes exchanges on to it. Two
 * factories build the list and detail endpoints from a function that reads the rows and one that
 * picks the coin or the id, so one list can appear under several paths. Nothing is copied or
 * cached here: each request reads the book, so a gift or exchange made a moment ago is included.
 * The operator actions change that same book.
 */
import type { Amount, Id } from '#common/server/records'
import type { GiftEnvelopeCalc, GiftEnvelopeInfo, GiftSummary } from '#Tillbox/creation/records'
import type { CoinQuery, ExchangeRequest } from '#Tillbox/creation/requests'
import { sum } from '#simulator/server/amounts'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import type { World } from '#simulator/server/world'
import { coinTypes, fans, inTurn } from './catalogue'
import {
  envelopePriceIn,
  envelopesLeft,
  exchange,
  giftBook,
  MIN_EXCHANGE,
  quote,
  receivedIn,
  receiveGift,
} from './giftBook'

/** Simulates the lists of gift orders and of income from gifts, and the exchange of gift envelopes. */

const listEndpoint = <Row>(path: string, rowsOf: (world: World) => Row[], coinOf: (row: Row) => number | undefined) =>
  endpoint<CoinQuery>('POST', path, (world, { body }) =>
    paged(
      rowsOf(world).filter((row) => body.coinType === '' || coinOf(row) === body.coinType),
      body,
    ),
  )

/**
 * The id from the path is compared strictly and without conversion, so `idOf` must return a
 * string, as the ids made in the gift book are.
 */
const detailEndpoint = <Row>(
  method: 'GET' | 'POST',
  path: string,
  rowsOf: (world: World) => Row[],
  idOf: (row: Row) => Id | undefined,
) =>
  endpoint(
    method,
    path,
    (world, { id }) => rowsOf(world).find((row) => idOf(row) === id) ?? refuse(100404, 'There is no such order'),
  )

/**
 * These readers are passed to the factories as functions, since no world exists yet when the
 * endpoints are defined. Received gifts serve both the bills and the orders, and the two detail
 * paths find the same record, because its id and giftOrderDetailId are equal.
 */
const received = (world: World) => giftBook(world).received
const sent = (world: World) => giftBook(world).sent
const commissions = (world: World) => giftBook(world).commissions
const exchanges = (world: World) => giftBook(world).exchanges

/**
 * Orders paid in another coin count as 0, so a user who has sent nothing gets '0'.
 */
const paidIn = (world: World, coinType: number): Amount =>
  sum(sent(world).map((order) => (order.payCoinType === coinType ? order.payAmount : 0))).toFixed()

/**
 * The leaderboards use this too, with lists that they have filtered by sender or by date, so it
 * must accept an empty list.
 */
export const popularityOf = (orders: { popularityScore?: number }[]) =>
  sum(orders.map((order) => order.popularityScore)).toNumber()

/**
 * A coinType of '' in a list request means no filter; other values must equal the row's coin type
 * exactly. The calc endpoint quotes both coins at once and refuses nothing, so the minimum, the
 * balance and the offered coins are enforced when the exchange itself is requested.
 */
export default feature({
  endpoints: [
    listEndpoint('/creation/center/user/gift/bills', received, (row) => row.receivedCoinType),
    listEndpoint('/gift/my/received/orders', received, (row) => row.receivedCoinType),
    listEndpoint('/gift/my/send/orders', sent, (row) => row.payCoinType),
    listEndpoint('/gift/my/connection/commission', commissions, (row) => row.coinType),
    listEndpoint('/user/git/envelope/page', exchanges, (row) => row.coinType),

    detailEndpoint('GET', '/creation/center/user/gift/bill/:id', received, (row) => row.id),
    detailEndpoint('GET', '/gift/received/detail/:id', received, (row) => row.giftOrderDetailId),
    detailEndpoint('GET', '/gift/send/detail/:id', sent, (row) => row.giftOrderId),
    detailEndpoint('GET', '/gift/connection/commission/:id', commissions, (row) => row.id),
    detailEndpoint('POST', '/user/git/envelope/detail/:id', exchanges, (row) => row.id),

    endpoint<unknown, GiftSummary>('GET', '/gift/my/received', (world) => ({
      totalPopularity: popularityOf(received(world)),
      giftEnvelopeReceived: receivedIn(giftBook(world), coinTypes.giftEnvelope).toFixed(),
      giftBrixReceived: receivedIn(giftBook(world), coinTypes.brix).toFixed(),
    })),
    endpoint<unknown, GiftSummary>('GET', '/gift/my/send', (world) => ({
      totalPopularity: popularityOf(sent(world)),
      giftEnvelopeSend: paidIn(world, coinTypes.envelope),
      giftBrixSend: paidIn(world, coinTypes.brix),
    })),

    endpoint<unknown, GiftEnvelopeInfo>('POST', '/user/git/envelope/info', (world) => ({
      balance: envelopesLeft(giftBook(world)).toFixed(),
      min: MIN_EXCHANGE,
      giftYaroPrice4Brix: envelopePriceIn(world, coinTypes.brix).toFixed(),
      giftYaroPrice4U: envelopePriceIn(world, coinTypes.usdt).toFixed(),
      supportCoinTypes: giftBook(world).offersUsdt ? ['1', '2'] : ['1'],
    })),
    endpoint<ExchangeRequest, GiftEnvelopeCalc>('POST', '/user/git/envelope/calc', (world, { body }) => ({
      giftEnvelopExchangeCalcUsdt: quote(world, body.quantity, coinTypes.usdt),
      giftEnvelopExchangeCalcBrix: quote(world, body.quantity, coinTypes.brix),
    })),
    endpoint<ExchangeRequest>('POST', '/user/git/envelope/exchange', (world, { body }) =>
      exchange(world, giftBook(world), body.quantity, body.coinType),
    ),
  ],

  operator: {
    'A gift arrives': (world) => {
      // Read before the gift is added, as the length changes with it. After the 48 gifts of the
      // initial book, 48 % 8 = 0 picks the first fan, and the next call picks the second.
      const sender = inTurn(fans, received(world).length % 8)
      // Without a date the gift arrives now, so it counts towards this week's leaderboard at once.
      // A Brix gift also reaches the wallet's ledger.
      const gift = receiveGift(world, giftBook(world), sender)
      const unit = gift.receivedCoinType === coinTypes.brix ? 'BRIX' : 'gift envelopes'
      return `${sender.nickname} gave ${gift.giftQuantity} × ${gift.giftNameEn}: ${gift.receivedAmount} ${unit}`
    },
    'Gift envelopes for USDT: on or off': (world) => {
      const own = giftBook(world)
      // The info endpoint and the check in exchange read this same flag, so the coins on offer and
      // the coins accepted stay in step. Earlier USDT orders remain in the list.
      own.offersUsdt = !own.offersUsdt
      return own.offersUsdt ? 'USDT is offered' : 'Only Brix is offered'
    },
  },
})
