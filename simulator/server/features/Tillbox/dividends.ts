/*
 * Keeps one book per world of conversions and redemptions, and answers the `/gral/brix` requests
 * from it. The book starts with an invented history, whose pledges, dividends and credited
 * redemptions also go into the ledger. After that, money moves only in `daily`, which pays the
 * conversions that have no dividend yet and then credits the pending redemption. Submitting a
 * redemption just stores it with a fixed quote, and its conversions stay pledged until it is
 * credited. The current state isn't stored apart: `pledged` and `pending` derive it from the book
 * on each call.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type { DividendOrder, DividendStatistic, RedemptionOrder } from '#Tillbox/brix/dividends/requests'
import { sumText } from '#simulator/server/amounts'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { balanceOf, book } from '#simulator/server/ledger'
import { DAY, daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'

/**
 * Simulates energy conversion: for converted Vemm points and pledged Brix, the user gets a dividend on the next day.
 */

const COOLING_OFF_DAYS = 7
const [REDEEMING, CANCELLED, REDEEMED] = [1, 2, 3]

interface Conversion {
  exchangeOrderId: string
  createAt: number
  amount: string
  pledgeBrixAmount: string
  /**
   * Turns false when a redemption is credited. A pending or cancelled redemption leaves it true.
   */
  isPledged: boolean
  /**
   * Missing until `payDividend` has run. An amount of '0' also counts as paid, so `daily` doesn't
   * pick the conversion again.
   */
  dividend?: { amount: string; at: number }
}

type Redemption = RedemptionOrder & { id: string; actualRedemptionBrixAmount: string }

/**
 * Example: 520 Vemm × 0.3517 = 182.884, which is paid as '182.88'. A dividend of '0' is recorded
 * in the conversion, but gets no bill.
 */
function payDividend(world: World, conversion: Conversion, at = Date.now()) {
  // Conversions of less than 10 Vemm bring no dividend.
  const amount = Number(conversion.amount) < 10 ? '0' : new BigNumber(conversion.amount).times('0.3517').toFixed(2)
  conversion.dividend = { amount, at }
  if (amount !== '0')
    book(world, { coinType: 1, amount, businessType: 20, createAt: at, associationId: conversion.exchangeOrderId })
}

/**
 * Example: for 100 pledged Brix, of which some are still cooling off, the fee is 5. From level 5
 * on, a fifth of it (1) is waived, so the user pays 4 and gets back 100 - 5 + 1 = 96.
 */
function quoteOf(world: World, pledged: Conversion[], at = Date.now()) {
  const vemm = sumText(pledged.map(({ amount }) => amount))
  const brix = new BigNumber(sumText(pledged.map(({ pledgeBrixAmount }) => pledgeBrixAmount)))
  const fee = brix.times(isCoolingOff(pledged, at) ? '0.05' : '0.01')
  const waived = fee.times(world.user.level >= 5 ? '0.2' : 0)
  return {
    pledgeVemmAmount: vemm,
    redemptionVemmAmount: vemm,
    pledgeBrixAmount: brix.toFixed(),
    needCommissionFee: fee.toFixed(),
    mitigateCommissionFee: waived.toFixed(),
    actualCommissionFee: fee.minus(waived).toFixed(),
    actualRedemptionBrixAmount: brix.minus(fee).plus(waived).toFixed(),
  }
}

/**
 * A single recent conversion is enough to put the whole pledge under the higher fee, because all
 * conversions are redeemed together.
 */
const isCoolingOff = (pledged: Conversion[], at = Date.now()) =>
  pledged.some(({ createAt }) => createAt + COOLING_OFF_DAYS * DAY > at)

/**
 * The default time lets every pledged conversion through. The invented history passes an earlier
 * time, to see only what existed by then.
 */
const pledgedOf = (all: Conversion[], at = Infinity) => all.filter((one) => one.isPledged && one.createAt <= at)

function redemptionOf(
  world: World,
  pledged: Conversion[],
  redemptionStatus: number,
  createAt = Date.now(),
): Redemption {
  // The quote is taken as of `createAt` and then kept, so a redemption that is credited a day
  // later still costs what it did when it was submitted.
  const quote = quoteOf(world, pledged, createAt)
  return {
    id: `R${nextId(world, 'pledge redemption')}`,
    createAt,
    redemptionStatus,
    redemptionVemmAmount: quote.redemptionVemmAmount,
    redemptionBrixAmount: quote.pledgeBrixAmount,
    needCommissionFee: quote.actualCommissionFee,
    actualRedemptionBrixAmount: quote.actualRedemptionBrixAmount,
  }
}

/**
 * Pays the amounts stored in the redemption and ends the pledges. Here `needCommissionFee` is the
 * fee after the waiver, so amount and fee add up to the original amount, as in 96 + 4 = 100.
 */
function creditRedemption(world: World, redemption: Redemption, pledged: Conversion[], at = Date.now()) {
  const { id, actualRedemptionBrixAmount: amount, needCommissionFee: costFee, redemptionBrixAmount } = redemption
  const originAmount = String(redemptionBrixAmount)
  book(world, { coinType: 1, amount, businessType: 2, createAt: at, associationId: id, costFee, originAmount })
  Object.assign(redemption, { redemptionStatus: REDEEMED, actualReceiveBrixAmount: amount, actualReceiveAt: at })
  for (const conversion of pledged) conversion.isPledged = false
}

/** Conversions and redemptions, both newest first. */
const conversionBook = slice('energy conversion', (world): { conversions: Conversion[]; redemptions: Redemption[] } => {
  if (world.user.isNew) return { conversions: [], redemptions: [] }
  const conversions = Array.from({ length: 29 }, (_, week): Conversion => {
    // Week 26 converts only 4 Vemm, so its dividend is '0' and has no bill. The other weeks
    // convert between 340 and 520 Vemm.
    const vemm = week === 26 ? 4 : 340 + ((week * 37) % 61) * 3
    const conversion = {
      exchangeOrderId: `D${4001 + week}`,
      createAt: week === 28 ? Date.now() - DAY / 12 : daysAgo(197 - week * 7, '10:20'),
      amount: String(vemm),
      pledgeBrixAmount: String(vemm / 10),
      isPledged: true,
    }
    const { exchangeOrderId: associationId, createAt } = conversion
    book(world, { coinType: 1, amount: `-${conversion.pledgeBrixAmount}`, businessType: 1, createAt, associationId })
    // The dividend comes the morning after the conversion. The last conversion is at most hours
    // old, so it stays unpaid until `daily` runs.
    if (week < 28) payDividend(world, conversion, daysAgo(196 - week * 7, '08:00'))
    return conversion
  }).reverse()

  // Must run from old to new, because a credited redemption ends pledges that later ones would
  // otherwise count again. Those with index 6 and 13 are credited: the first takes weeks 0 to 10,
  // the second weeks 11 to 21. Weeks 22 to 28 stay pledged.
  const redemptions = Array.from({ length: 17 }, (_, index) => {
    const at = daysAgo(188 - index * 11, '10:31')
    const pledged = pledgedOf(conversions, at)
    const redemption = redemptionOf(world, pledged, CANCELLED, at)
    if (index % 7 === 6) creditRedemption(world, redemption, pledged, at + DAY)
    return redemption
  }).reverse()
  return { conversions, redemptions }
})

const pledged = (world: World) => pledgedOf(conversionBook(world).conversions)
/**
 * There is at most one, because `redeemable` refuses a new redemption while another is pending.
 */
const pending = (world: World) => conversionBook(world).redemptions.find((one) => one.redemptionStatus === REDEEMING)

/**
 * Checks for a pending redemption first, because its conversions still count as pledged and would
 * otherwise be redeemed twice.
 */
function redeemable(world: World) {
  if (pending(world)) refuse(150011, 'Your pledge is being redeemed already')
  return pledged(world).length ? pledged(world) : refuse(150010, 'You have no pledge to redeem')
}

/**
 * `pledgeStatus` is 2 while a redemption is pending, otherwise 1 with a pledge and 0 without,
 * since `Math.sign` turns any positive count into 1.
 */
function statistic(world: World): DividendStatistic {
  const { conversions } = conversionBook(world)
  return {
    exchangeCount: conversions.length,
    totalAcquireBrix: sumText(conversions.map(({ dividend }) => dividend?.amount ?? 0)),
    totalTransVemm: sumText(conversions.map(({ amount }) => amount)),
    totalPledgeBrix: sumText(pledged(world).map(({ pledgeBrixAmount }) => pledgeBrixAmount)),
    pledgeStatus: pending(world) ? 2 : Math.sign(pledged(world).length),
  }
}

export default feature({
  endpoints: [
    endpoint('POST', '/gral/brix/dayTransVemm', (world) => ({
      brixBalance: balanceOf(world, 1).total,
      transVemmAmount: conversionBook(world).conversions.find(({ dividend }) => !dividend)?.amount ?? 0,
      activeTsAmount: world.user.isNew ? 0 : 300,
      userBrixActiveStatus: !world.user.isNew,
      exchangeOrderStatus: 0,
      exchangeCount: 0,
      hasPledgeDevoted: pledged(world).length > 0,
    })),
    endpoint('POST', '/gral/brix/brixExchangeStatistic', statistic),
    endpoint<PageQuery>('POST', '/gral/brix/vemmTransPage', (world, { body }) =>
      paged(conversionBook(world).conversions, body),
    ),
    endpoint<PageQuery>('POST', '/gral/brix/exchangeOrderPage', (world, { body }) =>
      paged(
        conversionBook(world).conversions.map(({ exchangeOrderId, createAt, dividend }) => ({
          id: exchangeOrderId,
          amount: dividend?.amount ?? '0',
          businessType: 20,
          createAt: dividend?.at ?? createAt,
        })),
        body,
      ),
    ),
    endpoint<unknown, DividendOrder>('GET', '/gral/brix/detail/:id', (world, { id }) => {
      const { dividend } =
        conversionBook(world).conversions.find((one) => one.exchangeOrderId === id) ??
        refuse(100404, 'There is no such order')
      return {
        exchangeOrderId: id,
        exchangeOrderStatus: dividend ? 2 : 1,
        brixAmount: dividend?.amount,
        exchangeTime: dividend?.at,
      }
    }),

    endpoint('POST', '/gral/brix/checkCanRedemption', (world) => {
      // This refusal is only a warning about the fee. `submitExchangeRedemption` doesn't check the
      // cooling-off period, so an early redemption can still be submitted.
      if (isCoolingOff(redeemable(world))) refuse(150012, 'An early redemption costs a higher fee')
    }),
    endpoint('POST', '/gral/brix/calculateRedemptionCommissionFee', (world) => quoteOf(world, redeemable(world))),
    endpoint('POST', '/gral/brix/submitExchangeRedemption', (world) => {
      // Added at the front, to keep the newest first. Nothing is booked until `daily`.
      conversionBook(world).redemptions.unshift(redemptionOf(world, redeemable(world), REDEEMING))
    }),
    endpoint('POST', '/gral/brix/cancelExchangeRedemption', (world) => {
      // Changing the status is enough, because a pending redemption has neither booked money nor
      // ended a pledge.
      const redemption = pending(world) ?? refuse(150013, 'The redemption has been completed and cannot be cancelled')
      redemption.redemptionStatus = CANCELLED
    }),
    endpoint<PageQuery>('POST', '/gral/brix/redemptionRecords', (world, { body }) =>
      paged(conversionBook(world).redemptions, body),
    ),
    endpoint(
      'GET',
      '/gral/brix/redemptionDetail/:id',
      (world, { id }) =>
        conversionBook(world).redemptions.find((one) => one.id === id) ?? refuse(100404, 'There is no such redemption'),
    ),
  ],

  daily(world) {
    for (const conversion of conversionBook(world).conversions) if (!conversion.dividend) payDividend(world, conversion)
    const redemption = pending(world)
    if (redemption) creditRedemption(world, redemption, pledged(world))
  },
})
