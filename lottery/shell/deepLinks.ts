import type { PageArgs } from '#common/host/records'
import { equals, findDeepLink, isOne, isSet, leadingTo, to, type DeepLink } from '#common/start/deepLinks'
import type { Board } from './mainStore'

/**
 * Opens a ranking board, or the page of the user's own ranking rewards if that board is closed. If the server is slow
 * to say which boards are open, the page at the current URL is shown first. If the user has opened another page before
 * the server answers, nothing more happens.
 */
const ranking = (board: Board, query?: Record<string, string>) =>
  leadingTo('/rank', async () => {
    const { useMainStore } = await import('./mainStore')
    const main = useMainStore()
    await main.getRunkShowRule()
    if (main.pageStack.length > 1) return
    const isOpen = main.rankShowRule.some(({ type, rankShow }) => type === board && rankShow)
    return isOpen ? to('/rank', query) : to('/rank/mine')
  })

const isBill = (args: PageArgs, kind: number) => isSet(args.lotteryBillId) && equals(args.goLotteryBill, kind)

export const links: DeepLink[] = [
  (args) => isSet(args.goGacha) && to('/gacha'),
  (args) => isSet(args.goLotteryDonate) && to('/my-donation'),
  (args) => isBill(args, 1) && to('/claim-detail', { id: args.lotteryBillId }),
  (args) => isBill(args, 2) && to('/gacha-record'),
  (args) => isBill(args, 3) && to('/donation-detail', { id: args.lotteryBillId }),
  (args) => isOne(args.goEnvelopeBill) && to('/envelope'),
  (args) => isOne(args.goRankSharePage) && ranking('week'),
  (args) => isOne(args.goRankMonthSharePage) && ranking('month', { rank: 'month' }),
  (args) => isSet(args.goLucky3ExchangeId) && to('/exchange-lucky-yaro/detail', { id: args.goLucky3ExchangeId }),
  (args) => isOne(args.goRankDaySharePage) && ranking('day', { rank: 'day' }),
  (args) => isOne(args.goWinningPage) && to('/my-lottery/winning'),
  (args) =>
    isSet(args.goJoinDetailId) &&
    isSet(args.joinType) &&
    to(`/lucky3/joinDetail/${encodeURIComponent(String(args.joinType))}`, { id: args.goJoinDetailId }),
  (args) => isOne(args.goLucky3Page) && to('/lucky3/home'),
  (args) =>
    isOne(args.goWinDetail) &&
    (isSet(args.betPeriod) && isSet(args.betPeriodRound)
      ? to('/lucky3/winDetail', { period: `${args.betPeriod}#${args.betPeriodRound}` })
      : to('/lucky3/mine/1', { tabType: 1 })),
  (args) =>
    isOne(args.goEnvelopeDetail) &&
    isSet(args.envelopeDetailId) &&
    to('/envelope/detail', { id: args.envelopeDetailId }),
]

export const findPage = (args: PageArgs) => findDeepLink(links, args)
