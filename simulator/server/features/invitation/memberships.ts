/*
 * Sells meeting memberships priced in dollars and paid in one of two coins. There is no stored
 * membership: `membershipOf` reads it from the newest order, so an order must carry the final
 * expiry date and go to the front of the list. `payInfoFor` decides between a first purchase, a
 * renewal, an upgrade and a smaller plan. Both the price preview and `createOrder` use it, so the
 * amounts shown and booked follow the same rules.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery } from '#common/server/records'
import type * as Api from '#invitation/membership/meetings/requests'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { DAY, daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'

const BILL = { businessType: 57, description: 'Meeting membership' }

const plans: Api.MemberPlan[] = [
  { id: 11, memberType: 1 },
  { id: 12, memberType: 2, recommend: true },
]

/** The meeting sizes on sale. `monthly` is the price of a month in USD. */
const scales = [
  { id: 101, memberType: 1, scale: 20, monthly: 9 },
  { id: 102, memberType: 1, scale: 50, monthly: 18 },
  { id: 103, memberType: 1, scale: 100, monthly: 36 },
  { id: 201, memberType: 2, scale: 100, monthly: 54 },
  { id: 202, memberType: 2, scale: 300, monthly: 120 },
  { id: 203, memberType: 2, scale: 500, monthly: 180 },
]
type Scale = (typeof scales)[number]

/**
 * `discount` is the factor to pay, so 0.85 takes 15% off. `payInfoFor` counts a month as 30 days,
 * and the yearly card therefore lasts 360.
 */
const cards = [
  { type: 1, months: 1, discount: 1 },
  { type: 2, months: 12, discount: 0.85 },
]

type Order = Required<Api.MemberOrder> & { expireAt: number }

/** Newest first. The newest order decides which membership the user has. */
const orders = slice('memberships', (world): Order[] => {
  if (world.user.isNew) return []
  const seeded = Array.from({ length: 17 }, (_, index): Order => {
    const isUpgrade = index === 1
    // Index 0 began 27 days ago and index 2 began 57 days ago. The upgrade at index 1, 42 days
    // ago, falls in the middle of the latter and lasts its remaining 15 days, so the orders join
    // without a gap. Its price of 13.5 follows the rule in `payInfoFor`: (36 − 9) × 15 / 30.
    const days = isUpgrade ? 42 : 27 + Math.max(index - 1, 0) * 30
    return {
      id: String(60117 - index),
      memberType: 1,
      businessType: isUpgrade ? 2 : 1,
      businessDay: isUpgrade ? 15 : 30,
      coinType: 2,
      payAmount: [36, 13.5][index] ?? 9,
      scale: index < 2 ? 100 : 20,
      createAt: daysAgo(days, '20:03'),
      expireAt: daysAgo(days - (isUpgrade ? 15 : 30), '20:03'),
    }
  })
  // The newest order already has a bill, in `opening.ts`, so only the earlier orders are booked here.
  const earlier = seeded.slice(1)
  // One credit before the oldest order covers the bills below: 13.5 + 15 × 9 = 148.5.
  const cost = BigNumber.sum(...earlier.map(({ payAmount }) => payAmount)).toFixed()
  book(world, { coinType: 2, amount: cost, businessType: 0, createAt: daysAgo(480) })
  for (const { id, payAmount, createAt } of earlier) {
    book(world, { ...BILL, coinType: 2, amount: -payAmount, associationId: id, createAt: Number(createAt) })
  }
  return seeded
})

function membershipOf(world: World) {
  const [last] = orders(world)
  // Without orders `last` is undefined and no size matches, so `last.expireAt` is read only when
  // an order exists.
  const held = scales.find(({ memberType, scale }) => memberType === last?.memberType && scale === last.scale)
  return held && last.expireAt > Date.now() ? { ...held, endTime: last.expireAt } : undefined
}

const planIdOf = (type: number) => plans.find(({ memberType }) => memberType === type)?.id ?? 0

/**
 * Both values must fit: size 103 asked for with member type 2 is refused.
 */
const scaleOf = (memberType: number, id: unknown): Scale =>
  scales.find((scale) => scale.memberType === memberType && scale.id === Number(id)) ??
  refuse(100404, 'This meeting size is not on sale')

function inCoin(world: World, dollars: BigNumber, coinType: number) {
  if (coinType !== 1 && coinType !== 2) refuse(100101, 'Memberships are paid in BRIX or USDT')
  // Rounding up keeps the coins from falling short of the dollar price: at a price of 0.7, 9
  // dollars cost 12.86 and not 12.85.
  return dollars.div(priceOf(world, coinType)).decimalPlaces(2, BigNumber.ROUND_UP).toFixed()
}

function packagesOf(world: World, { memberType, scaleId, coinType }: Api.PackageQuery): Api.MemberPackage[] {
  const { id, monthly } = scaleOf(memberType, scaleId)
  return cards.map(({ type, months, discount }) => {
    // For size 102 on the yearly card this is 18 × 12 = 216 dollars, and 216 × 0.85 = 183.6 are to
    // be paid.
    const full = new BigNumber(monthly).times(months)
    return {
      id: `${id}${coinType}${type}`,
      memberId: planIdOf(memberType),
      memberScaleId: id,
      memberPackageType: type,
      coinType,
      payAmount: inCoin(world, full.times(discount), coinType),
      orinPrice: inCoin(world, full, coinType),
      payDiscount: discount,
      price: monthly,
    }
  })
}

function payInfoFor(
  world: World,
  { memberType, memberScaleId, memberPackageType, payCoinType }: Api.MemberOrderRequest,
) {
  const wanted = scaleOf(memberType, memberScaleId)
  const card = cards.find(({ type }) => type === memberPackageType) ?? refuse(100404, 'This card is not on sale')
  const held = membershipOf(world)
  const payInfo = (payBizType: number, dollars: BigNumber, days: number, expireAt: number) => ({
    memberType,
    memberScaleId,
    memberPackageType,
    payCoinType,
    scale: wanted.scale,
    payBizType,
    payAmount: inCoin(world, dollars, payCoinType),
    days,
    expireAt,
  })

  // The same size again is a renewal: the new days are added to the current end, so with 3 days
  // left a monthly card ends in 33 days. Without a membership the days start now.
  if (!held || held.id === wanted.id) {
    const days = card.months * 30
    const price = new BigNumber(wanted.monthly).times(card.months).times(card.discount)
    return payInfo(held ? 2 : 1, price, days, (held?.endTime ?? Date.now()) + days * DAY)
  }
  // A lower type or a smaller size is answered as type 0 at no price, which `createOrder` turns
  // into a refusal. This must come before the upgrade, whose price difference could otherwise be
  // negative.
  if (memberType < held.memberType || wanted.scale < held.scale) return payInfo(0, new BigNumber(0), 0, held.endTime)
  // A started day counts as a whole one. Going from 36 to 54 a month with 10 days left costs 18 ×
  // 10 / 30 = 6 dollars; the end date stays, and the chosen card does not affect the price.
  const daysLeft = Math.ceil((held.endTime - Date.now()) / DAY)
  return payInfo(3, new BigNumber(wanted.monthly - held.monthly).times(daysLeft).div(30), daysLeft, held.endTime)
}

function createOrder(world: World, request: Api.MemberOrderRequest) {
  const { payBizType, payAmount, payCoinType: coinType, memberType, scale, days, expireAt } = payInfoFor(world, request)
  // Stops before the booking, so a smaller plan leaves neither a bill nor an order.
  if (payBizType === 0) refuse(100401, 'A smaller plan can be bought once the current one has ended')
  const id = `7${nextId(world, 'membership')}`
  // The bill comes before the order, so a booking that fails leaves the membership as it was. The
  // order takes its time from the bill.
  const { createAt } = book(world, { ...BILL, coinType, amount: `-${payAmount}`, associationId: id })
  // Numbered differently from `payBizType`: upgrades become 2, first purchases and renewals 1.
  const businessType = payBizType === 3 ? 2 : 1
  orders(world).unshift({
    id,
    memberType,
    businessType,
    businessDay: days,
    coinType,
    payAmount,
    scale,
    createAt,
    expireAt,
  })
  return { orderId: id }
}

export default feature({
  endpoints: [
    endpoint('GET', '/conference/member/list', () => plans),
    endpoint<unknown, Api.MemberStatus>('GET', '/conference/member/user/info', (world) => {
      const held = membershipOf(world)
      if (!held) return { openStatus: 0 }
      const { memberType, scale, endTime } = held
      return { openStatus: 1, memberId: planIdOf(memberType), memberType, scale, endTime }
    }),
    endpoint<{ memberType: number }, Api.MemberScale[]>('POST', '/conference/member/scale/list', (_world, { body }) =>
      scales.filter(({ memberType }) => memberType === body.memberType).map(({ id, scale }) => ({ id, scale })),
    ),
    endpoint<Api.PackageQuery>('POST', '/conference/member/scale/package/list', (world, { body }) =>
      packagesOf(world, body),
    ),
    endpoint<Api.MemberOrderRequest, Api.MemberPayInfo>(
      'POST',
      '/conference/member/order/pay/info',
      (world, { body }) => payInfoFor(world, body),
    ),
    endpoint<Api.MemberOrderRequest>('POST', '/conference/member/order/create', (world, { body }) =>
      createOrder(world, body),
    ),
    endpoint<PageQuery>('POST', '/conference/member/order/page', (world, { body }) => paged(orders(world), body)),
    endpoint(
      'POST',
      '/conference/member/order/detail/:id',
      (world, { id }) => orders(world).find((order) => order.id === id) ?? refuse(100404, 'There is no such order'),
    ),
  ],
})
