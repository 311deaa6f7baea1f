/*
 * Adds up the user's stakes and derives the level from them. The totals are computed from the
 * stake list on each request and never stored, so they follow every change of a stake. Running
 * stakes set the level, frozen ones the amount held, and the paid rewards of stakes in any state
 * the total earned.
 */
import BigNumber from 'bignumber.js'
import type { EarnTotals, PledgeCurrent, PledgeLevelInfo, PledgeRewardCount } from '#Tillbox/brix/stake/records'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature } from '#simulator/server/endpoint'
import type { World } from '#simulator/server/world'
import { earningOrderCount, frozenPartsOf } from './frozen'
import { dailyReward, endOf, frozenStakes, MATURED, packages, paidReward, RUNNING, stakes, sumOf } from './stakeBook'

/** Simulates the totals of the user's stakes, and the earning level that follows from them. */

const levels = [
  { minAcquire: 0, voteWeight: 0, color: '#38BDF8', colorRgb: '56, 189, 248' },
  { minAcquire: 100, voteWeight: 1, color: '#44C873', colorRgb: '68, 200, 115' },
  { minAcquire: 1000, voteWeight: 2, color: '#3C82F6', colorRgb: '60, 130, 246' },
  { minAcquire: 5000, voteWeight: 3, color: '#8B5CF6', colorRgb: '139, 92, 246' },
  { minAcquire: 20_000, voteWeight: 5, color: '#FF9900', colorRgb: '255, 153, 0' },
  { minAcquire: 40_000, voteWeight: 10, color: '#F05251', colorRgb: '240, 82, 81' },
].map((terms, level) => ({ level, ...terms }))

const withStatus = (world: World, status: number) => stakes(world).filter(({ pledgeStatus }) => pledgeStatus === status)

function levelInfo(world: World): PledgeLevelInfo {
  const running = withStatus(world, RUNNING)
  const amount = sumOf(running)
  // The amount has to be above the threshold: exactly 1000 is still level 1, while 1500 is level
  // 2. With no running stakes nothing matches, and the first level is used.
  const reached = levels.findLast(({ minAcquire }) => new BigNumber(amount).gt(minAcquire)) ?? levels[0]
  // The next threshold is found by level number, which equals the index in the list; the top level
  // uses 50,000. Having no running stakes is handled apart, since Math.min() without values gives
  // Infinity.
  return {
    ...reached,
    currentPledgeAmount: amount,
    maxLimit: levels[reached.level + 1]?.minAcquire ?? 50_000,
    lastDqDate: running.length ? Math.min(...running.map(endOf)) : undefined,
  }
}

const current = (world: World): PledgeCurrent => ({
  waitRedeemCount: withStatus(world, MATURED).length,
  pledgeVos: packages.flatMap(({ pledgeType, customPackage, pledgeTime: month }) => {
    // Ended stakes stay in this list, because totalAmount counts their rewards too. A package
    // without a running stake is left out, even if it paid rewards in the past.
    const all = stakes(world).filter((stake) => stake.pledgeType === pledgeType)
    const running = all.filter(({ pledgeStatus }) => pledgeStatus === RUNNING)
    if (!running.length) return []
    // A stake that hasn't been paid for any day yet adds nothing to today's reward.
    const todayReward = sumOf(running, (stake) => (stake.issueDays ? dailyReward(stake) : 0))
    return {
      pledgeType,
      customPackage,
      month,
      currentPledge: sumOf(running),
      todayReward,
      totalAmount: sumOf(all, paidReward),
    }
  }),
})

function earnTotals(world: World): EarnTotals {
  const worth = (brix: string) => new BigNumber(brix).times(priceOf(world, 1))
  // This part is already in USDT, so it is added after the Brix have been converted. Only the
  // final sum is rounded down.
  const usdt = frozenPartsOf(world, 2).financeUsdtAmount
  return {
    allFinanceAmount: worth(sumOf(frozenStakes(world)))
      .plus(usdt ?? 0)
      .toFixed(2, BigNumber.ROUND_DOWN),
    allInterestAmount: worth(sumOf(stakes(world), paidReward)).toFixed(2, BigNumber.ROUND_DOWN),
    allFinanceHoldingOrders: frozenStakes(world).length + earningOrderCount(world),
  }
}

export default feature({
  endpoints: [
    endpoint('POST', '/brix/pledge/current', current),
    endpoint<unknown, PledgeRewardCount>('POST', '/brix/pledge/reward/count', (world) => ({
      totalReward: sumOf(stakes(world), paidReward),
      currentPledge: sumOf(frozenStakes(world).filter(({ falsePledge }) => !falsePledge)),
      totalPledge: sumOf(stakes(world)),
    })),
    endpoint('GET', '/brix/pledge/level/info', levelInfo),
    endpoint('GET', '/brix/pledge/level/config/list', () => levels),
    endpoint('GET', '/finance/statistics', earnTotals),
  ],
})
