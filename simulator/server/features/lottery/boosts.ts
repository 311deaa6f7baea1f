/*
 * Charges for boosts and keeps their records. The seeded history and both purchase endpoints go
 * through pay, which books the cost in the ledger, hands out the vouchers and returns a record;
 * the caller then stores that record in the boosts slice. The statistics, page and detail
 * endpoints read only from this slice.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type { DonatePrice, Donation, DonationRecord } from '#lottery/square/boosts/requests'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { newestFirst, total } from './chance'
import { checkUse, giveVouchers, spendVouchers, voucherCauses } from './tickets'

/**
 * Simulates boosts of the prize pool. Each costs a fixed price in USDT, or the same value in Brix, and brings one
 * voucher.
 */

const USDT_PRICE = '0.5'

const brixPrice = (world: World) => new BigNumber(USDT_PRICE).div(priceOf(world, 1))

function pay(world: World, { donateTimes, coinType }: Donation, createAt = Date.now()) {
  if (!Number.isInteger(donateTimes) || donateTimes < 1) refuse(260001, 'Invalid quantity')
  if (coinType !== 1 && coinType !== 2) refuse(100404, 'This coin is not supported')
  // The Brix price is cut to four decimals before multiplying, so the total is an exact multiple
  // of the unit price charged. At a rate of 0.03, 16.666… becomes 16.6666, and three boosts cost
  // 49.9998.
  const price = coinType === 1 ? brixPrice(world).decimalPlaces(4, BigNumber.ROUND_DOWN) : new BigNumber(USDT_PRICE)
  const donateAmount = price.times(donateTimes).toFixed()
  const id = String(nextId(world, 'boost'))
  const description = 'Lucky square boost'
  // The ledger entry carries the id of the boost record, and the minus sign makes it a payment.
  book(world, { coinType, amount: `-${donateAmount}`, businessType: 50, description, associationId: id, createAt })
  giveVouchers(world, donateTimes, voucherCauses.boost, createAt)
  return { id, createAt, donateTimes, donateAmount, coinType, couponCount: donateTimes } satisfies DonationRecord
}

/**
 * Building the history runs pay, so it also books 14 ledger entries and their vouchers. Index 0 is
 * two boosts in Brix 66 days ago, index 13 three in USDT 27 days ago.
 */
export const boosts = slice('boosts', (world) =>
  Array.from({ length: world.user.isNew ? 0 : 14 }, (_, index) =>
    pay(
      world,
      { donateTimes: 2 + (index % 4), coinType: 1 + (index % 2) },
      daysAgo(66 - index * 3, `12:${15 + index}`),
    ),
  ),
)

export default feature({
  endpoints: [
    endpoint<unknown, DonatePrice>('GET', '/lottery/donate/price', (world) => ({
      uprice: USDT_PRICE,
      brixPrice: brixPrice(world).toFixed(),
      brix2uRate: priceOf(world, 1),
    })),
    endpoint<Donation>('POST', '/lottery/donate', (world, { body }) => void boosts(world).push(pay(world, body))),
    endpoint<Donation>('POST', '/lottery/donate/use', (world, { body }) => {
      // Must come before pay, so that a refused use charges nothing.
      checkUse(world, body.donateTimes)
      boosts(world).push(pay(world, body))
      return spendVouchers(world, body.donateTimes)
    }),
    endpoint('GET', '/lottery/my/donate/statistics', (world) => ({
      allDonateTimes: total(boosts(world).map(({ donateTimes }) => donateTimes)),
    })),
    endpoint<PageQuery>('POST', '/lottery/my/donate/page', (world, { body }) =>
      paged(newestFirst(boosts(world)), body),
    ),
    endpoint(
      'GET',
      '/lottery/donate/detail/:id',
      (world, { id }) => boosts(world).find((boost) => boost.id === id) ?? refuse(100404, 'There is no such boost'),
    ),
  ],
})
