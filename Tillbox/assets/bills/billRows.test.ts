/*
 * Mounts the two kinds of bill rows and compares what they display, then checks the amount formats
 * directly. `read` reduces a row to title, date, amount and tone, and `token` mounts a row with
 * defaults that a test can override. The expectations contain translated titles, so the texts have
 * to be ready before the first row is mounted.
 */
import { mount } from '@vue/test-utils'
import { beforeAll, expect, it } from 'vitest'
import { ready } from '#shell/i18n'
import BrixBillItem from './BrixBillItem.vue'
import { formatAsset2, formatAsset6, formatAssetDp } from './formatAsset'
import type { Bill } from './requests'
import TokenBillItem from './TokenBillItem.vue'

beforeAll(ready)

const createAt = '2026-03-01 08:00:00'

/** Returns the title, date, amount and tone that a row shows. */
function read(row: ReturnType<typeof mount>) {
  // Relies on the order in the row's markup: the first `b` is the title, the second the amount.
  const [title, amount] = row.findAll('b')
  const tone = amount.classes().find((name) => ['good', 'bad', 'quiet'].includes(name))
  // Cuts month and day out of the time, so "2026/03/01 …" gives "03/01" and an empty time gives
  // "".
  return [title.text(), row.get('.time').text().slice(5, 10), amount.text(), tone]
}

const token = (tokenSymbol: string, bill: Partial<Bill>) =>
  read(mount(TokenBillItem, { props: { tokenSymbol, data: { id: 1, amount: '5', createAt, ...bill } } }))

// The same number can mean different things: 1 is a withdrawal for USDT but a pledge for Brix.
// USDT 13 has no title, so the row falls back to the symbol. In the last row the ninth decimal is
// cut off, not rounded up.
it.each<[string, Partial<Bill>, string, string, string]>([
  ['USDT', { businessType: 1, operateType: 0 }, 'USDT Withdraw', '- 5', 'bad'],
  ['BRIX', { businessType: 1, operationType: 0 }, 'BRIX Pledge', '- 5', 'bad'],
  ['USDT', { businessType: 9, operateType: 1 }, 'USDT Red envelope collection', '+ 5', 'good'],
  ['USDT', { businessType: 11, operateType: 0 }, 'USDT Red envelope sending', '- 5', 'bad'],
  ['USDT', { businessType: 13, operateType: 1 }, 'USDT', '+ 5', 'good'],
  ['BNB', { businessType: 23, operateType: 1, description: 'Order settled' }, 'Order settled', '+ 5', 'good'],
  ['USDT', { businessType: 61, operateType: 0 }, 'USDT', '5', 'quiet'],
  ['BRIX', { businessType: 40, operationType: 0, amount: '1234.123456789' }, 'BRIX', '- 1,234.12345678', 'quiet'],
])('shows a %s bill %j as "%s"', (symbol, bill, title, amount, tone) => {
  expect(token(symbol, bill)).toEqual([title, '03/01', amount, tone])
})

it('uses `createTime` only for USDT bills', () => {
  const createTime = '2026-04-02 09:30:00'
  expect(token('USDT', { createTime })[1]).toBe('04/02')
  expect(token('BNB', { createTime })[1]).toBe('03/01')
  // The explicit `undefined` overrides the default `createAt`, leaving the row without any time.
  expect(token('USDT', { createAt: undefined })[1]).toBe('')
})

it('shows the amount of a Brix bill with the digits that the server sent', () => {
  const brix = (bill: Partial<Bill>) => read(mount(BrixBillItem, { props: { data: { id: 1, createAt, ...bill } } }))
  expect(brix({ businessType: 2, operationType: 1, amount: '1200.50' })).toEqual([
    'Brix Redemption',
    '03/01',
    '+ 1200.50',
    'good',
  ])
  // JavaScript turns this number into the text "1.2e-7", so the row has to write the digits out.
  expect(brix({ operationType: 1, amount: 1.2e-7 })[2]).toBe('+ 0.00000012')
  expect(brix({ businessType: 2, description: 'Back', amount: 7 })).toEqual(['Back', '03/01', '- 7', 'good'])
})

it('rounds amounts of coins down', () => {
  // `map` also passes the index as a second argument. That is harmless here because `formatAsset2`
  // takes one parameter, but `formatAssetDp` would read it as the number of places.
  expect([1.999, 0.5, 1250, undefined].map(formatAsset2)).toEqual(['1.99', '0.50', '1,250.00', '--'])
  // 1e-9 is smaller than the eighth decimal, so rounding down leaves "0".
  expect([formatAsset6('2.5000001'), formatAssetDp('0.00000012'), formatAssetDp(1e-9)]).toEqual([
    '2.5',
    '0.00000012',
    '0',
  ])
})
