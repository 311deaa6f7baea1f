/*
 * Runs the order actions against a fake server whose reads stay outdated, and expects later reads
 * to show the outcome anyway. Fake timers then move the clock ten seconds on, after which the
 * server's own answer must come through again.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { apiClient } from '#shell/server'
import {
  claimAllOrders,
  claimOrder,
  delistOrder,
  readOrder,
  readOrders,
  readTradeData,
  relistOrder,
  takeOrder,
} from './actions'

const LISTED = { id: 1, orderStatus: 1, timeOut: Date.now() + 60_000, timeOutReceive: false }
/**
 * `timeOut` must lie before the moment of the claim, or claiming all orders would skip this one.
 */
const EXPIRED = { id: 2, orderStatus: 3, timeOut: Date.now() - 60_000, timeOutReceive: false }
const WAITING = { waitReceiveOrderCount: 1, waitReceiveBrixAmount: '1000', waitReceiveUsdtAmount: 0 }

/** The server's answers to reads. They never change, as if the server returned outdated data after each action. */
const reads: Record<string, unknown> = {
  '/listing/detail/1': LISTED,
  '/listing/detail/2': EXPIRED,
  '/listing/order/page': { list: [LISTED, EXPIRED] },
  '/listing/trade/data': WAITING,
}

beforeEach(() => {
  vi.useFakeTimers()
  // An address without an entry in `reads` gets code 0 and no result.
  vi.stubGlobal('fetch', async (address: string) =>
    Response.json({ code: 0, result: reads[address.slice(address.indexOf('/listing'))] }),
  )
  apiClient.open()
})
// The noted changes live in the module and outlast a test, so let them lapse before the next one.
afterEach(() => vi.advanceTimersByTime(10_000))

it.each([
  ['taken', () => takeOrder(1), 1, { orderStatus: 2 }],
  ['delisted', () => delistOrder(1), 1, { orderStatus: 4 }],
  ['claimed', () => claimOrder('2'), 2, { orderStatus: 3, timeOutReceive: true }],
  ['claimed with all', () => claimAllOrders(WAITING), 2, { orderStatus: 3, timeOutReceive: true }],
  ['relisted', () => relistOrder(2, 5), 2, { orderStatus: 1, timeOut: 5 }],
  ['relisted and delisted', () => relistOrder(2, 5).then(() => delistOrder(2)), 2, { orderStatus: 4 }],
])('keeps an order %s while the server still returns its old state', async (_state, act, id, expected) => {
  await act()
  expect(await readOrder(id)).toMatchObject(expected)
  // The other order must come back untouched.
  const others = [LISTED, EXPIRED].filter((order) => order.id !== id)
  expect(await readOrders({ pageNum: 1, pageSize: 15 })).toEqual(
    expect.arrayContaining([expect.objectContaining({ id, ...expected }), ...others]),
  )
  vi.advanceTimersByTime(10_000)
  expect(await readOrder(id)).toEqual(id === 1 ? LISTED : EXPIRED)
})

it('counts an order that expires after all others were claimed', async () => {
  await claimAllOrders(WAITING)
  expect(await readTradeData()).toMatchObject({ waitReceiveOrderCount: 0, waitReceiveBrixAmount: 0 })
  // The count is 1 again, but the compared string changes from `1,1000,0` to `1,500,0`, so the
  // zeros no longer apply.
  reads['/listing/trade/data'] = { ...WAITING, waitReceiveBrixAmount: '500' }
  expect(await readTradeData()).toMatchObject({ waitReceiveOrderCount: 1, waitReceiveBrixAmount: '500' })
})
