/*
 * Turns each withdrawn amount into an order that is paid out in monthly shares, and keeps the
 * orders with the latest created first. Shares are added when an order is created, by the daily
 * run and by the operator command, all through the same function, which also closes an order once
 * everything is paid. Claims are one running total over all orders, so what can still be claimed
 * is the sum of released shares minus that total. Reading the statistics or the list releases
 * nothing.
 */
import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import type { Amount, Id, PageQuery, PageResult } from '../../../common/server/records'
import type { ReleaseOrder, ReleaseStatistics } from '../../../Tillbox/assets/withdraw/requests'
import { coinOf } from '../coins'
import { endpoint, feature, paged, refuse } from '../endpoint'
import { nextId, slice, type World } from '../world'

/** Withdrawals that are released month by month: 4 % at once, then 4 % in each of 24 months. */

/** The coin that is released. */
export const releasedCoin = 18

const share = '0.04'

export interface Release extends ReleaseOrder {
  pledgeAmount: string
  releaseAmount: string
  createAt: number
  /** The withdrawal that it came from. */
  withdrawalId: Id
  /**
   * One entry per share, where `releaseAmount` is that share alone, not the running total above.
   * The length of the list also decides when the next share is due.
   */
  months: { releaseDate: number; releaseAmount: string }[]
}

export const releases = slice('releases', (): Release[] => [])
const claims = slice('claims', () => ({ amount: '0' }))

/**
 * The smaller of 4 % and the rest is released, so the total can't pass the pledge: 1000 gives 25
 * shares of 40.
 */
function releaseShare(order: Release, releaseDate = Date.now()) {
  const rest = new BigNumber(order.pledgeAmount).minus(order.releaseAmount)
  const amount = BigNumber.min(rest, new BigNumber(order.pledgeAmount).times(share))
  order.months.push({ releaseDate, releaseAmount: amount.toFixed() })
  order.releaseAmount = amount.plus(order.releaseAmount).toFixed()
  // Comparing strings works because both amounts were written by `toFixed()`, which leaves no
  // trailing zeros.
  if (order.releaseAmount === order.pledgeAmount) order.pledgeStatus = 1
}

/**
 * Counts from the creation date, so the first share is due at once and a start on the 31st returns
 * to the 31st after a short month. A share released early by the operator moves the next one back
 * by a month.
 */
const nextDate = ({ createAt, months }: Release) => dayjs(createAt).add(months.length, 'month').valueOf()

/** Releases what has come due. */
function releaseDue(order: Release) {
  // Catches up on missed months and dates each share to the day it was due: an order created 70
  // days ago gets three. Each pass adds an entry, which moves the next date forward until it lies
  // ahead.
  while (order.pledgeStatus === 0 && nextDate(order) <= Date.now()) releaseShare(order, nextDate(order))
}

/** Begins to release a withdrawn amount. One that began in the past has released its months since. */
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
  releaseDue(order)
  releases(world).unshift(order)
  return order
}

/**
 * The leading 0 makes an empty list add up to 0 instead of NaN.
 */
const sum = (amounts: string[]) => BigNumber.sum(0, ...amounts)

function statistics(world: World) {
  const pledged = sum(releases(world).map(({ pledgeAmount }) => pledgeAmount))
  const released = sum(releases(world).map(({ releaseAmount }) => releaseAmount))
  const claimed = claims(world).amount
  const { coinSymbol, coinSymbolUrl } = coinOf(releasedCoin)
  return {
    coinType: releasedCoin,
    coinSymbol,
    logo: coinSymbolUrl,
    pledgeAmount: pledged.toFixed(),
    releaseAmount: released.toFixed(),
    waitReleaseAmount: pledged.minus(released).toFixed(),
    waitReceiveAmount: released.minus(claimed).toFixed(),
    receiveAmount: claimed,
  } satisfies ReleaseStatistics
}

/** Takes an amount out of what has been released; a negative one gives it back. */
export function claimReleased(world: World, amount: Amount) {
  if (new BigNumber(amount).gt(statistics(world).waitReceiveAmount)) refuse(100102, 'Insufficient balance')
  claims(world).amount = new BigNumber(claims(world).amount).plus(amount).toFixed()
}

export default feature({
  endpoints: [
    endpoint<unknown, ReleaseStatistics>('POST', '/withdraw/pledge/statistics', statistics),
    endpoint<PageQuery & { pledgeStatus?: number }, PageResult<ReleaseOrder>>('POST', '/withdraw/pledge/list',
      (world, { body }) => paged(
        releases(world).filter(({ pledgeStatus }) => (body.pledgeStatus ?? pledgeStatus) === pledgeStatus), body,
      )),
  ],

  operator: {
    'Release a month of the VADAv3 withdrawals': (world) => {
      const running = releases(world).filter(({ pledgeStatus }) => pledgeStatus === 0)
      for (const order of running) releaseShare(order)
      return running.length ? `${statistics(world).waitReceiveAmount} can be claimed` : 'Nothing is being released'
    },
  },

  daily: (world) => releases(world).forEach(releaseDue),
})
