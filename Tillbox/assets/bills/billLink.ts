/*
 * Decides which page or host screen a bill leads to. `linkOf` first looks for a group in
 * `screens`, then handles USDT withdrawals, then goes through the remaining business types; the
 * first match wins. It only builds the link: the host call or navigation happens when the caller
 * runs `open`.
 */
import { host } from '#shell/host'
import type { Key } from '#shell/i18n'
import { navTo } from '#shell/navigation'
import { convert } from './businessNames'
import type { BillDetails } from './requests'

/** A link from a bill to the order or record that caused it. */
export interface BillLink {
  label: Key
  open: () => void
}

type Screen = 'billToRedPacketDetail' | 'billToLuckyBoxDetail' | 'billToZurnSwapDetail'

/** The host's screens for the records behind Brix bills, by business type. */
const screens: { codes: number[]; label: Key; screen: Screen }[] = [
  { codes: [9, 11, 12, 13, 14, 15, 16, 17, 18, 19], label: 'bill.detail', screen: 'billToRedPacketDetail' },
  { codes: [36, 37, 38, 39, 43, 44], label: 'bill.gameDetail', screen: 'billToLuckyBoxDetail' },
  { codes: [22, 23, 24, 25, 26, 27], label: 'bill.detail', screen: 'billToZurnSwapDetail' },
]

/** Returns the bill's link, or undefined if there is no page for what caused it. */
export function linkOf(bill: BillDetails, coinType: number, symbol: string): BillLink | undefined {
  const { coin } = bill
  const code = bill.businessType ?? -1
  const associationId = bill.associationId ?? ''
  const businessId = bill.businessId ?? ''
  // `||` rather than `??`, so that an empty `associationId` also gives way to `businessId`.
  const id = associationId || businessId

  // The groups list Brix codes, so other coins are converted first: USDT 10 is looked up as 13.
  // Everything below compares the unconverted `code`. A missing type becomes -1, which no group
  // contains.
  const group = screens.find(({ codes }) => codes.includes(convert(symbol, code) ?? -1))
  // A bill in a group ends here even without an id, so it can't reach the cases below.
  if (group) return id ? { label: group.label, open: () => host.tell(group.screen, { associationId: id }) } : undefined

  if (coin === 'USDT' && code === 1) {
    return { label: 'bill.detail', open: () => navTo('/withdraw/detail/2', { id: businessId }) }
  }
  switch (code) {
    case 40:
    case 42:
      return coinType === 1
        ? { label: 'exchange.Participation Details', open: () => navTo('/pledge/detail', { id }) }
        : undefined
    case 50:
    case 52: {
      // USDT bills prefer the order's id and fall back to the record's. With record "a" and order
      // "b", USDT opens "b" and Brix opens "a".
      const own = (coin === 'USDT' && businessId) || associationId
      return { label: 'bill.detail', open: () => host.tell('goToLotteryBill', { type: code === 50 ? 3 : 1, id: own }) }
    }
    case 61:
      return { label: '冻结原因', open: () => host.tell('goFrozenAssetsDetail', { coinType, id: associationId }) }
    case 66:
    case 68:
      return {
        label: '订单详情',
        open: () =>
          navTo('/creationCenter/giftRecordDetail', {
            type: code === 66 ? 1 : 0,
            giftOrderDetailId: associationId,
          }),
      }
  }
}
