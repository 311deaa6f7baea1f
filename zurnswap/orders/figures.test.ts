/*
 * Checks the pure functions behind the figures, times and chart of the order pages. The time
 * functions get the current moment as an argument, so the results don't depend on the clock.
 */
import { expect, it } from 'vitest'
import { setLanguage } from '#shell/i18n'
import { floorDecimals, fullFigure, rateText, sidesOf, volumeText, withFee } from './figures'
import { daysOf, seriesOf } from './info/days'
import { expiryMoment, expiryText, presets } from './publishing/expiry'
import type { ListingOrder } from './records'
import { timeLeftText } from './words'

it('rounds amounts and rates toward zero', () => {
  // The negative value tells rounding toward zero from rounding down, which would give -1.234568.
  expect([1.23456789, '2.5000', 0.0000009, -1.23456789].map((value) => floorDecimals(value))).toEqual([
    '1.234567',
    '2.5',
    '0',
    '-1.234567',
  ])
  expect([fullFigure('1234.5000009'), rateText(0.00999)]).toEqual(['1,234.5', '0.99%'])
})

it('shows "--" for figures that the server leaves out', () => {
  expect([fullFigure(null), rateText(undefined), fullFigure(withFee(5, null)), volumeText()]).toEqual(
    Array(4).fill('--'),
  )
  // 1 ÷ 3 is cut to two decimals. A price of 0 returns before the division.
  expect([3, 0].map((price) => volumeText({ price, tradeAmountForYesterday: 1 }))).toEqual(['0.33', '0.00'])
})

// In the second row the publisher offers 12.3 USDT at 1000 ÷ 12.3 BRIX each, so the product is the
// Brix and the price has to be inverted.
it.each([
  [2, 'BRIX', 'USDT', '3000', 37 / 3000, '3,000 BRIX', '37 USDT', '0.0123 USDT/BRIX'],
  [1, 'USDT', 'BRIX', '12.3', 1000 / 12.3, '1,000 BRIX', '12.3 USDT', '0.0123 USDT/BRIX'],
])(
  'shows Brix, USDT and the price per Brix for an order of type %i',
  (orderType, tradeCoin, payCoin, amount, unitPrice, brix, usdt, price) => {
    expect(sidesOf({ orderType, tradeCoin, payCoin, amount, unitPrice } as ListingOrder)).toMatchObject({
      brix,
      usdt,
      price,
    })
  },
)

it('formats the time left and the expiry', async () => {
  await setLanguage('en')
  const [now, day] = [Date.UTC(2026, 0), 86_400_000]
  // 11,100,000 ms is 3 h 5 min. The minutes are dropped once there are days.
  const left = [2 * day + 11_100_000, 3_600_000, 90_000, 59_900, 500, 365 * day, 365 * day + 1]
  expect(left.map((span) => timeLeftText(now + span, now))).toEqual([
    '02 d 03 h',
    '01 h 00 min',
    '01 min',
    '59 s',
    '---',
    '365 d 00 h',
    'Over a year',
  ])
  expect(presets.slice(2, 5).map(expiryText)).toEqual(['1 hour', '1 day', '3 days'])
})

it('ends an expiry of one month from 31 January on 28 February', () => {
  // The seconds stay, and the 400 ms are cut.
  expect(expiryMoment({ type: 'month', time: 1 }, +new Date(2026, 0, 31, 9, 5, 7, 400))).toBe(
    +new Date(2026, 1, 28, 9, 5, 7),
  )
})

it('draws only days with trades, and marks the first highest and the first lowest price', () => {
  // The 0 and the row without a date drop out, which leaves 2, 10, 10 and 2.
  const rows = [2, 0, '10', 10, 2].map((tradeAvgPrice) => ({ tradeDate: '2026-01-05', tradeAvgPrice }))
  expect(seriesOf(daysOf([...rows, { tradeAvgPrice: 99 }]))).toEqual([
    [2, 10, 10, 2],
    [null, 10, null, null],
    [2, null, null, null],
  ])
})
