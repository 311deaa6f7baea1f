/*
 * Splits a withdrawn amount into monthly bills of a separate coin and tracks for each order how
 * much has been released. createRelease adds an order to the world's list; the daily run and the
 * operator actions move it on, while the endpoints only read. Every release goes through
 * releaseMonth, which changes ledger and order together, so the statistics can set one against the
 * other. An order moves on only while its pledgeStatus is 0: 1 means finished and 2 means frozen.
 */
import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import type { Amount, Id, PageQuery, PageResult } from '#common/server/records'
import type { ReleaseRecord } from '#Tillbox/assets/release/requests'
import type { ReleaseOrder, ReleaseStatistics } from '#Tillbox/assets/withdraw/requests'
import { sum } from '#simulator/server/amounts'
import { coinOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { balanceOf, billsOf, book } from '#simulator/server/ledger'
import { nextId, slice, type World } from '#simulator/server/world'

/**
 * Simulates withdrawals that are released month by month: 4 % at once, then 4 % a month for 24 months. Released money
 * is kept as the balance of a separate coin. To claim the money, the user withdraws this whole balance.
 */

/** The coin type of released money. */
export const releasedCoin = 18

const MONTHLY_SHARE = '0.04'

interface Release extends ReleaseOrder {
  pledgeAmount: string
  releaseAmount: string
  createAt: number
  /** The withdrawal whose money is released. */
  withdrawalId: Id
  /** The months that have been released, newest first. */
  months: { releaseDate: number; releaseAmount: string }[]
}

const releases = slice('releases', (): Release[] => [])

/**
 * Releases one share without checking the status or the date, so callers have to choose the order
 * and the moment.
 */
function releaseMonth(world: World, order: Release, releaseDate = Date.now()) {
  const rest = new BigNumber(order.pledgeAmount).minus(order.releaseAmount)
  // The cap keeps the total from passing the pledged amount. For 50, each share is 2, and the 25th
  // one leaves a rest of 0.
  const amount = BigNumber.min(rest, new BigNumber(order.pledgeAmount).times(MONTHLY_SHARE))
  book(world, {
    coinType: releasedCoin,
    amount: amount.toFixed(),
    businessType: 9002,
    description: 'Released from a withdrawal',
    associationId: order.id,
    businessId: order.withdrawalId,
    createAt: releaseDate,
  })
  order.months.unshift({ releaseDate, releaseAmount: amount.toFixed() })
  order.releaseAmount = amount.plus(order.releaseAmount).toFixed()
  // Comparing text works because both values come from toFixed() without trailing zeros: 48 plus 2
  // gives '50', the same text as a pledged '50'.
  if (order.releaseAmount === order.pledgeAmount) order.pledgeStatus = 1
}

/**
 * Counts from the start date, not from the last release, so a start on the 31st returns to the
 * 31st after a shorter month. With no months yet, the first release is due at createAt itself.
 */
const nextReleaseOf = ({ createAt, months }: Release) => dayjs(createAt).add(months.length, 'month').valueOf()

/** Releases all months that are due. */
function releaseDue(world: World, order: Release) {
  // Each pass adds a month and so moves the due date on, until it lies in the future or the order
  // is finished. An order that began 70 days ago gets three releases, for months 0, 1 and 2.
  while (order.pledgeStatus === 0 && nextReleaseOf(order) <= Date.now())
    releaseMonth(world, order, nextReleaseOf(order))
}

/** Starts to release a withdrawn amount. If `createAt` is in the past, the months since then are released at once. */
export function createRelease(world: World, amount: Amount, withdrawalId: Id, createAt = Date.now()): Release {
  const order: Release = {
    id: String(nextId(world, 'release')),
    withdrawalId,
    pledgeStatus: 0,
    pledgeAmount: new BigNumber(amount).toFixed(),
    releaseAmount: '0',
    createAt,
    months: [],
  }
  releaseDue(world, order)
  releases(world).unshift(order)
  return order
}

/**
 * The claimed amount is what was released minus what is still on the balance: 12 released and 5
 * left means 7 claimed. This holds as long as releases are the only income in this coin.
 */
function statistics(world: World) {
  const pledged = sum(releases(world).map(({ pledgeAmount }) => pledgeAmount))
  const released = sum(releases(world).map(({ releaseAmount }) => releaseAmount))
  const { balance } = balanceOf(world, releasedCoin)
  const { coinSymbol, coinSymbolUrl } = coinOf(releasedCoin)
  return {
    coinType: releasedCoin,
    coinSymbol,
    logo: coinSymbolUrl,
    pledgeAmount: pledged.toFixed(),
    releaseAmount: released.toFixed(),
    waitReleaseAmount: pledged.minus(released).toFixed(),
    waitReceiveAmount: balance,
    receiveAmount: released.minus(balance).toFixed(),
  } satisfies ReleaseStatistics
}

/** Returns how much released money the user could claim at this moment in the past. */
export const claimableAt = (world: World, moment: number) =>
  billsOf(world, releasedCoin)
    .filter(({ createAt }) => createAt <= moment)
    .reduce(
      (rest, { operationType, amount }) => rest.plus(operationType === 1 ? amount : `-${amount}`),
      new BigNumber(0),
    )

const orderOf = (world: World, id: Id) =>
  releases(world).find((order) => order.id === String(id)) ?? refuse(100404, 'There is no such release')

export default feature({
  endpoints: [
    endpoint<unknown, ReleaseStatistics>('POST', '/withdraw/pledge/statistics', statistics),
    endpoint<PageQuery & { pledgeStatus?: number }, PageResult<ReleaseOrder>>(
      'POST',
      '/withdraw/pledge/list',
      (world, { body }) =>
        paged(
          releases(world).filter(({ pledgeStatus }) => (body.pledgeStatus ?? pledgeStatus) === pledgeStatus),
          body,
        ),
    ),
    endpoint<{ id: Id }, ReleaseOrder>('POST', '/withdraw/pledge/detail', (world, { body }) => orderOf(world, body.id)),
    endpoint<PageQuery & { id: Id }, PageResult<ReleaseRecord>>(
      'POST',
      '/withdraw/pledge/release/record',
      (world, { body }) => paged(orderOf(world, body.id).months, body),
    ),
  ],

  operator: {
    'Release a month of the VADAv3 withdrawals': (world) => {
      const running = releases(world).filter(({ pledgeStatus }) => pledgeStatus === 0)
      // This ignores the due date. The extra entry in months pushes the next scheduled release
      // back by a month.
      for (const order of running) releaseMonth(world, order)
      return running.length ? `${statistics(world).waitReceiveAmount} can be claimed` : 'Nothing is being released'
    },
    'Freeze the newest VADAv3 withdrawal, or let it go on': (world) => {
      // Finds running and frozen orders alike, so the same action can thaw what it froze. A thawed
      // order catches up on its missed months in the next daily run.
      const order = releases(world).find(({ pledgeStatus }) => pledgeStatus !== 1)
      if (!order) return 'Nothing is being released'
      order.pledgeStatus = order.pledgeStatus === 0 ? 2 : 0
      return `Release ${order.id} ${order.pledgeStatus === 0 ? 'goes on' : 'is frozen'}`
    },
  },

  daily: (world) => releases(world).forEach((order) => releaseDue(world, order)),
})
