/*
 * Builds four paged income lists whose loaders turn different server records into the same
 * `Income` rows. Each list keeps its own selected coin, and its loader receives that coin together
 * with the page query. A new choice of coin starts the paging again. Gifts and viewer calls have
 * requests of their own, while leaderboard rewards and meeting tickets are picked from the general
 * bills by their `businessType`.
 */
import { ref, watch } from 'vue'
import {
  BRIX,
  followPayments,
  rowsOf,
  USDT,
  usePagedList,
  type Amount,
  type Id,
  type Moment,
  type PageQuery,
} from '#common'
import { t } from '#shell/i18n'
import { brixBillPage, usdtBillPage, type Bill } from '../../assets/bills/requests'
import { GIFT_ENVELOPE, giftCoinLabel } from '../coins'
import { creationUserGiftBills, giftMyConnectionCommission } from '../requests'

/** A row of any of the four lists. A tap opens `path`. */
export interface Income {
  id: Id
  path: string
  /** The icon: 0 = gift, 1 = leaderboard, 2 = meeting. */
  imgIcon: 0 | 1 | 2
  title: string
  num?: Amount
  coin: string
  time?: Moment
  timeFormat?: string
}

/** The `businessType` of bills for leaderboard rewards and meeting tickets. */
const LEADERBOARD_REWARDS = [69, 70, 71, 72]
const MEETING_TICKET = 57

export const coinName = (coinType: number) => (coinType === USDT ? 'USDT' : giftCoinLabel(coinType))

/**
 * The path carries only the coin type; the bill's id stays in `id`. For USDT, `createTime` comes
 * first and `createAt` is the fallback, for other coins it is the reverse.
 */
const fromBill = (bill: Bill, coinType: number, imgIcon: Income['imgIcon']): Income => ({
  id: bill.id,
  path: `/bill/detail/${coinType}`,
  imgIcon,
  title: bill.description || '-',
  num: bill.amount,
  coin: coinName(coinType),
  time: (coinType === USDT && bill.createTime) || bill.createAt || bill.createTime,
})

function useIncomeList(coins: number[], load: (page: PageQuery, coinType: number) => Promise<Income[]>) {
  const coinType = ref(BRIX)
  // The coin is read at each load, not once at setup, so pages requested after a switch are for
  // the new coin.
  const rows = usePagedList({ load: (page) => load(page, coinType.value) })
  // Without the restart, rows of the previous coin would stay in the list.
  watch(coinType, rows.restart)
  followPayments(rows)
  return { coins, coinType, rows }
}

export type IncomeList = ReturnType<typeof useIncomeList>

/** The lists of all kinds of income. Each is loaded when it is first shown. */
export const useIncomeLists = () => ({
  incomeList: useIncomeList([BRIX, GIFT_ENVELOPE], async (page, coinType) =>
    (await rowsOf(creationUserGiftBills({ ...page, coinType }))).map((bill) => ({
      id: bill.id,
      path: '/creationCenter/incomeDetail',
      imgIcon: 0,
      title: t('收到礼物'),
      num: bill.receivedAmount,
      coin: giftCoinLabel(bill.receivedCoinType),
      time: bill.createAt,
    })),
  ),
  connectionIncomeList: useIncomeList([BRIX, GIFT_ENVELOPE], async (page, coinType) =>
    (await rowsOf(giftMyConnectionCommission({ ...page, coinType }))).map((commission) => ({
      id: commission.id,
      path: '/creationCenter/connectionIncomeDetail',
      imgIcon: 0,
      title: t('观众连线获得'),
      num: commission.commissionAmount,
      coin: giftCoinLabel(commission.coinType),
      time: commission.createAt,
      timeFormat: 'YYYY/MM/DD HH:mm:ss',
    })),
  ),
  topIncomeList: useIncomeList([], async (page) => {
    // This list offers no coins to choose from, so the loader ignores the selected one and reads
    // Brix bills.
    const bills = await rowsOf(brixBillPage({ ...page, businessTypes: LEADERBOARD_REWARDS, operationType: 1 }))
    return bills.map((bill) => fromBill(bill, BRIX, 1))
  }),
  meetingIncomeList: useIncomeList([BRIX, USDT], async (page, coinType) => {
    // The same coin type picks the request here and is passed to `fromBill`, so that path, label
    // and time fit the bill's source.
    const billPage = coinType === USDT ? usdtBillPage : brixBillPage
    const bills = await rowsOf(billPage({ ...page, businessType: MEETING_TICKET, operationType: 1 }))
    return bills.map((bill) => fromBill(bill, coinType, 2))
  }),
})
