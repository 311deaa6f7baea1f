/*
 * Runs fixed-term deposits from a quote through freezing, holding and redemption to the payout. A
 * `Deposit` stores just the facts; `holdingOf` works out interest, fee, status and dates from them
 * on demand, and quotes, lists, statistics and payouts go through it, so they agree. `join`
 * freezes the amount and records the deposit, the redemption endpoint marks it, and `daily` moves
 * the mark on until `payOut` releases the money.
 */
import BigNumber from 'bignumber.js'
import { USDT } from '#common/money/coins'
import type * as Api from '#invitation/membership/earning/requests'
import { sumText } from '#simulator/server/amounts'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { DAY, daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { freezeForEarning, releaseFromEarning } from '../Tillbox/frozen'
import { changeQuota, quotaCauses } from '../Tillbox/quota'

/** Simulates fixed-term earning. Deposited USDT stay frozen until their redemption has been credited. */

const [RUNNING, MATURED, CONFIRMING, REDEEMING, REDEEMED] = [1, 2, 3, 4, 5]

/**
 * `redeemIncomeDuration` is in days. Redemptions from `redeemAuditAmount` upwards, that amount
 * included, pass through an extra status.
 */
const rule = { redeemIncomeDuration: 1, redeemAuditAmount: 500 }
/**
 * For redemptions before the end: the first tier applies up to and including half of the duration,
 * the second after it. `rewardFee` tells whether the days held still earn interest.
 */
const tiers = [
  { holdLockPercent: 0.5, rewardFee: false, redeemFeeRate: 0.01 },
  { holdLockPercent: 0.5, rewardFee: true, redeemFeeRate: 0.005 },
]

/**
 * `remindDepositAmount` is what can still be deposited. `join` lowers it, so the list is kept per
 * world and not as a constant.
 */
const products = slice('earning products', () => [
  {
    id: 301,
    duration: 30,
    apr: 0.045,
    minDepositAmount: 10,
    remindDepositAmount: '86500',
    remark: '靈活短期',
    remarkEn: 'Short term',
  },
  {
    id: 302,
    duration: 90,
    apr: 0.06,
    minDepositAmount: 50,
    remindDepositAmount: '142300',
    remark: '最受歡迎',
    remarkEn: 'Popular',
  },
  {
    id: 303,
    duration: 180,
    apr: 0.075,
    minDepositAmount: 100,
    remindDepositAmount: '2400',
    remark: '限量',
    remarkEn: 'Limited',
  },
  {
    id: 304,
    duration: 360,
    apr: 0.0925,
    minDepositAmount: 100,
    remindDepositAmount: '300000',
    remark: '',
    remarkEn: '',
  },
])

interface Deposit {
  id: string
  portfolioId: number
  amount: number
  apr: number
  duration: number
  createAt: number
  /** When the user asked for the redemption, and its current status. */
  redemption?: { at: number; status: number }
}

const productOf = (world: World, id: unknown) =>
  products(world).find((product) => product.id === Number(id)) ?? refuse(100404, 'This product is not on offer')

/** Returns the share of a yearly amount for this number of days, rounded down. */
const proRata = (yearly: BigNumber, days: number) => yearly.times(days).div(360).decimalPlaces(4, BigNumber.ROUND_DOWN)

/**
 * Order 7020 as an example: 400 at 0.075 for 180 days, redeemed after 110. That is more than 90
 * days, so the second tier applies: the reward is 30 × 110 / 360 = 9.1666, the fee is 2, and the
 * income is 407.1666.
 */
function holdingOf({ id, portfolioId, amount, apr, duration, createAt, redemption }: Deposit) {
  const principal = new BigNumber(amount)
  const interestEndDate = createAt + duration * DAY
  // Whole days, capped at the duration. A redemption stops the count, so the amounts of a redeemed
  // deposit no longer change with time.
  const holdDuration = Math.min(duration, Math.floor(((redemption?.at ?? Date.now()) - createAt) / DAY))
  const isEarly = holdDuration < duration
  // A full term gets a tier here too, but `isEarly` overrides its reward rule and its fee.
  const tier = tiers[holdDuration <= duration * tiers[0].holdLockPercent ? 0 : 1]
  const isRewardInterest = !isEarly || tier.rewardFee
  const reward = proRata(principal.times(apr), isRewardInterest ? holdDuration : 0)
  const redeemFeeRate = isEarly ? tier.redeemFeeRate : 0
  const fee = principal.times(redeemFeeRate)
  const income = principal.plus(reward).minus(fee).toFixed()
  const leavesAt = redemption?.at ?? Math.max(interestEndDate, Date.now())
  // A stored redemption status wins over the derived one, and without a redemption a deposit
  // matures with no update to it. The free quota is principal × duration / 360, for instance 300
  // for 1200 over 90 days, and 0 after an early redemption.
  return {
    id,
    portfolioId,
    depositAmount: amount,
    apr,
    duration,
    holdDuration,
    depositStatus: redemption?.status ?? (isEarly ? RUNNING : MATURED),
    createAt,
    interestStartDate: createAt,
    interestEndDate,
    redeemDate: redemption?.at,
    redeemedIncomeAt: leavesAt + rule.redeemIncomeDuration * DAY,
    interest: proRata(principal.times(apr), duration).toFixed(),
    redeemInterest: reward.toFixed(),
    isRewardInterest,
    estimatedIncomeAmount: income,
    realIncomeAmount: redemption && income,
    redeemFee: fee.toFixed(),
    redeemFeeRate,
    freeWithdrawAmount: proRata(principal, redemption && isEarly ? 0 : duration).toFixed(),
    redeemType: redemption && isEarly ? 1 : 0,
  } satisfies Api.FinanceHolding
}

/** Unfreezes the principal, and books the reward and the fee. */
function payOut(world: World, deposit: Deposit, createAt = Date.now()) {
  // The redemption must be set already, as its time fixes the days that are paid for.
  const { id, redeemInterest, redeemFee } = holdingOf(deposit)
  const bill = { coinType: USDT, associationId: id, createAt }
  releaseFromEarning(world, USDT, id, createAt)
  if (Number(redeemInterest))
    book(world, { ...bill, amount: redeemInterest, businessType: 32, description: 'Earn reward' })
  if (Number(redeemFee))
    book(world, { ...bill, amount: `-${redeemFee}`, businessType: 33, description: 'Early redemption fee' })
}

/**
 * `days` and `redeemedDays` count back from now. Without a `status` the deposit has no redemption.
 */
type Draft = [id: number, product: number, amount: number, days: number, redeemedDays?: number, status?: number]

/** The orders 7012 and 7019 must exist: two entries of the fee-free quota refer to them. */
const drafts: Draft[] = [
  [7012, 302, 1200, 289, 199, REDEEMED],
  [7019, 302, 1000, 166, 76, REDEEMED],
  [7020, 303, 400, 150, 40, REDEEMED],
  [7021, 304, 250, 140],
  [7022, 303, 300, 121],
  [7023, 302, 500, 96, 0, CONFIRMING],
  [7024, 302, 200, 93],
  [7025, 302, 150, 70],
  [7026, 304, 100, 61],
  [7027, 302, 120, 48, 0, REDEEMING],
  [7028, 301, 80, 33],
  [7029, 301, 60, 29],
  [7030, 303, 100, 20],
  [7031, 301, 300, 12],
  [7032, 302, 75.5, 6],
  [7033, 301, 50, 2],
]

/** Newest first. */
const deposits = slice('deposits', (world): Deposit[] => {
  if (world.user.isNew) return []
  // Sums the drafts still open, to credit that amount before the oldest one. Redeemed drafts are
  // left out because `payOut` releases their principal again during the seeding.
  const open = BigNumber.sum(...drafts.filter((draft) => draft[5] !== REDEEMED).map((draft) => draft[2]))
  book(world, { coinType: USDT, amount: open.toFixed(), businessType: 0, createAt: daysAgo(290) })
  // `drafts` runs from oldest to newest, so the ledger calls follow that order; the list is turned
  // round afterwards.
  return drafts
    .map(([id, portfolioId, amount, days, redeemedDays = 0, status]) => {
      const { apr, duration } = productOf(world, portfolioId)
      // The extra tenth of a day keeps the whole-day count off a boundary: for order 7012, 289.1 −
      // 199 days are floored to 90, the full term.
      const createAt = Date.now() - (days + 0.1) * DAY
      const redemption = status ? { at: Date.now() - redeemedDays * DAY, status } : undefined
      const deposit = { id: String(id), portfolioId, amount, apr, duration, createAt: Math.round(createAt), redemption }
      // Freezing comes first even for redeemed orders, since `payOut` releases what was frozen
      // under the same id.
      freezeForEarning(world, USDT, deposit.id, amount, deposit.createAt)
      if (status === REDEEMED) payOut(world, deposit, holdingOf(deposit).redeemedIncomeAt)
      return deposit
    })
    .reverse()
})

const depositOf = (world: World, id: string) =>
  deposits(world).find((deposit) => deposit.id === id) ?? refuse(100404, 'There is no such order')

const holdings = (world: World, ...statuses: number[]) =>
  deposits(world)
    .map(holdingOf)
    .filter(({ depositStatus }) => !statuses.length || statuses.includes(depositStatus))

const CURRENT = [RUNNING, MATURED, CONFIRMING, REDEEMING]

/**
 * Shared by the quote and by `join`, so both reject NaN, infinite and negative amounts. Zero
 * passes here; `join` refuses it through the minimum.
 */
function draftOf(world: World, { portfolioId, depositAmount }: Api.DepositOrder): Deposit {
  const { id, apr, duration } = productOf(world, portfolioId)
  if (!Number.isFinite(depositAmount) || depositAmount < 0) refuse(100101, 'Invalid amount')
  return { id: '', portfolioId: id, amount: depositAmount, apr, duration, createAt: Date.now() }
}

function join(world: World, order: Api.DepositOrder) {
  const product = productOf(world, order.portfolioId)
  const deposit = { ...draftOf(world, order), id: `7${nextId(world, 'deposit')}` }
  // Taking exactly what is left is allowed, as zero is not negative.
  const left = new BigNumber(product.remindDepositAmount).minus(deposit.amount)
  if (deposit.amount < product.minDepositAmount) refuse(100101, `The minimum is ${product.minDepositAmount} USDT`)
  if (left.isNegative()) refuse(100101, 'The product cannot take this much any more')
  // The freeze precedes the two changes below, so if it fails, neither the product nor the list
  // has been touched.
  freezeForEarning(world, USDT, deposit.id, deposit.amount)
  product.remindDepositAmount = left.toFixed()
  deposits(world).unshift(deposit)
  return deposit.id
}

export default feature({
  endpoints: [
    endpoint('GET', '/finance/redeem/usdt/config', () => rule),
    endpoint<unknown, Api.RedeemFeeTier[]>('GET', '/finance/holder/redeem/config', () => tiers),
    endpoint<unknown, Api.FinancePortfolio[]>('POST', '/finance/portfolio/list/2', products),
    endpoint<Api.DepositOrder, Api.DepositQuote>('POST', '/finance/pre/submit/deposit', (world, { body }) => {
      const { interest, createAt, interestStartDate, interestEndDate, redeemedIncomeAt } = holdingOf(
        draftOf(world, body),
      )
      return { expectedReturnAmount: interest, createAt, interestStartDate, interestEndDate, redeemedIncomeAt }
    }),
    endpoint<Api.DepositOrder>('POST', '/finance/submit/deposit', (world, { body }) => join(world, body)),

    endpoint<unknown, Api.FinanceStatistics>('GET', '/finance/statistics/2', (world) => ({
      allFinanceAmount: sumText(holdings(world, ...CURRENT).map(({ depositAmount }) => depositAmount)),
      allWaitRedeemCount: holdings(world, MATURED).length,
      allInterestAmount: sumText(holdings(world, REDEEMED).map(({ redeemInterest }) => redeemInterest)),
    })),
    endpoint<Api.HoldingQuery>('POST', '/finance/user/holder/page', (world, { body }) =>
      paged(holdings(world, ...(body.holderStatus === 2 ? [RUNNING, MATURED] : CURRENT)), body),
    ),
    endpoint<Api.HoldingQuery>('POST', '/finance/user/all/holder/page', (world, { body }) =>
      paged(holdings(world, ...([[], CURRENT, [REDEEMED]][body.holderStatus] ?? [])), body),
    ),
    endpoint('GET', '/finance/user/holder/:id', (world, { id }) => holdingOf(depositOf(world, id))),
    endpoint('GET', '/finance/holder/redeem/:id', (world, { id }) => {
      const deposit = depositOf(world, id)
      if (deposit.redemption) refuse(100401, 'This order has been redeemed already')
      // Marks the deposit but moves no money. From 500 upwards the payout takes two daily steps,
      // below that one.
      deposit.redemption = { at: Date.now(), status: deposit.amount >= rule.redeemAuditAmount ? CONFIRMING : REDEEMING }
    }),
  ],

  operator: {
    'Let the newest deposit mature': (world) => {
      const [running] = holdings(world, RUNNING)
      const deposit = depositOf(world, running?.id ?? refuse(100404, 'No deposit is running'))
      // Moving the start back makes `holdDuration` equal the duration, and the matured status
      // follows from that.
      deposit.createAt = Date.now() - deposit.duration * DAY
      return `Order ${deposit.id} can be redeemed`
    },
  },

  daily(world) {
    for (const deposit of deposits(world)) {
      const { redemption, id } = deposit
      if (!redemption || redemption.status === REDEEMED) continue
      // Adding one works because the statuses are consecutive: 3 confirming, 4 redeeming, 5
      // redeemed. Order 7023 starts at 3 and is paid on the second run.
      redemption.status++
      if (redemption.status !== REDEEMED) continue
      payOut(world, deposit)
      // Zero after an early redemption, which then changes no quota. Order 7023, held for its full
      // 90 days, brings 500 × 90 / 360 = 125.
      const quota = holdingOf(deposit).freeWithdrawAmount
      if (Number(quota)) changeQuota(world, { coinType: USDT, quota, billType: quotaCauses.earning, associationId: id })
    }
  },
})
