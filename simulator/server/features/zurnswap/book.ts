/*
 * Builds an order and moves it through its states, booking each change of the user's balances in
 * the ledger. Placing takes the offered amount plus a fee; a deal, a cancellation or a reclaim
 * later books what comes back. Nothing here checks the order's state, and `place` doesn't store
 * the order, so callers must do both. Other people's orders can be placed and dealt too, but only
 * the user's side of them is booked.
 */
import BigNumber from 'bignumber.js'
import type { Amount } from '#common/server/records'
import { coinOf } from '#simulator/server/coins'
import { book } from '#simulator/server/ledger'
import { nextId, type World } from '#simulator/server/world'
import type { ListingOrder } from '#zurnswap/orders/records'

/** Simulates what happens to an order of the order book, and how it changes the user's balances. */

export const [BRIX, USDT] = [1, 2]
/**
 * The same numbers as the coin types above, so mixing up a coin and an order type raises no type
 * error.
 */
export const [BUY, SELL] = [1, 2]
export const [LISTED, DEALT, EXPIRED, DELISTED] = [1, 2, 3, 4]
/**
 * Values of `operationType`. CLOSED is what `changeOrder` writes unless told otherwise, so deals
 * and cancellations get it.
 */
const [CLAIMED, CLOSED, RELISTED] = [0, 1, 2]

/**
 * Charged in the offered coin on top of the amount, while the taker's fee is charged in the coin
 * that pays.
 */
export const PUBLISHER_FEE = '0.003'
const TAKER_FEE = '0.002'

export interface Order extends ListingOrder {
  id: number
  createAt: number
  updateAt: number
  timeOut: number
}

export interface Offer {
  publisher: string
  orderType: number
  amount: Amount
  /**
   * In the paying coin per offered coin, so USDT per Brix for a sale but Brix per USDT for a
   * purchase.
   */
  unitPrice: Amount
  timeOut: number
  designatedTrader?: string
}

/**
 * Compares only the last 40 characters, ignoring case, so an address matches with or without its
 * 0x prefix.
 */
export const isUser = (world: World, address = '') =>
  address.slice(-40).toLowerCase() === world.user.address.slice(-40).toLowerCase()

/**
 * Makes both order types comparable in USDT per Brix: a purchase at 80 Brix per USDT counts as
 * 0.0125.
 */
export const brixPriceOf = ({ orderType, unitPrice }: Pick<Offer, 'orderType' | 'unitPrice'>) =>
  orderType === SELL ? new BigNumber(unitPrice) : new BigNumber(1).div(unitPrice)

const roundDown = (amount: BigNumber) => amount.decimalPlaces(6, BigNumber.ROUND_DOWN)

const bills = {
  placed: [22, 'Zurn order placed'],
  settled: [23, 'Zurn order settled'],
  delisted: [24, 'Zurn order cancelled'],
  claimed: [25, 'Zurn order reclaimed'],
  paid: [26, 'Zurn order paid'],
  received: [27, 'Zurn order received'],
} as const

function bookBill(
  world: World,
  order: Order,
  kind: keyof typeof bills,
  coinType: number,
  amount: Amount,
  createAt: number,
) {
  const [businessType, description] = bills[kind]
  book(world, { coinType, amount, businessType, description, createAt, associationId: String(order.id) })
}

/**
 * `place` takes this sum and `delist` returns it, so a cancelled order leaves the balance
 * unchanged.
 */
const amountWithFee = ({ amount, fee }: Order) => new BigNumber(amount).plus(fee).toFixed()

/**
 * `changes` comes last so that it can replace the default operation type.
 */
const changeOrder = (order: Order, at: number, changes: Partial<Order>) =>
  Object.assign(order, { updateAt: at, operationTime: at, operationType: CLOSED, ...changes })

/**
 * Selling 1000 Brix at 0.0125 asks for 12.5 USDT with a fee of 3 Brix, so 1003 Brix are booked
 * out.
 */
export function place(world: World, offer: Offer, at = Date.now()): Order {
  const [trade, pay] = (offer.orderType === SELL ? [BRIX, USDT] : [USDT, BRIX]).map(coinOf)
  const amount = new BigNumber(offer.amount)
  const order: Order = {
    ...offer,
    id: nextId(world, 'listing'),
    orderStatus: LISTED,
    needPayAmount: amount.times(offer.unitPrice).decimalPlaces(6).toFixed(),
    tradeCoin: trade.coinSymbol,
    tradeCoinType: trade.coinType,
    tradeCoinToken: trade.tokenAddress,
    tradeCoinImage: trade.coinSymbolUrl,
    tradeCoinLogo: trade.coinSymbolUrl,
    payCoin: pay.coinSymbol,
    payCoinType: pay.coinType,
    payCoinToken: pay.tokenAddress,
    payCoinImage: pay.coinSymbolUrl,
    payCoinLogo: pay.coinSymbolUrl,
    chainId: trade.chainId,
    feeRate: PUBLISHER_FEE,
    fee: roundDown(amount.times(PUBLISHER_FEE)).toFixed(),
    payCoinFeeRate: TAKER_FEE,
    createAt: at,
    updateAt: at,
    timeOutReceive: false,
  }
  if (isUser(world, order.publisher)) bookBill(world, order, 'placed', trade.coinType, `-${amountWithFee(order)}`, at)
  return order
}

export function deal(world: World, order: Order, trader: string, at = Date.now()) {
  if (isUser(world, trader)) {
    // For 12.5 USDT the taker pays 12.525, and receives the offered amount in full.
    const cost = roundDown(new BigNumber(TAKER_FEE).plus(1).times(order.needPayAmount))
    bookBill(world, order, 'paid', order.payCoinType, cost.negated().toFixed(), at)
    bookBill(world, order, 'received', order.tradeCoinType, order.amount, at)
  }
  // Nothing is deducted here, since the publisher's fee was already taken when the order was
  // placed.
  if (isUser(world, order.publisher)) bookBill(world, order, 'settled', order.payCoinType, order.needPayAmount, at)
  changeOrder(order, at, { orderStatus: DEALT, trader })
}

/**
 * Booked to the user without looking at the publisher, so only the user's own orders may be
 * passed. The same holds for `claim`.
 */
export function delist(world: World, order: Order, at = Date.now()) {
  bookBill(world, order, 'delisted', order.tradeCoinType, amountWithFee(order), at)
  changeOrder(order, at, { orderStatus: DELISTED })
}

/** Returns the amount of an expired order to the user. The fee isn't returned. */
export function claim(world: World, order: Order, at = Date.now()) {
  bookBill(world, order, 'claimed', order.tradeCoinType, order.amount, at)
  changeOrder(order, at, { orderStatus: EXPIRED, timeOutReceive: true, operationType: CLAIMED })
}

/**
 * Books nothing, because the coins taken by `place` are still held. An order that was already
 * reclaimed must therefore not get here.
 */
export const relist = (order: Order, timeOut: number) =>
  void changeOrder(order, Date.now(), { orderStatus: LISTED, timeOut, operationType: RELISTED })
