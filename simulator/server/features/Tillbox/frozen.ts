/*
 * Keeps a list of frozen amounts per world, each with its cause, and derives the parts of the
 * balance, the bills and the page of frozen orders from it. An entry is never removed: a release
 * only marks it, so that both bills can still be made later. The ledger holds its own frozen
 * total, so each change here comes with a call of `freeze`. Frozen stakes are not in this list,
 * but are read from `stakeBook`.
 */
import BigNumber from 'bignumber.js'
import type { Amount, CoinBalance, PageQuery, PageResult } from '#common/server/records'
import type { FrozenOrder } from '#Tillbox/assets/frozen/requests'
import { coinOf } from '#simulator/server/coins'
import { endpoint, feature, paged } from '#simulator/server/endpoint'
import { freeze, type Bill } from '#simulator/server/ledger'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { frozenStakes, sumOf } from './stakeBook'

/** Simulates frozen money, which belongs to the user, but can't be spent. */

type Cause = 'system' | 'earning' | 'stakeReward'

interface FrozenAmount {
  /**
   * The order's id if the cause is 'earning', otherwise a number from the 'freeze' counter.
   */
  id: string
  coinType: number
  amount: string
  cause: Cause
  createAt: number
  /**
   * Drawn when the money is frozen, so that the bill has the same id each time `frozenBillsOf`
   * builds it.
   */
  billId: number
  /** Set once the money is no longer frozen. */
  release?: { createAt: number; billId: number }
}

/**
 * `days` and `time` tell how long ago the money was frozen. Without an `id`, the next number is
 * used.
 */
type Draft = [coinType: number, amount: string, cause: Cause, days: number, time: string, id?: string]

/**
 * The generated freezes are 5 days apart. Example: week 8 gives 12 + 21 + 1 = '34', frozen 43 days
 * ago at 16:18. Eighths are exact in binary, so `String` shows no rounding errors.
 */
const drafts: Draft[] = [
  [1, '36.5', 'stakeReward', 139, '08:00'],
  ...Array.from({ length: 33 }, (_, week): Draft => [
    1,
    String(12 + ((week * 17) % 23) + week / 8),
    'system',
    3 + week * 5,
    `${8 + (week % 12)}:${10 + week}`,
  ]),
  [2, '180', 'system', 34, '13:20'],
  [2, '40', 'system', 6, '17:45'],
]

/**
 * Sorted at the end, because the drafts aren't in order of time. `freezeForEarning` then adds to
 * the front.
 */
const frozenAmounts = slice('freezes', (world): FrozenAmount[] => {
  if (world.user.isNew) return []
  return drafts
    .map(([coinType, amount, cause, days, time, id = String(nextId(world, 'freeze'))]) => {
      freeze(world, coinType, amount)
      return { id, coinType, amount, cause, createAt: daysAgo(days, time), billId: nextId(world, 'bill') }
    })
    .sort((a, b) => b.createAt - a.createAt)
})

const frozenAmountsOf = (world: World, coinType: number) =>
  frozenAmounts(world).filter((one) => one.coinType === coinType)

/** Freezes the principal of an earning order. Refuses if the balance is too small. */
export function freezeForEarning(world: World, coinType: number, id: string, amount: Amount, createAt = Date.now()) {
  // Read before the new freeze, so that the invented amounts are already frozen if this is the
  // first use of the list. The entry is added last, so a refused freeze leaves none behind.
  const known = frozenAmounts(world)
  freeze(world, coinType, amount)
  known.unshift({ id, coinType, amount: String(amount), cause: 'earning', createAt, billId: nextId(world, 'bill') })
}

/**
 * Does nothing if the order has no frozen money or was released before, so a second call can't
 * unfreeze the amount twice.
 */
export function releaseFromEarning(world: World, coinType: number, id: string, createAt = Date.now()) {
  // The id alone isn't enough, because freezes with other causes are numbered by a counter of
  // their own.
  const held = frozenAmountsOf(world, coinType).find((one) => one.id === id && one.cause === 'earning' && !one.release)
  if (!held) return
  freeze(world, coinType, `-${held.amount}`)
  held.release = { createAt, billId: nextId(world, 'bill') }
}

export const earningOrderCount = (world: World) =>
  frozenAmounts(world).filter(({ cause, release }) => cause === 'earning' && !release).length

/** Returns how much of a coin is frozen, by cause. Causes without frozen money are undefined. */
export function frozenPartsOf(world: World, coinType: number): Partial<CoinBalance> {
  const sum = (wanted: Cause) => {
    const amounts = frozenAmountsOf(world, coinType)
      .filter(({ cause, release }) => cause === wanted && !release)
      .map(({ amount }) => amount)
    // `BigNumber.sum` without arguments would give NaN.
    return amounts.length ? BigNumber.sum(...amounts).toFixed() : undefined
  }
  // Stakes count for coin type 1 only. A stake without `falsePledge` belongs to the current
  // pledge.
  const staked = (isSetAside: boolean) => {
    const held = frozenStakes(world).filter(({ falsePledge = false }) => falsePledge === isSetAside)
    return coinType === 1 && held.length ? sumOf(held) : undefined
  }
  return {
    systemFrozenBalance: { frozenAmount: sum('system') },
    ...(coinType === 2 ? { financeUsdtAmount: sum('earning') } : { currentPledge: { pledgeAmount: staked(false) } }),
    falsePledge: { pledgeAmount: staked(true), rewardAmount: sum('stakeReward') },
  }
}

/** Bills for freezing and unfreezing. They aren't in the ledger, because no money moves in or out. */
export const frozenBillsOf = (world: World, coinType: number): Bill[] =>
  frozenAmountsOf(world, coinType).flatMap(({ id, billId, amount, cause, createAt, release }) => {
    const bill: Bill = {
      id: billId,
      coinType,
      coin: coinOf(coinType).symbolName,
      amount,
      operationType: 0,
      ...(cause === 'earning'
        ? { businessType: 30, description: 'Joined Earn' }
        : { businessType: 61, description: 'Assets frozen' }),
      associationId: id,
      createAt,
    }
    // The result isn't in order of time, because a release directly follows its freeze.
    if (!release) return [bill]
    // Fits every release, because only `releaseFromEarning` sets one.
    const redeemed = { businessType: 31, description: 'Redeemed from Earn' }
    return [bill, { ...bill, ...redeemed, id: release.billId, operationType: 1, createAt: release.createAt }]
  })

export default feature({
  endpoints: [
    endpoint<PageQuery & { coinType: number }, PageResult<FrozenOrder>>(
      'POST',
      '/user/balance/frozen/order/page',
      (world, { body }) =>
        paged(
          frozenAmountsOf(world, body.coinType)
            .filter(({ cause }) => cause === 'system')
            .map(({ id, amount, createAt }) => ({ frozenOperateId: id, frozenAmount: amount, createAt })),
          body,
        ),
    ),
  ],
})
