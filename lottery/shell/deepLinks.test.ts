/*
 * Feeds host arguments to `findPage` with the real list of links. Ranking links ask the store
 * which boards are open, so the tests replace that one store method and need no server.
 */
import { beforeEach, expect, it } from 'vitest'
import { createPinia, setActivePinia } from 'pinia'
import type { PageArgs } from '#common/host/records'
import { findPage } from './deepLinks'
import { useMainStore } from './mainStore'

// The cases close a board in the store, so each needs a fresh one.
beforeEach(() => setActivePinia(createPinia()))

/**
 * A row without a path expects no page. The first link that matches wins, so `goGacha` beats
 * `goLotteryDonate`. An incomplete link is passed over: `goJoinDetailId` without `joinType` leaves
 * the choice to `goLucky3Page`.
 */
const cases: [args: PageArgs, path?: string, query?: Record<string, string>][] = [
  [{}],
  [{ goGacha: 1, goLotteryDonate: 1 }, '/gacha'],
  [{ goLotteryDonate: true }, '/my-donation'],
  [{ lotteryBillId: 7, goLotteryBill: 1 }, '/claim-detail', { id: '7' }],
  [{ lotteryBillId: 7, goLotteryBill: '2' }, '/gacha-record'],
  [{ lotteryBillId: 7, goLotteryBill: 3 }, '/donation-detail', { id: '7' }],
  [{ lotteryBillId: 7, goLotteryBill: 4, goEnvelopeBill: 1 }, '/envelope'],
  [{ goRankSharePage: 1 }, '/rank'],
  [{ goRankMonthSharePage: 1 }, '/rank/mine'],
  [{ goRankDaySharePage: '1' }, '/rank', { rank: 'day' }],
  [{ goLucky3ExchangeId: 12 }, '/exchange-lucky-yaro/detail', { id: '12' }],
  [{ goWinningPage: 1 }, '/my-lottery/winning'],
  [{ goJoinDetailId: 5, goLucky3Page: 1 }, '/lucky3/home'],
  [{ goJoinDetailId: 5, joinType: 2 }, '/lucky3/joinDetail/2', { id: '5' }],
  [{ goWinDetail: 1, betPeriod: 2034, betPeriodRound: 18 }, '/lucky3/winDetail', { period: '2034#18' }],
  [{ goWinDetail: 1, betPeriod: 2034 }, '/lucky3/mine/1', { tabType: '1' }],
  [{ goEnvelopeDetail: 1, envelopeDetailId: 3 }, '/envelope/detail', { id: '3' }],
  [{ goEnvelopeDetail: 1 }],
]

it.each(cases)('%j opens %s', async (args, path, query = {}) => {
  const main = useMainStore()
  // Only the month board is closed, so its link leads to `/rank/mine`, while the week and day
  // links open `/rank`.
  main.getRunkShowRule = async () => {
    main.rankShowRule.find(({ type }) => type === 'month')!.rankShow = false
  }
  expect(await findPage(args)).toEqual(path && { path, query })
})

it('opens no board if the user has moved on before the server says which are open', async () => {
  const main = useMainStore()
  // The page stack grows while the link waits for the rule. `ranking` checks the stack after that
  // wait and then returns nothing.
  main.getRunkShowRule = async () => main.addpageStack()
  expect(await findPage({ goRankSharePage: 1 })).toBeUndefined()
})
