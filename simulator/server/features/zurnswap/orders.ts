/*
 * Serves the order book: listing, publishing, taking, cancelling, reclaiming and relisting orders.
 * Requests reach the stored orders through `orders`, which first marks the expired ones, so the
 * status checks that follow see the current state. Each action makes its checks first and then
 * calls the book functions, which change the order in place and book balances without checking.
 * The code relies on `refuse` ending the request. Operator commands play the other trader or let
 * time run out.
 */
import BigNumber from 'bignumber.js'
import type { Id, PageResult } from '#common/server/records'
import { contacts } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { slice, type World } from '#simulator/server/world'
import type { ListingTradeData, NewOrder, OrderQuery, TradeKind } from '#zurnswap/orders/records'
import {
  BRIX,
  brixPriceOf,
  BUY,
  claim,
  deal,
  DEALT,
  delist,
  EXPIRED,
  isUser,
  LISTED,
  place,
  relist,
  SELL,
  USDT,
  type Order,
} from './book'
import { boundsOf, minimumOf } from './market'
import { seedOrders } from './seeds'

/**
 * Begins with the seeded orders, and publishing appends to it. Completed and cancelled orders
 * stay, with only their status changed.
 */
const storedOrders = slice('listings', seedOrders)

/** Returns all orders, after marking those whose time is up as expired. */
function orders(world: World) {
  for (const order of storedOrders(world)) {
    // No timer does this, so an order expires when it is next read. A time equal to now already
    // counts as over.
    if (order.orderStatus === LISTED && order.timeOut <= Date.now()) order.orderStatus = EXPIRED
  }
  return storedOrders(world)
}

/**
 * Filtering makes a new array, so callers may sort or reverse it without disturbing the stored
 * order.
 */
const own = (world: World) => orders(world).filter(({ publisher }) => isUser(world, publisher))
/**
 * A reclaimed order keeps the status EXPIRED; only `timeOutReceive` stops it from being paid back
 * twice.
 */
const isReclaimable = (order: Order) => order.orderStatus === EXPIRED && !order.timeOutReceive

/**
 * Ids may arrive as text, hence the conversion. Callers choose the list to search: with the user's
 * own orders, somebody else's order is reported as not existing.
 */
const findOrder = (among: Order[], id: Id) =>
  among.find((order) => order.id === Number(id)) ?? refuse(170404, 'This order does not exist')

/**
 * Relisting uses this check too, since an order whose coins were given back has nothing left to
 * offer.
 */
function reclaimableOrder(world: World, id: Id) {
  const order = findOrder(own(world), id)
  return isReclaimable(order) ? order : refuse(170003, 'This order has nothing to reclaim')
}

const listed = (order: Order) =>
  order.orderStatus === LISTED ? order : refuse(170002, 'This order is no longer listed')

function checkAllowed(world: World) {
  if (world.banned) refuse(170001, 'Your account may not trade')
}

function checkExpiry(timeOut: number) {
  // Written as a negation so that a missing or invalid time is refused as well.
  if (!(timeOut > Date.now())) refuse(170004, 'The expiration time has passed')
}

type Sort = (a: Order, b: Order) => number
const newest: Sort = (a, b) => b.createAt - a.createAt
/**
 * Uses the price in USDT per Brix, so purchases and sales can be ranked in one list.
 */
const cheapest: Sort = (a, b) => brixPriceOf(a).minus(brixPriceOf(b)).toNumber()
/**
 * Keyed by the query's `orderByNum`. Any other value falls back to the newest first.
 */
const sorts: Record<string, Sort> = {
  2: (a, b) => a.timeOut - b.timeOut,
  4: cheapest,
  5: (a, b) => cheapest(b, a),
}

function page(world: World, query: OrderQuery) {
  const { queryType, orderStatus, orderType, timeOutReceive, orderByNum = '' } = query
  // The `orderStatus` here is the order's own and hides the one from the query, which is applied
  // further down.
  function belongs({ publisher, designatedTrader, trader, orderStatus }: Order) {
    if (queryType === 0) return isUser(world, publisher)
    if (queryType === 1) return isUser(world, designatedTrader)
    if (queryType === 2) return orderStatus === DEALT && (isUser(world, publisher) || isUser(world, trader))
    // The public list leaves out orders meant for one trader, but includes the user's own public
    // ones.
    return !designatedTrader
  }
  // A status or type that is 0 or absent doesn't filter. `timeOutReceive` is tested by its type,
  // because false is a real choice there.
  const rows = orders(world)
    .filter(belongs)
    .filter((order) => !orderStatus || order.orderStatus === orderStatus)
    .filter((order) => !orderType || order.orderType === orderType)
    .filter((order) => typeof timeOutReceive !== 'boolean' || order.timeOutReceive === timeOutReceive)
  // Completed orders are sorted by their last change, whatever order was asked for.
  return paged(rows.sort(queryType === 2 ? (a, b) => b.updateAt - a.updateAt : (sorts[orderByNum] ?? newest)), query)
}

/**
 * All checks come before `place`, because placing already books the amount and the fee.
 */
function publish(world: World, body: NewOrder) {
  const { orderType, amount, unitPrice, timeOut, designatedTrader, tradeCoinType, payCoinType } = body
  checkAllowed(world)
  const pair = { [SELL]: [BRIX, USDT], [BUY]: [USDT, BRIX] }[orderType]
  // An unknown order type has no pair, and the optional access turns that into a refusal too.
  if (pair?.[0] !== tradeCoinType || pair[1] !== payCoinType) refuse(170005, 'This pair is not traded')
  // An amount that isn't a number fails every comparison, so the negation refuses it.
  if (!new BigNumber(amount).gte(minimumOf(tradeCoinType))) refuse(170006, 'The amount is below the minimum')
  // Has to come before the price is converted, which divides by it for purchases.
  if (!(unitPrice > 0)) refuse(170007, 'Invalid price')
  const { status, limitPrice, upperLimit } = boundsOf(world)
  // Rounding keeps a purchase at the very bound valid: 72.727272 Brix per USDT is slightly more
  // than 0.01375, and rounds to exactly that.
  const price = brixPriceOf(body).decimalPlaces(6)
  if (status && (price.lt(limitPrice) || price.gt(upperLimit))) refuse(170007, 'The price is out of range')
  checkExpiry(timeOut)
  if (isUser(world, designatedTrader)) refuse(170008, 'You cannot trade with yourself')
  const order = place(world, { publisher: world.user.address, orderType, amount, unitPrice, timeOut, designatedTrader })
  storedOrders(world).push(order)
  return order.id
}

/**
 * The order is looked up among everyone's, must still be listed, and must be either public or
 * meant for the user. The deal then books both the payment and the received coins.
 */
function take(world: World, id: Id) {
  checkAllowed(world)
  const order = listed(findOrder(orders(world), id))
  if (isUser(world, order.publisher)) refuse(170008, 'You cannot trade with yourself')
  if (order.designatedTrader && !isUser(world, order.designatedTrader))
    refuse(170009, 'This order is for somebody else')
  deal(world, order, world.user.address)
  return { nonce: order.id }
}

function tradeData(world: World): ListingTradeData {
  /**
   * Returns the number of these orders, and how much Brix and USDT they have moved. A completed order has moved both
   * coins. An expired one returns only the coin that was offered.
   */
  function figures(kind: TradeKind, rows: Order[]) {
    // A dealt sale of 1000 Brix for 12.5 USDT counts as 1000 Brix and 12.5 USDT; an expired one
    // counts as 1000 Brix and 0 USDT.
    const moved = (order: Order, coinType: number) =>
      order.tradeCoinType === coinType ? order.amount : order.orderStatus === DEALT ? order.needPayAmount : 0
    const sum = (coinType: number) => BigNumber.sum(0, ...rows.map((order) => moved(order, coinType))).toFixed()
    // The kind becomes part of the property names, as in `tradeOrderCount` and `tradeBrixAmount`.
    return { [`${kind}OrderCount`]: rows.length, [`${kind}BrixAmount`]: sum(BRIX), [`${kind}UsdtAmount`]: sum(USDT) }
  }
  const published = own(world).filter(({ orderStatus }) => orderStatus === DEALT)
  // Only a deal sets the trader, so no status needs to be checked. Users can't take their own
  // orders, so none is counted in both groups.
  const taken = orders(world).filter(({ trader }) => isUser(world, trader))
  const claimed = own(world).filter(({ timeOutReceive }) => timeOutReceive)
  return {
    orderCount: published.length + taken.length,
    ...figures('trade', published),
    ...figures('pay', taken),
    ...figures('receive', claimed),
    ...figures('waitReceive', own(world).filter(isReclaimable)),
  }
}

/** Returns the user's listed orders, newest first. */
function listedOrders(world: World) {
  const rows = own(world).filter(({ orderStatus }) => orderStatus === LISTED)
  // Refusing an empty list lets the operator commands take the first element without a check.
  return rows.length ? rows.sort(newest) : refuse(170404, 'You have no listed order')
}

export default feature({
  endpoints: [
    endpoint<OrderQuery, PageResult<Order>>('POST', '/listing/order/page', (world, { body }) => page(world, body)),
    endpoint<unknown, Order>('POST', '/listing/detail/:id', (world, { id }) => findOrder(orders(world), id)),
    endpoint<unknown, ListingTradeData>('POST', '/listing/trade/data', tradeData),
    endpoint<NewOrder, number>('POST', '/listing/publish', (world, { body }) => publish(world, body)),
    endpoint<{ id: Id }>('POST', '/listing/trade', (world, { body }) => take(world, body.id)),
    endpoint('POST', '/listing/delist/:id', (world, { id }) => delist(world, listed(findOrder(own(world), id)))),
    endpoint('POST', '/listing/receive/all', (world) => {
      // Collected before the loop, so claiming can't change which orders are visited.
      const rows = own(world).filter(isReclaimable)
      if (!rows.length) refuse(170003, 'There is nothing to reclaim')
      for (const order of rows) claim(world, order)
    }),
    endpoint('POST', '/listing/receive/:id', (world, { id }) => claim(world, reclaimableOrder(world, id))),
    endpoint<{ orderId: Id; timeOut: number }>('POST', '/listing/reset', (world, { body }) => {
      checkAllowed(world)
      checkExpiry(body.timeOut)
      // Keeps the order's id, amounts and price, and changes only its status and times.
      relist(reclaimableOrder(world, body.orderId), body.timeOut)
    }),
  ],

  operator: {
    'Somebody takes my newest order': (world) => {
      const [order] = listedOrders(world)
      // A designated trader takes the order if there is one, since `deal` wouldn't object to a
      // stranger.
      deal(world, order, order.designatedTrader ?? contacts[2].address)
      return `Order ${order.id}: ${order.needPayAmount} ${order.payCoin} came in`
    },
    'My oldest order expires': (world) => {
      // The list comes newest first, so reversing it puts the oldest in front.
      const [order] = listedOrders(world).reverse()
      // Only the time is changed; the next read of the orders marks it as expired.
      order.timeOut = Date.now()
      return `Order ${order.id} waits to be reclaimed`
    },
  },
})
