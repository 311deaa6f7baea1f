/*
 * Pins the amounts that users see and pay when they open a City, buy slots or upgrade a group.
 * Fixed quotes and packages go straight into the functions under test, without a server or mocks.
 * Prices are mostly strings, as exact decimals, and expectations compare the final text, so a
 * change in rounding shows up at once.
 */
import { expect, it } from 'vitest'
import { BRIX, USDT } from '#common'
import { costOf, openingPayment } from './application/opening'
import { tenthsOf } from './money'
import { balanceText, slotPurchase, totalText } from './slots/purchase'
import { amountDue, chosenOf, higherOnly, isFree, isLevelOpen, packagesIn } from './upgrade/packages'
import type { UpgradeMealVo } from './upgrade/requests'

/**
 * Shared by the two opening tests. A case that needs other values spreads it into a new object.
 */
const quote = { usdtPrice: '100', brixPrice: '7200', discount: 0.85, exchangeRate: '0.0125' }

it('sends the Brix price for both coins when a City is opened, but the discount only for Brix', () => {
  const terms = { cityId: 7, amount: '7200', payType: 1, exchangeRate: '0.0125' }
  expect(openingPayment(7, BRIX, quote)).toEqual({ ...terms, coinType: 1, discount: 0.85 })
  expect(openingPayment(7, USDT, quote)).toEqual({ ...terms, coinType: 2, discount: 1 })
  // Without `usdtPrice` there is no payment in USDT, although the amount that would be sent, the
  // Brix price, is known.
  expect(openingPayment(7, USDT, { brixPrice: '7200' })).toBeUndefined()
  expect(openingPayment(7, BRIX, {})).toBeUndefined()
  // Plain floating-point multiplication gives 5.699999999999999 here, so the case guards the use
  // of decimals.
  expect(tenthsOf(0.57)).toBe('5.7')
})

it('charges nothing for a free opening, whatever price is quoted', () => {
  expect([costOf(USDT, quote), costOf(USDT, { ...quote, freeOpen: true })]).toEqual(['100', 0])
})

it('rounds totals and balances down, and sells no slots without a price or a count', () => {
  // 3 × 0.123456789 is 0.370370367. Cut after four places it is 0.3703, while rounding to the
  // nearest would give 0.3704.
  expect([totalText('0.123456789', 3), totalText('1.25', 2), totalText(undefined, 1)]).toEqual(['0.3703', '2.5', '--'])
  const balances = { usdtBalance: '2.509', brixBalance: '2.5' }
  expect([balanceText(balances, USDT), balanceText(balances, BRIX)]).toEqual(['2.50', '2.5000'])
  // An answer without a balance counts as 0, but a missing answer shows dashes.
  expect([balanceText({}, USDT), balanceText(undefined, USDT)]).toEqual(['0.00', '--'])
  const info = { superBrixUnit: '1440', discount: '0.9', exchangeRate: '0.0125' }
  const choice = { cityId: '7', type: 'super', coinType: BRIX, count: 2 } as const
  expect(slotPurchase(info, choice)).toMatchObject({ price: '1440', upgradeCount: 2, orderType: 3, discount: '0.9' })
  expect(slotPurchase(info, { ...choice, count: 0 })).toBeUndefined()
  // `info` has no `superUsdtUnit`, so the price in USDT is unknown.
  expect(slotPurchase(info, { ...choice, coinType: USDT })).toBeUndefined()
})

/**
 * By default a level 3 package that can be bought, at 100 × 0.85 = 85. Its `coinType` 0 belongs to
 * Brix: packages count their coins differently from payments, where Brix is 1.
 */
const meal = (more: Partial<UpgradeMealVo>): UpgradeMealVo => ({
  id: 1,
  groupLevel: 3,
  coinType: 0,
  price: 100,
  discountRate: 0.85,
  buyStatus: 1,
  ...more,
})

// `remainingPrice` is taken off the discounted price: 85 - 30 = 55. With 90 the result stops at 0
// instead of -5, yet the package isn't free. A discount rate of 0 makes it free, whereas a missing
// rate means the full price.
it.each([
  [{}, '85', false],
  [{ remainingPrice: 30 }, '55', false],
  [{ remainingPrice: 90 }, '0', false],
  [{ discountRate: 0 }, '0', true],
  [{ price: 0 }, '0', true],
  [{ discountRate: undefined }, '100', false],
])('a package with %j costs %s', (more, due, free) => {
  expect([amountDue(meal(more)).toFixed(), isFree(meal(more))]).toEqual([due, free])
})

it('keeps the selected term for the other coin, and selects nothing if that lacks it', () => {
  const [day, month, permanent] = [0, 2, 100].map((mealType) => meal({ id: `B${mealType}`, mealType }))
  const inUsdt = [permanent, month].map((one) => ({ ...one, id: `U${one.mealType}` }))
  const termOf = ({ mealType }: UpgradeMealVo) => String(mealType)
  expect(chosenOf(inUsdt, month, termOf)?.id).toBe('U2')
  expect(chosenOf(inUsdt, day, termOf)).toBeUndefined()
  // Both packages have the same term, so the id has to decide before the term does.
  expect(chosenOf([day, { ...day, id: 'B0, for friends' }], { ...day, id: 'B0, for friends' }, termOf)?.id).toBe(
    'B0, for friends',
  )
})

it('selects only packages that can be bought', () => {
  const meals = [
    meal({ id: 1, coinType: '1' }),
    meal({ id: 2, buyStatus: 0 }),
    meal({ id: 3 }),
    meal({ id: 4, groupLevel: 4 }),
  ]
  // `Number(null)` is 0, which would pass for Brix. The cast is needed because the type rules null
  // out.
  expect(packagesIn(BRIX, [meal({ coinType: null as never })])).toEqual([])
  const inBrix = packagesIn(BRIX, meals)
  const first = (offered: UpgradeMealVo[]) => chosenOf(offered, undefined, String)?.id
  expect(first(inBrix)).toBe(3)
  expect(first(higherOnly(inBrix, { groupLevel: 3 }))).toBe(4)
  expect(first(higherOnly(packagesIn(USDT, meals), { groupLevel: 3 }))).toBeUndefined()
  // Below the current level nothing is open. The current level itself stays open with term 2, but
  // not with term 100.
  expect([2, 3, 4].map((level) => isLevelOpen(level, { groupLevel: 3, mealType: 2 }))).toEqual([false, true, true])
  expect(isLevelOpen(3, { groupLevel: 3, mealType: 100 })).toBe(false)
})
