/*
 * Keeps withdrawal orders in the `withdrawals` slice, newest first, and moves them through the
 * states in `status`. `createOrder` checks the limits, works out the fee and books money and
 * quota, but leaves adding the order to the slice to its caller. An approved order is then paid
 * out by `startPayout`: a released one is completed at once, while another goes on chain and waits
 * for `confirmOnChain`. An order that ends badly goes through `refund`, which reverses the
 * booking. `seed` runs the same functions with past dates, so the history follows the rules of
 * live orders.
 */
import BigNumber from 'bignumber.js'
import type { Amount, Id, PageQuery, PageResult } from '#common/server/records'
import type {
  WithdrawOrder,
  WithdrawRule,
  WithdrawRuleQuery,
  WithdrawSignData,
  WithdrawSubmitResult,
  WithdrawTarget,
} from '#Tillbox/assets/withdraw/requests'
import { addressOf, transactionHashOf } from '#simulator/invented'
import { coinOf, priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { daysAgo, HOUR } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { changeQuota, quotaCauses, quotaLeft } from './quota'
import { claimableAt, createRelease, releasedCoin } from './releases'
import { changeWalletBalance } from '../wallet'

/** Simulates withdrawals. A new order takes its money from the balance. If the order fails, the money is returned. */

const status = {
  review: 0,
  completed: 1,
  failed: 2,
  expired: 3,
  approved: 4,
  refused: 5,
  onChain: 6,
  returned: 7,
} as const

type Status = (typeof status)[keyof typeof status]

/** In USD. Withdrawals worth at least this much are reviewed by people. */
const REVIEW_FROM_USD = 250

interface Withdrawal extends WithdrawOrder {
  /**
   * Also serves as the business id of the ledger entry, as the association id of the quota entry
   * and as the nonce of the sign data.
   */
  id: string
  /**
   * The amount asked for, before the fee. This is what leaves the balance and what a refund gives
   * back.
   */
  originAmount: string
  /**
   * The amount after the fee, which is what gets released or arrives in the wallet.
   */
  amount: string
  withdrawStatus: Status
  createAt: number
  /** How much of the fee-free quota the withdrawal has used. */
  freeAmount: string
}

/**
 * A target with its own rate replaces the rate of the coin. For 1000 Brix without free quota,
 * target '1' costs 1000 × 0.002 = 2, while the coin's own rate of 0.01 costs 10.
 */
const targets: WithdrawTarget[] = [
  { id: '', toSymbolName: 'BRIX' },
  { id: '1', toSymbolName: 'VADAv3', txRate: '0.002', minLimit: '10', maxAmount: '100000' },
]

/** Fee rate, minimum and maximum by coin type. */
const terms: Record<number, [txRate: string, minLimit: string, maxAmount: string]> = {
  1: ['0.01', '100', '50000'],
  2: ['0.005', '10', '20000'],
  3: ['0.003', '0.02', '10'],
  4: ['0.003', '0.005', '2'],
  5: ['0.003', '60', '30000'],
  6: ['0.003', '0.0002', '0.1'],
  7: ['0.005', '10', '5000'],
  // Released money is withdrawn without a fee, because the user has already paid a fee for the original withdrawal.
  [releasedCoin]: ['0', '10', '100000'],
}

/**
 * Callers destructure or index the result, so they depend on refuse not returning for an unknown
 * coin type.
 */
const termsOf = (coinType: number) => terms[coinType] ?? refuse(100201, 'This coin can’t be withdrawn')

/**
 * Cuts off instead of rounding, so a fee is not raised by its last digit: 1.234567899 becomes
 * 1.23456789.
 */
const toPlaces = (amount: BigNumber) => amount.decimalPlaces(8, BigNumber.ROUND_DOWN)

/**
 * Returns the fee before (`original`) and after (`fee`) the fee-free quota is used, and how much quota is used
 * (`free`).
 */
function feesOf(world: World, { coinType, amount, toCoinConfigId }: WithdrawRuleQuery, at?: number) {
  // A missing amount counts as 0, so the rule can be requested before an amount is entered.
  const asked = new BigNumber(amount || 0)
  const target = targets.find(({ id }) => id && id === toCoinConfigId)
  const rate = target?.txRate ?? termsOf(coinType)[0]
  // The quota used lies between 0 and the amount asked, even if the quota left is negative. With
  // 300 Brix asked, 100 left and a rate of 0.01, `original` is 3, `free` is 100 and `fee` is 200 ×
  // 0.01 = 2.
  const free = BigNumber.min(asked, BigNumber.max(0, quotaLeft(world, coinType, at)))
  return { original: toPlaces(asked.times(rate)), fee: toPlaces(asked.minus(free).times(rate)), free }
}

/**
 * Only quotes: nothing is booked here. The quota is read again when the order is created, so the
 * final fee can differ if the quota changes in between.
 */
function ruleFor(world: World, query: WithdrawRuleQuery): WithdrawRule {
  const [txRate, minLimit, maxAmount] = termsOf(query.coinType)
  const { original, fee } = feesOf(world, query)
  return {
    chainId: coinOf(query.coinType).chainId,
    minLimit,
    maxAmount,
    txRate,
    feeAmount: fee.toFixed(),
    originalFeeAmount: original.toFixed(),
    toCoinConfigVOS: [1, releasedCoin].includes(query.coinType) ? targets : [],
  }
}

interface Application {
  coinType: number
  amount: Amount
  toCoinConfigId?: Id
}

/**
 * createOrder sets order type 1 for a target with an id of its own. Such an order needs no chain
 * step.
 */
const isReleased = ({ orderType }: WithdrawOrder) => orderType === 1

/** Pays out a withdrawal: either starts its monthly release, or sends it to its chain. */
function startPayout(world: World, order: Withdrawal, at?: number) {
  // A released order is completed as soon as its release exists, because the later payments come
  // from the release and not from this order.
  if (isReleased(order)) {
    order.withdrawStatus = status.completed
    order.releaseId = createRelease(world, order.amount, order.id, at).id
  } else {
    // The order stays in this state until confirmOnChain finds it. The hash is derived from the
    // order id.
    order.withdrawStatus = status.onChain
    order.txHash = transactionHashOf(`withdrawal ${order.id}`)
  }
}

/** Creates an order, and takes its money and quota. Orders of high value must be reviewed first. */
function createOrder(world: World, application: Application, createAt = Date.now()): Withdrawal {
  const { coinType, toCoinConfigId } = application
  const amount = new BigNumber(application.amount)
  const [, minLimit, maxAmount] = termsOf(coinType)
  // Written as a negation so that NaN is caught too. NaN would pass both limit checks below,
  // because every comparison with it is false.
  if (!amount.gt(0)) refuse(100101, 'Invalid amount')
  if (amount.lt(minLimit)) refuse(100202, `The smallest withdrawal is ${minLimit}`)
  if (amount.gt(maxAmount)) refuse(100203, `The largest withdrawal is ${maxAmount}`)

  const { symbolName, coinSymbolUrl, chainId, chainName } = coinOf(coinType)
  // Passes the order's own time, so that a seeded order uses the quota of its date and not
  // today's.
  const { original, fee, free } = feesOf(world, application, createAt)
  const target = coinType === 1 ? targets.find(({ id }) => id === (toCoinConfigId ?? '')) : undefined
  // The amounts are tied together: `originAmount` minus the fee gives `amount`, and `reductionFee`
  // is what the quota saved. In the example of 300 Brix with 100 free, they are 300, 298 and 1.
  // The review limit applies to the value before the fee, and a value of exactly 250 USD goes to
  // review.
  const order: Withdrawal = {
    id: String(nextId(world, 'withdrawal')),
    coin: coinType,
    token: symbolName,
    toToken: target?.toSymbolName,
    imgUrl: coinSymbolUrl,
    originAmount: amount.toFixed(),
    amount: amount.minus(fee).toFixed(),
    reductionFee: original.minus(fee).toFixed(),
    freeAmount: free.toFixed(),
    chainId,
    chainName,
    userAddress: world.user.address,
    orderType: target?.id ? 1 : 0,
    withdrawStatus: amount.times(priceOf(world, coinType)).lt(REVIEW_FROM_USD) ? status.approved : status.review,
    createAt,
  }

  // Comes after all checks, so a refused application leaves no entry in the ledger or the quota.
  bookOrder(world, order, 'out', createAt)
  return order
}

/**
 * Books the money and the fee-free quota of an order. `out` takes them for a new order, `back` returns them after a
 * failed one.
 */
function bookOrder(world: World, order: Withdrawal, way: 'out' | 'back', createAt?: number) {
  const { id, coin, token, toToken, originAmount, freeAmount } = order
  // Puts a minus sign in front of the text, which works because createOrder lets only amounts
  // above zero through.
  const signed = (amount: string) => (way === 'out' ? `-${amount}` : amount)
  book(world, {
    coinType: coin,
    amount: signed(originAmount),
    ...(way === 'back'
      ? { businessType: 48, description: `${token} withdrawal returned` }
      : // Brix has no business type for withdrawals, so the description names the withdrawal.
        coin === 1
        ? { businessType: 9001, description: `Withdrawal as ${toToken}` }
        : { businessType: 1 }),
    businessId: id,
    createAt,
  })
  // Skips the quota entry if the order used no quota, in both directions, so an order without a
  // quota debit gets no quota credit either.
  if (Number(freeAmount) > 0) {
    changeQuota(world, {
      coinType: coin,
      quota: signed(freeAmount),
      billType: way === 'out' ? quotaCauses.withdrawal : quotaCauses.returned,
      associationId: id,
      toCoinSymbol: toToken,
      createAt,
    })
  }
}

/**
 * Gives back the full amount including the fee, and the quota with it. It does not check whether
 * the order was refunded before, so callers must pick an order whose money is still out.
 */
function refund(world: World, order: Withdrawal, reason: Status, createAt?: number) {
  order.withdrawStatus = reason
  bookOrder(world, order, 'back', createAt)
}

/** Completes a withdrawal that its chain has confirmed. The coins arrive in the phone's wallet. */
function completeWithdrawal(world: World, order: Withdrawal) {
  // Credits the amount after the fee. Setting the status also takes the order out of the next
  // confirmOnChain run, which would otherwise credit it again.
  order.withdrawStatus = status.completed
  changeWalletBalance(world, order.coin, order.amount)
}

/**
 * `end` is the state in which the order finishes, and completed if left out.
 */
type Draft = [coinType: number, amount: string, daysAgo: number, end?: Status, toCoinConfigId?: string]

/**
 * The history: withdrawals of USDT and of Brix nearly every week, and a few of other coins. Most of the Brix are
 * released month by month. Withdrawals of released money have no amount here, because they always take the whole
 * balance.
 */
const drafts: Draft[] = [
  [1, '1400', 780, status.completed, '1'],
  [1, '1000', 755, status.completed, '1'],
  ...Array.from({ length: 34 }, (_, index): Draft => [2, String(24 + ((index * 53) % 97)), 205 - index * 6]),
  ...Array.from({ length: 31 }, (_, index): Draft => [
    1,
    String(300 + ((index * 410) % 1100)),
    202 - index * 6,
    status.completed,
    index % 3 ? '1' : undefined,
  ]),
  ...Array.from({ length: 22 }, (_, index): Draft => [
    releasedCoin,
    '',
    163 - index * 6,
    index === 15 ? status.failed : status.completed,
  ]),
  [1, '4000', 171, status.completed, '1'],
  [1, '2500', 96, status.completed, '1'],
  [3, '0.25', 130],
  [5, '420.5', 61],
  [5, '150', 4, status.onChain],
  [2, '60', 118, status.failed],
  [2, '75.5', 88, status.returned],
  [1, '900', 66, status.expired],
  [2, '1200', 37, status.refused],
  [2, '640', 2, status.review],
  [2, '36.5', 1, status.onChain],
  [1, '1800', 3, status.approved],
  [1, '22000', 1, status.review, '1'],
]

function seed(world: World): Withdrawal[] {
  if (world.user.isNew) return []
  // Income for the first two withdrawals, which are older than all other records.
  book(world, { coinType: 1, amount: '2400', businessType: 20, createAt: daysAgo(790) })
  // Sorts a copy, because sort works in place and the drafts are shared by all calls. The largest
  // number of days comes first, so orders are created oldest first.
  const history = [...drafts].sort((a, b) => b[2] - a[2])
  return history
    .map(([coinType, asked, days, end = status.completed, toCoinConfigId], index) => {
      // Spreads the times of day without randomness: index 0 gives 8:10 and index 5 gives 19:45.
      // Minutes run from 10 to 59, so they have two digits without padding.
      const createAt = daysAgo(days, `${8 + ((index * 5) % 14)}:${10 + ((index * 7) % 50)}`)
      // The claimable amount depends on the releases that earlier drafts made in this loop, so the
      // order of creation matters. It must reach the minimum of 10 at that date, or createOrder
      // refuses and the seeding stops.
      const amount = asked || claimableAt(world, createAt).toFixed()
      const order = createOrder(world, { coinType, amount, toCoinConfigId }, createAt)
      // Runs before the status is set below, because startPayout writes a status of its own. It
      // also supplies the hash or the release that a paid order needs.
      if (end === status.completed || end === status.onChain) startPayout(world, order, createAt)
      // Overrides the status that createOrder chose by value, so the draft decides. Completed
      // orders skip completeWithdrawal here, so this step adds no coins to the wallet. The
      // remaining end states are refunds, dated one hour after the order.
      if (end === status.completed || end === status.review || end === status.approved) order.withdrawStatus = end
      else if (end !== status.onChain) refund(world, order, end, createAt + HOUR)
      return order
    })
    .reverse()
}

/** Newest first. */
const withdrawals = slice('withdrawals', seed)

/**
 * Order ids are strings, so a numeric id is converted before the comparison.
 */
const orderOf = (world: World, id: Id) =>
  withdrawals(world).find((order) => order.id === String(id)) ?? refuse(100404, 'There is no such withdrawal')

/**
 * The order id travels as the nonce, and the chain handler `withdrawal` finds the order by it.
 */
const signData = ({ id, coin, amount, chainId, userAddress }: Withdrawal): WithdrawSignData => {
  const { coinSymbol, coinSymbolUrl, tokenAddress } = coinOf(coin)
  return {
    nonce: id,
    amount,
    chainId,
    toAddress: userAddress,
    contractAddress: addressOf('withdrawals'),
    tokenAddress,
    coinSymbol,
    coinSymbolUrl,
    signature: transactionHashOf(`signature ${id}`),
  }
}

function submit(world: World, application: Application): WithdrawSubmitResult {
  // Must come before createOrder, which already books the money.
  if (world.banned) refuse(100204, 'You can’t withdraw at the moment')
  const order = createOrder(world, application)
  withdrawals(world).unshift(order)
  const { id, coin, orderType } = order
  const isApproved = order.withdrawStatus === status.approved
  // Sign data is returned only for an approved order. One in review gets none and can be signed
  // after approval through the sign endpoint.
  if (!isReleased(order)) return { orderType, orderId: id, withDrawSignVo: isApproved ? signData(order) : undefined }
  // A released order has nothing to sign, so its payout starts at once. The result below reads the
  // status afterwards and therefore reports completed.
  if (isApproved) startPayout(world, order)
  return { orderType, orderId: id, coinType: coin, withdrawStatus: order.withdrawStatus }
}

function oldestInReview(world: World): Withdrawal {
  // Keeps the newest-first order of the slice, so the last element has waited longest.
  const waiting = withdrawals(world).filter(({ withdrawStatus }) => withdrawStatus === status.review)
  return waiting[waiting.length - 1] ?? refuse(100404, 'No withdrawal waits for review')
}

const labelOf = ({ originAmount, token }: Withdrawal) => `${originAmount} ${token}`

/**
 * Collects the orders before changing them, and returns the same records for the operator's
 * message. A second run finds none of them, because they are completed by then.
 */
function confirmOnChain(world: World) {
  const sent = withdrawals(world).filter(({ withdrawStatus }) => withdrawStatus === status.onChain)
  for (const order of sent) completeWithdrawal(world, order)
  return sent
}

export default feature({
  endpoints: [
    endpoint<WithdrawRuleQuery, WithdrawRule>('POST', '/withdraw/rule', (world, { body }) => ruleFor(world, body)),
    endpoint<Application, WithdrawSubmitResult>('POST', '/withdraw/tx/submit', (world, { body }) =>
      submit(world, body),
    ),
    endpoint<PageQuery & { coinType: number; withdrawStatus?: number[] }, PageResult<WithdrawOrder>>(
      'POST',
      '/withdraw/list',
      (world, { body }) =>
        paged(
          withdrawals(world).filter(
            ({ coin, withdrawStatus }) =>
              coin === Number(body.coinType) && (!body.withdrawStatus || body.withdrawStatus.includes(withdrawStatus)),
          ),
          body,
        ),
    ),
    endpoint<Id, WithdrawOrder>('POST', '/withdraw/detail/:id', (world, { id }) => orderOf(world, id)),
    endpoint<Id, WithdrawSignData>('POST', '/withdraw/tx/sign/:id', (world, { id }) => {
      const order = orderOf(world, id)
      if (order.withdrawStatus !== status.approved) refuse(100205, 'This withdrawal can’t be signed')
      // Reached by a released order that was approved after review. submit did not start its
      // release, and no chain call follows, so it starts here.
      if (isReleased(order)) startPayout(world, order)
      return signData(order)
    }),
    endpoint('POST', '/chain/gas/detail/:id', (_world, { id }) => ({ gasLimit: Number(id) < 0 ? '65000' : '120000' })),
  ],

  operator: {
    'Approve the oldest withdrawal': (world) => {
      const order = oldestInReview(world)
      // Approval pays nothing out yet. The payout starts when the order is signed, or when the
      // chain handler receives its data.
      order.withdrawStatus = status.approved
      return `${labelOf(order)} can be signed on its detail page`
    },
    'Refuse the oldest withdrawal': (world) => {
      const order = oldestInReview(world)
      refund(world, order, status.refused)
      return `${labelOf(order)} went back to the balance`
    },
    'Confirm the signed withdrawals on the chain': (world) =>
      confirmOnChain(world).map(labelOf).join(', ') || 'None is on its way',
  },

  daily: confirmOnChain,

  chain: {
    withdrawal: (world, data) => {
      const order = orderOf(world, (data as WithdrawSignData).nonce ?? '')
      // startPayout moves the order out of the approved state, so sending the same sign data twice
      // pays out once.
      if (order.withdrawStatus !== status.approved) return false
      startPayout(world, order)
      return true
    },
  },
})
