/*
 * Lets the user open a stake and move it through its states, and settles stakes day by day.
 * Joining, re-investing and upgrading share a path: checkedDraft validates the terms and builds a
 * stake, then begin stores it and may grant withdrawal quota. Only joining freezes new Brix; the
 * other two hand the frozen principal of the old stake on to the new one. The daily run pays
 * rewards until a stake matures and, once the user has asked for redemption, unfreezes the
 * principal.
 */
import BigNumber from 'bignumber.js'
import type { Id, PageQuery } from '#common/server/records'
import type { NewPledge, PledgeChange, PledgeConfig, PledgeOrder, PledgeRule } from '#Tillbox/brix/stake/records'
import type { PledgeQuery } from '#Tillbox/brix/stake/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { freeze } from '#simulator/server/ledger'
import { DAY, daysAgo, timeText } from '#simulator/server/time'
import { slice, type World } from '#simulator/server/world'
import { changeQuota, quotaCauses, quotaEntries } from './quota'
import {
  CREDITED,
  CUSTOM,
  dailyReward,
  draftStake,
  endOf,
  frozenStakes,
  MATURED,
  packages,
  paidReward,
  payDays,
  REDEEMING,
  REINVESTED,
  RUNNING,
  stakes,
  sumOf,
  UPGRADED,
  type Stake,
} from './stakeBook'

/** Simulates joining, upgrading, re-investing and redeeming a stake. */

const PERSONAL_QUOTA = 50_000
const MAX_TERM_DAYS = 3600
const UPGRADE_INTERVAL_DAYS = 3
/** Stakes with at least this term also give the user fee-free withdrawal quota. */
const MIN_QUOTA_TERM_DAYS = 360

const settlement = slice('stake settlement', () => ({ isOpen: false }))

/**
 * Matured and redeeming stakes still use up quota, because their Brix are frozen until credited.
 * With 48,000 frozen, 2,000 are left; the result never falls below 0.
 */
const remainingQuota = (world: World) =>
  BigNumber.max(0, new BigNumber(PERSONAL_QUOTA).minus(sumOf(frozenStakes(world))))

const stakeOf = (world: World, id: Id) =>
  stakes(world).find((stake) => stake.id === String(id)) ?? refuse(100404, 'There is no such order')

function orderOf(world: World, stake: Stake): PledgeOrder {
  const grant = quotaEntries(world).find(({ coinType, associationId }) => coinType === 1 && associationId === stake.id)
  // Rewards are derived, not stored: 3600 BRIX at a rate of 0.15 give 1.5 a day, so 1080 for 720
  // days.
  return {
    ...stake,
    customPackage: stake.pledgeType === CUSTOM,
    endTime: endOf(stake),
    issueAmount: paidReward(stake).toFixed(),
    needIssueAmount: dailyReward(stake).times(stake.pledgeDays).toFixed(),
    feeQuotaGranted: Boolean(grant),
    grantedFeeQuotaAmount: grant?.quota ?? 0,
    quotaRecordId: grant?.id,
  }
}

/**
 * Refuses bad terms or returns a stake that isn't stored yet, so callers can still make further
 * checks.
 */
function checkedDraft(world: World, amount: string, { pledgeType, pledgeDay = 0 }: Omit<NewPledge, 'amount'>): Stake {
  const item = packages[pledgeType - 1] ?? refuse(100404, 'This package is not on offer')
  if (new BigNumber(amount).lt(item.pledgeLimit)) refuse(100401, `This package starts at ${item.pledgeLimit} BRIX`)
  // For the custom package, 361 to 3600 whole days are allowed. Fixed packages ignore pledgeDay,
  // both here and in draftStake.
  const isAllowed = Number.isInteger(pledgeDay) && pledgeDay > item.limitPledgeDay && pledgeDay <= MAX_TERM_DAYS
  if (item.customPackage && !isAllowed)
    refuse(100401, `The term is ${item.limitPledgeDay + 1} to ${MAX_TERM_DAYS} days`)
  return draftStake(world, pledgeType, amount, pledgeDay)
}

function begin(world: World, stake: Stake, bringsQuota = true) {
  stakes(world).unshift(stake)
  // A 12-month package has 360 days and just qualifies; a 6-month one has 180 and doesn't.
  if (bringsQuota && stake.pledgeDays >= MIN_QUOTA_TERM_DAYS)
    changeQuota(world, { coinType: 1, quota: stake.pledgeAmount, billType: quotaCauses.stake, associationId: stake.id })
  return stake.id
}

function join(world: World, { amount, ...term }: NewPledge) {
  if (!Number.isInteger(amount)) refuse(100101, 'Invalid amount')
  const stake = checkedDraft(world, String(amount), term)
  if (remainingQuota(world).lt(amount)) refuse(100401, 'The remaining quota is too small')
  // Freezes only after the checks, so a refused request leaves the balance as it was.
  freeze(world, 1, amount)
  return begin(world, stake)
}

function reinvest(world: World, change: PledgeChange) {
  const old = stakeOf(world, change.recordId)
  if (old.pledgeStatus !== MATURED) refuse(100401, 'This order can no longer be re-invested')
  // The draft is checked before the old stake is changed, so a refusal leaves the old one matured.
  // No freeze is needed: the old stake stops counting as frozen when the new one starts to.
  const stake = checkedDraft(world, old.pledgeAmount, change)
  Object.assign(old, { pledgeStatus: REINVESTED, updateAt: Date.now(), rerunId: stake.id })
  return begin(world, { ...stake, pledgeMethod: 1, originalRecordId: old.id })
}

function upgrade(world: World, change: PledgeChange) {
  const old = stakeOf(world, change.recordId)
  if (old.pledgeStatus !== RUNNING || old.falsePledge) refuse(100401, 'This order cannot be upgraded')
  if (old.createAt + UPGRADE_INTERVAL_DAYS * DAY > Date.now()) refuse(100401, 'This order is too new for an upgrade')
  if (settlement(world).isOpen) refuse(100401, 'Rewards are being settled')
  const stake = checkedDraft(world, old.pledgeAmount, change)
  // Compares with the days still unpaid: after 88 of 180 days, 92 are left, so a 90-day package is
  // refused and one of 360 days passes.
  if (stake.pledgeDays <= old.pledgeDays - old.issueDays) refuse(100401, 'The new term has to outlast the order')
  Object.assign(old, { pledgeStatus: UPGRADED, updateAt: Date.now(), upgradeId: stake.id })
  // Upgrading from a term of 360 days or more grants nothing, so that the same principal doesn't
  // bring quota twice.
  return begin(world, { ...stake, pledgeMethod: 2, originalRecordId: old.id }, old.pledgeDays < MIN_QUOTA_TERM_DAYS)
}

function redeem(world: World, id: Id) {
  const stake = stakeOf(world, id)
  if (stake.pledgeStatus !== MATURED) refuse(100401, 'This order cannot be redeemed now')
  Object.assign(stake, { pledgeStatus: REDEEMING, redeemTime: Date.now() })
}

/**
 * Rebuilds the payouts from issueDays instead of the bills, since one bill can cover several days.
 * The first payout falls one day after the start.
 */
const payoutsOf = (stake: Stake) =>
  Array.from({ length: stake.issueDays }, (_, index) => ({
    id: `${stake.id}-${index + 1}`,
    issueDate: stake.createAt + (index + 1) * DAY,
    issueAmount: dailyReward(stake).toFixed(),
  })).reverse()

export default feature({
  endpoints: [
    endpoint<unknown, PledgeConfig>('POST', '/brix/pledge/config', (world) => ({
      list: packages,
      remainPledgeAmount: remainingQuota(world).toFixed(),
    })),
    endpoint<unknown, PledgeRule>('POST', '/brix/pledge/rule', (world) => ({
      pledgeUpperLimitDay: MAX_TERM_DAYS,
      upgradeIntervalDay: UPGRADE_INTERVAL_DAYS,
      banedTime: timeText(settlement(world).isOpen ? Date.now() + DAY / 48 : daysAgo(0, '00:00')),
      systemTime: timeText(Date.now()),
    })),
    endpoint<NewPledge>('POST', '/brix/pledge/', (world, { body }) => join(world, body)),
    endpoint<PledgeChange>('POST', '/brix/pledge/rerun', (world, { body }) => reinvest(world, body)),
    endpoint<PledgeChange>('POST', '/brix/pledge/upgrade', (world, { body }) => upgrade(world, body)),
    endpoint<{ id: Id }>('POST', '/brix/pledge/redeem', (world, { body }) => redeem(world, body.id)),

    endpoint<{ id: Id }>('POST', '/brix/pledge/detail', (world, { body }) => orderOf(world, stakeOf(world, body.id))),
    endpoint<PledgeQuery>('POST', '/brix/pledge/record', (world, { body }) =>
      paged(
        stakes(world)
          .filter(({ pledgeType }) => pledgeType === (body.pledgeType ?? pledgeType))
          .filter(({ pledgeStatus }) => body.pledgeStatus?.includes(pledgeStatus) ?? true)
          .map((stake) => orderOf(world, stake)),
        body,
      ),
    ),
    endpoint<PageQuery & { id: Id }>('POST', '/brix/pledge/issue/record', (world, { body }) =>
      paged(payoutsOf(stakeOf(world, body.id)), body),
    ),
  ],

  operator: {
    'Let the oldest stake mature': (world) => {
      const stake = stakes(world).findLast(({ pledgeStatus }) => pledgeStatus === RUNNING)
      if (!stake) return 'No stake is running'
      const left = stake.pledgeDays - stake.issueDays
      // Moves the start back by the unpaid days so that the end date fits: with 83 of 90 days
      // paid, it moves by 7 days. payDays then pays these days in one bill and makes the stake
      // mature.
      stake.createAt -= left * DAY
      payDays(world, stake, left)
      return `Order ${stake.id}, ${stake.pledgeAmount} BRIX`
    },
    'Open or close the settlement window': (world) => {
      settlement(world).isOpen = !settlement(world).isOpen
      return settlement(world).isOpen ? 'Rewards are being settled: no upgrades' : 'Stakes can be upgraded'
    },
  },

  daily(world) {
    for (const stake of stakes(world)) {
      if (stake.pledgeStatus === RUNNING) payDays(world, stake, 1)
      if (stake.pledgeStatus !== REDEEMING) continue
      freeze(world, 1, `-${stake.pledgeAmount}`)
      // The new status keeps the next run from unfreezing the same principal again, and
      // redeemSuccessTime makes the bill for its return appear in stakeBillsOf.
      Object.assign(stake, { pledgeStatus: CREDITED, redeemSuccessTime: Date.now() })
    }
  },
})
