/*
 * Checks where `linkOf` leads for a bill, and which bills get no link. Host calls and navigation
 * both end in the one spy `opened`, so a row of the table only names a target and a payload,
 * whichever way the link takes. A link does nothing until `open` is called, which is why the first
 * test opens it before comparing.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { linkOf } from './billLink'
import type { BillDetails } from './requests'

const opened = vi.fn()
// Vitest moves `vi.mock` above the other statements. The arrow function reads `opened` only when
// it is called; naming the spy directly would touch it before it is initialized.
vi.mock('#shell/host', () => ({ host: { tell: (...call: unknown[]) => opened(...call) } }))
vi.mock('#shell/navigation', () => ({ navTo: (...call: unknown[]) => opened(...call) }))
vi.mock('#shell/i18n', () => ({ t: String }))

// `void` matters: Vitest runs a function returned from `beforeEach` as cleanup, and `mockClear`
// returns the spy itself.
beforeEach(() => void opened.mockClear())

const brix = { coin: 'BRIX', associationId: 'a', businessId: 'b' }
const usdt = { ...brix, coin: 'USDT' }

it.each<[Partial<BillDetails>, string, string, unknown]>([
  [{ ...usdt, businessType: 10 }, 'bill.detail', 'billToRedPacketDetail', { associationId: 'a' }],
  [
    { ...brix, businessType: 9, associationId: undefined },
    'bill.detail',
    'billToRedPacketDetail',
    { associationId: 'b' },
  ],
  [{ ...usdt, businessType: 36 }, 'bill.gameDetail', 'billToLuckyBoxDetail', { associationId: 'a' }],
  [{ ...brix, businessType: 27 }, 'bill.detail', 'billToZurnSwapDetail', { associationId: 'a' }],
  [{ ...usdt, businessType: 1 }, 'bill.detail', '/withdraw/detail/2', { id: 'b' }],
  [{ ...brix, businessType: 42 }, 'exchange.Participation Details', '/pledge/detail', { id: 'a' }],
  [{ ...usdt, businessType: 52 }, 'bill.detail', 'goToLotteryBill', { type: 1, id: 'b' }],
  [{ ...brix, businessType: 52 }, 'bill.detail', 'goToLotteryBill', { type: 1, id: 'a' }],
  [{ businessType: 50 }, 'bill.detail', 'goToLotteryBill', { type: 3, id: '' }],
  [{ ...usdt, businessType: 61 }, '冻结原因', 'goFrozenAssetsDetail', { coinType: 2, id: 'a' }],
  [{ ...usdt, businessType: 66 }, '订单详情', '/creationCenter/giftRecordDetail', { type: 1, giftOrderDetailId: 'a' }],
])('links the bill %j with the label "%s" to %s', (details, label, target, payload) => {
  const isUsdt = details.coin === 'USDT'
  const link = linkOf({ id: 1, ...details }, isUsdt ? 2 : 1, isUsdt ? 'USDT' : 'BRIX')
  link?.open()
  expect([link?.label, opened.mock.calls]).toEqual([label, [[target, payload]]])
})

// USDT 13 becomes 9013, which is in no group; 40 needs coin type 1; Brix 11 is in a group but has
// no id here.
it.each<[Partial<BillDetails>, number]>([
  [{ ...usdt, businessType: 13 }, 2],
  [{ ...usdt, businessType: 40 }, 2],
  [{ ...brix, businessType: 51 }, 1],
  [{ businessType: 11 }, 1],
  [{}, 1],
])('gives the bill %j no link', (details, coinType) => {
  expect(linkOf({ id: 1, ...details }, coinType, coinType === 1 ? 'BRIX' : 'USDT')).toBeUndefined()
})
