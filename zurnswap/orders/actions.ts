import { ofUser, readTime, resultOf, rowsOf, type Id } from '#common'
import { createRecentChanges } from '#common/server/recentChanges'
import { Operation, OrderStatus, type ListingOrder, type ListingTradeData, type OrderQuery } from './records'
import {
  listingDelist,
  listingDetail,
  listingOrderPage,
  listingReceive,
  listingReceiveAll,
  listingReset,
  listingTrade,
  listingTradeData,
} from './requests'

/**
 * The user's actions on orders, and the requests that read orders. Since the server's reads lag behind, the outcome of
 * recent actions is applied to what they return. Otherwise the user would be offered the same action again.
 */

const orderChanges = createRecentChanges<ListingOrder>()
const figureChanges = createRecentChanges<ListingTradeData>()

const isListed = ({ orderStatus }: ListingOrder) => orderStatus === OrderStatus.listed
const isClaimable = ({ orderStatus, timeOutReceive }: ListingOrder) =>
  orderStatus === OrderStatus.expired && !timeOutReceive

/** The order after an action. The time of the action is cleared, since only the server knows it. */
const withOutcome = (order: ListingOrder, outcome: Partial<ListingOrder>) => ({
  ...order,
  operationTime: undefined,
  ...outcome,
})
const claimed = { timeOutReceive: true, operationType: Operation.claimed }

/**
 * Waits for an action on an order, and applies its outcome to later reads. `isBefore` finds out whether a read still
 * returns the state from before the action.
 */
async function act(
  id: Id,
  action: Promise<unknown>,
  isBefore: (order: ListingOrder) => boolean,
  outcome: Partial<ListingOrder>,
) {
  await resultOf(action)
  orderChanges.note((order) =>
    String(order.id) === String(id) && isBefore(order) ? withOutcome(order, outcome) : order,
  )
}

export const takeOrder = (id: Id) =>
  act(id, listingTrade({ id }), isListed, { orderStatus: OrderStatus.dealt, trader: ofUser('address') })

export const delistOrder = (id: Id) => act(id, listingDelist(id, {}), isListed, { orderStatus: OrderStatus.delisted })

export const claimOrder = (id: Id) => act(id, listingReceive(id, {}), isClaimable, claimed)

export const relistOrder = (orderId: Id, timeOut: number) =>
  act(orderId, listingReset({ orderId, timeOut }), isClaimable, {
    orderStatus: OrderStatus.listed,
    operationType: Operation.relisted,
    timeOut,
  })

/** The number and amounts of the orders to claim, as one string, so that two overviews can be compared. */
const waitingIn = (data: ListingTradeData | undefined) =>
  [data?.waitReceiveOrderCount, data?.waitReceiveBrixAmount, data?.waitReceiveUsdtAmount].join()

/** Claims back all expired orders. `shown` is the overview that the user has confirmed. */
export async function claimAllOrders(shown: ListingTradeData | undefined) {
  const [waiting, now] = [waitingIn(shown), Date.now()]
  await resultOf(listingReceiveAll({}))
  const nothing = { waitReceiveOrderCount: 0, waitReceiveBrixAmount: 0, waitReceiveUsdtAmount: 0 }
  figureChanges.note((data) => (waitingIn(data) === waiting ? { ...data, ...nothing } : data))
  const hadExpired = ({ timeOut }: ListingOrder) => Number(readTime(timeOut)) <= now
  orderChanges.note((order) => (isClaimable(order) && hadExpired(order) ? withOutcome(order, claimed) : order))
}

export async function readOrder(id: Id) {
  const order = await resultOf(listingDetail(id, {}))
  return order && orderChanges.applyTo(order)
}

export const readOrders = async (query: OrderQuery) => (await rowsOf(listingOrderPage(query))).map(orderChanges.applyTo)

export async function readTradeData() {
  const data = await resultOf(listingTradeData({}))
  return data && figureChanges.applyTo(data)
}
