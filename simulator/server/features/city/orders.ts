/*
 * Keeps the user's orders and takes the payments for Cities, slots and group upgrades. Other
 * features call pay, which books the amount in the ledger and then stores the order; those that
 * sell at a quoted price run checkTerms first. Past orders are seeded through the same
 * createOrder, so they have ledger entries like new ones. The endpoints only read the stored
 * orders, by month or by id.
 */
import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import type { CityOrder, OrderQuery } from '#city/cities/orders/requests'
import type { PayTerms } from '#city/cities/requests'
import type { Amount, PageResult } from '#common/server/records'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { daysAgo, HOUR } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'

/** Simulates the user's payments for Cities and their groups. */

interface Order extends CityOrder {
  /**
   * Indexes descriptions, which gives the text of the ledger entry.
   */
  orderType: number
  /**
   * 1 is Brix and 2 is USDT. upgrades.ts counts from 0 and adds 1 before it calls pay.
   */
  coinType: number
  amount: Amount
  payTime: number
}

/**
 * An order before it has an id. The seeded history sets payTime, while new purchases leave it out
 * and get the current time.
 */
type Purchase = Omit<Order, 'id' | 'payTime'> & { payTime?: number }

const CITY_BUSINESS = 30
/**
 * The position is the orderType, so entries can't be reordered: 2 and 3 are slot purchases, and
 * upgrades.ts computes 4 or 5.
 */
const descriptions = [
  '',
  'City opened',
  'Regular group slots',
  'Super group slots',
  'Group upgrade',
  'Super group upgrade',
]

/** Payments in Brix cost this share of the full price. */
export const BRIX_PRICE_SHARE = '0.9'

function createOrder(world: World, { payTime = Date.now(), ...purchase }: Purchase): Order {
  const id = `CO${260000 + nextId(world, 'city order')}`
  const { coinType, amount, orderType } = purchase
  // An amount of 0 still yields an order but no ledger entry. That happens for the free first City
  // in the history and for upgrades covered by the remaining value of the old one.
  if (new BigNumber(amount).gt(0)) {
    const bill = {
      businessType: CITY_BUSINESS,
      description: descriptions[orderType],
      associationId: id,
      createAt: payTime,
    }
    // The minus sign is put in front of the text, so amounts have to be passed in without a sign.
    book(world, { coinType, amount: `-${amount}`, ...bill })
  }
  return { id, payTime, ...purchase }
}

/** The times at which the user bought single days for a group, newest first. */
export const dayPurchases = () => Array.from({ length: 17 }, (_, index) => Date.now() - (index * 3 + 1) * HOUR)

const orders = slice('city orders', (world): Order[] => {
  if (world.user.isNew) return []
  // Listed from oldest to newest. The single days run from 49 hours ago to 1 hour ago and take
  // turns in coin, starting with Brix: nine at 36 Brix and eight at 0.5 USDT.
  const history: Purchase[] = [
    { orderType: 1, coinType: 1, amount: '0', payTime: daysAgo(168) },
    { orderType: 1, coinType: 1, amount: '7200', payTime: daysAgo(119, '18:05') },
    { orderType: 1, coinType: 2, amount: '100', payTime: daysAgo(59, '09:47') },
    { orderType: 3, coinType: 2, amount: '20', price: '20', upgradeCount: 1, payTime: daysAgo(34, '20:12') },
    { orderType: 2, coinType: 1, amount: '360', price: '360', upgradeCount: 1, payTime: daysAgo(3, '11:30') },
    ...dayPurchases()
      .reverse()
      .map((payTime, index) => ({
        orderType: 4,
        payTime,
        ...(index % 2 ? { coinType: 2, amount: '0.5' } : { coinType: 1, amount: '36' }),
      })),
  ]
  // Credits what the history is about to spend, dated a day before the first order, so that the
  // bookings below cancel out. For Brix this is 7200 + 360 + 9 × 36 = 7884, for USDT 100 + 20 + 8
  // × 0.5 = 124. It has to run before createOrder, which books the debits.
  for (const coinType of [1, 2]) {
    const spent = BigNumber.sum(...history.filter((one) => one.coinType === coinType).map(({ amount }) => amount))
    book(world, { coinType, amount: spent.toFixed(), businessType: 0, createAt: daysAgo(169, '08:30') })
  }
  return history.map((purchase) => createOrder(world, purchase))
})

/** Takes the money and returns the id of the order. Refuses if the balance is too small. */
export function pay(world: World, purchase: Purchase) {
  const order = createOrder(world, purchase)
  // Reached only if the booking went through, so a refused payment leaves no order behind.
  orders(world).push(order)
  return order.id
}

/** Converts a price from USDT to Brix, and applies the discount for payments in Brix. */
export const inBrix = (world: World, usdt: Amount) =>
  new BigNumber(usdt).div(priceOf(world, 1)).times(BRIX_PRICE_SHARE).decimalPlaces(4, BigNumber.ROUND_DOWN).toFixed()

/** Refuses a payment that is based on an outdated price, discount or exchange rate. */
export function checkTerms(world: World, terms: PayTerms, isQuotedPrice: boolean) {
  if (![1, 2].includes(terms.coinType) || terms.payType !== 1) refuse(160020, 'This way of paying is not offered')
  // The discount is for Brix alone; a payment in USDT has to state '1'.
  const discount = terms.coinType === 1 ? BRIX_PRICE_SHARE : '1'
  // The caller works out isQuotedPrice, because the price depends on what is sold. The exchange
  // rate has to match for payments in USDT too.
  if (!isQuotedPrice || String(terms.discount) !== discount || terms.exchangeRate !== priceOf(world, 1)) {
    refuse(160021, 'The price has changed. Please look at it again.')
  }
}

/**
 * An unset coinType lists both coins. Filtering makes a new array, so the sort doesn't disturb the
 * stored order.
 */
export default feature({
  endpoints: [
    endpoint<OrderQuery, PageResult<CityOrder>>('POST', '/city/cityOrderPage', (world, { body }) =>
      paged(
        orders(world)
          .filter(({ coinType }) => !body.coinType || coinType === body.coinType)
          .filter(({ payTime }) => dayjs(payTime).isSame(body.queryDate, 'month'))
          .sort((a, b) => b.payTime - a.payTime),
        body,
      ),
    ),
    endpoint<unknown, CityOrder>(
      'GET',
      '/city/cityOrderDetail/:id',
      (world, { id }) => orders(world).find((order) => order.id === id) ?? refuse(160022, 'There is no such order'),
    ),
  ],
})
