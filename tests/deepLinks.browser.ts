/*
 * Opens page sets with given page arguments and checks which route they lead to. A table pairs
 * arguments with the expected path and query, and one test per platform and page set walks through
 * the rows of that set. Separate tests cover what the table can't express: when code is loaded,
 * arguments that open nothing, a notice, hidden rankings and a code that stays in the address. The
 * arguments have to be set in `phone.answers` before `phone.open`, since the app asks for them
 * while it starts.
 */
import { after, expect, platforms, soon, test, type PageSet } from './phone'

/**
 * Query values are texts even where the argument is a number: `goSwapDetail: 5` is expected as
 * `id: '5'`. A row without a third entry passes `undefined` to `expectRoute`.
 */
type Row = [pageArgs: Record<string, unknown>, path: string, query?: Record<string, string>]

/**
 * The columns: page arguments, the path that they open, and its query. If page arguments match several deep links, the
 * upper one wins. Each link is opened with the arguments of the next one added, so that the test also fails if that order
 * is wrong.
 */
const deepLinks: Record<PageSet, Row[]> = {
  Tillbox: [
    [{ brixBill: 1 }, '/asset/detail', { coinType: '1' }],
    [{ brixBill: 2, usdtBill: '1' }, '/asset/detail', { coinType: '2' }],
    [{ goAssetPage: true }, '/'],
    [{ goRemitPageId: 'R-17&4' }, '/remittance/detail', { id: 'R-17&4' }],
    [{ goAppealPageId: 31 }, '/appeal/detail', { id: '31' }],
    [{ goRecharge: 1 }, '/Recharge/1'],
    [{ goCreationCenter: 1 }, '/creationCenter'],
    [{ goCreationCenterTop: 1 }, '/creationCenter/top'],
    [{ goUSDTRecharge: 1 }, '/Recharge/2'],
    [{ goToWithdrawQuota: 'yes' }, '/withdraw/quota'],
    [{ exchangeETH: 1 }, '/exchange'],
    [{ goToMCNContractDetail: 1, MCNContractId: 66 }, '/mcn/contractDetail', { id: '66' }],
    [{ goToMCNContractDetail: 1, goRecord: 1, isActivate: 1 }, '/record'],
    [{ goRechargeByCoinType: '2' }, '/Recharge/2'],
    [{ goWithdrawByCoinType: 7 }, '/withdraw/7'],
    [{ goBIllDetailCoinType: 3, goBillDetailId: 5, billingDetails: 88 }, '/bill/detail/3', { id: '5' }],
    [{ goBIllDetailCoinType: 2, billingDetails: 88, billingUSDTDetails: 99 }, '/bill/detail/2', { id: '88' }],
    [{ goInvitePage: 0, goRemittancePage: 1 }, '/remittance'],
    [{ goEngagementPage: 1 }, '/engagement/join'],
    [{ goAuthentication: 1 }, '/IdentityEntry/Input'],
    [{ goBIllDetailCoinType: 2, billingDetails: '' }, '/asset/detail', { coinType: '2' }],
    [{ billingDetails: 88 }, '/bill/detail/1', { id: '88' }],
    [{ billingUSDTDetails: 99 }, '/bill/detail/2', { id: '99' }],
    [{ giftRecordDetail: 12 }, '/creationCenter/giftRecordDetail', { giftOrderDetailId: '12', type: '1' }],
    [{ goAnchorCenter: 1 }, '/creationCenter/anchor'],
    [{ liveId: 404 }, '/creationCenter/anchorDetail', { id: '404' }],
  ],
  city: [
    [{ goCitySquare: 1 }, '/city/square'],
    [{ goCitySquare: 'yes', goCityCenter: '1' }, '/city'],
    [{ goFollowCity: true }, '/city/follow'],
    [{ goFanList: 1 }, '/city/watch'],
    [{ goMedia: 1 }, '/media'],
    [{ goSettleIn: 1 }, '/groupChat'],
    [{ goGroupUpgrade: 1 }, '/upgrade/detail'],
    [{ goNoticeUpgrade: 1 }, '/upgrade/tip'],
    [{ goApplyCity: 1 }, '/city/apply'],
    [{ goModifyCityInfo: 1 }, '/city/modify'],
    [{ goCityIntroDetail: 1 }, '/city/detail'],
    [{ goCityOrder: 1 }, '/order'],
    [{ goCityApplyDetail: 1, cityApplyDetailId: 8 }, '/city/apply/detail', { id: '8' }],
    [{ goCityApplyDetail: 1, goTokenApplyDetail: 1, tokenApplyDetailId: 9 }, '/token/detail/9'],
    [{ goTokenApplyDetail: 1, goLinkedToken: 1, linkedTokenId: 10 }, '/token/linked/detail', { id: '10' }],
    [{ goLinkedToken: 1, goApplyToken: 1 }, '/token/guide'],
  ],
  invitation: [
    [{ goJoinPage: 1 }, '/finance/join'],
    [{ goOverview: '1' }, '/finance/overview'],
    [{ goToBadge: 1 }, '/badge/index'],
    [{ goJoinDetail: 1, goJoinOrderId: 55 }, '/finance/orderDetail', { id: '55' }],
  ],
  lottery: [
    [{ goGacha: 1 }, '/gacha'],
    [{ goLotteryDonate: 1 }, '/my-donation'],
    [{ lotteryBillId: 7, goLotteryBill: 1 }, '/claim-detail', { id: '7' }],
    [{ lotteryBillId: 7, goLotteryBill: '2' }, '/gacha-record/frequency'],
    [{ lotteryBillId: 7, goLotteryBill: 3 }, '/donation-detail', { id: '7' }],
    [{ lotteryBillId: 7, goLotteryBill: 4, goEnvelopeBill: 1 }, '/envelope'],
    [{ goRankSharePage: 1 }, '/rank'],
    [{ goRankMonthSharePage: 1 }, '/rank', { rank: 'month' }],
    [{ goLucky3ExchangeId: 23 }, '/exchange-lucky-yaro/detail', { id: '23' }],
    [{ goRankDaySharePage: 1 }, '/rank', { rank: 'day' }],
    [{ goWinningPage: 1 }, '/my-lottery/winning'],
    [{ goJoinDetailId: 61, joinType: 2 }, '/lucky3/joinDetail/2', { id: '61' }],
    [{ goLucky3Page: 1 }, '/lucky3/home'],
    [{ goWinDetail: 1, betPeriod: 2034, betPeriodRound: 3 }, '/lucky3/winDetail', { period: '2034#3' }],
    [{ goWinDetail: 1, betPeriod: 2034 }, '/lucky3/mine/1', { tabType: '1' }],
    [{ goEnvelopeDetail: 1, envelopeDetailId: 14 }, '/envelope/detail', { id: '14' }],
  ],
  zurnswap: [
    [{ goSwapDetail: 5 }, '/takingOrder', { id: '5' }],
    [{}, '/home'],
  ],
  redpacket: [
    [{ goRedTopList: 1 }, '/ranking/2'],
    [{ luckyBoxSend: 1 }, '/luckyBox/send'],
    [{ viewAllLuckyBox: 1 }, '/luckyBox/allRecord'],
    [{ viewMyLuckyBox: 1 }, '/luckyBox/myRecord'],
    [{ goLuckyBoxChainRecord: 1 }, '/jieLongRecord'],
    [
      { goOpen: 1, redPacketDetail: 'E9', articleId: 4, redPacketStatus: 2 },
      '/open',
      { id: 'E9', articleId: '4', redPacketStatus: '2' },
    ],
    [{ redPacketDetail: 'E9' }, '/redEnvelope/detail', { id: 'E9' }],
    [
      { setRedPacketData: { amount: '5', coinType: 2 } },
      '/redEnvelope/handOut',
      { data: '{"amount":"5","coinType":2}' },
    ],
    [{ setRedPacketData: 'draft 7' }, '/redEnvelope/handOut', { data: 'draft 7' }],
    [{ roomRoJoin: 2, gameRoomDetail: { id: 3 } }, '/gameRoom', { id: '{"id":3}' }],
    [{ handOutGameRoom: 1 }, '/redEnvelope/handOut/jieLong'],
    [{ roomRoJoin: 1, gameRoomDetail: 'G3' }, '/joinRoom', { id: 'G3' }],
    [{ luckyBoxDetail: 71 }, '/luckyBox/detail', { id: '71' }],
    [{}, '/redEnvelope/handOut'],
  ],
}

// Registers the whole table once for each platform. `test.use` applies only inside its own
// `describe` block, so the platforms don't affect each other or the tests further down.
for (const platform of platforms) {
  test.describe(platform, () => {
    test.use({ platform })

    // `Object.entries` gives its keys the type `string`. The cast restores `PageSet`, which
    // `phone.open` needs.
    for (const [set, rows] of Object.entries(deepLinks) as [PageSet, Row[]][]) {
      test(`${set} opens every page that the host asks for`, async ({ phone }) => {
        // All rows of a set share one test and so one time limit, which has to cover 26 page loads
        // for `Tillbox`. This call triples it.
        test.slow()
        for (const [index, [pageArgs, path, query]] of rows.entries()) {
          // The row's own arguments are spread last, so they win if both rows use the same name.
          // The first row of `Tillbox` becomes `{ brixBill: 1, usdtBill: '1' }` and must still
          // lead to coin type 1. After the last row there is no next one, and spreading
          // `undefined` adds nothing.
          phone.answers.getPageArgs = { ...rows[index + 1]?.[0], ...pageArgs }
          // The step is named after the row's own arguments, without those of the next row, so a
          // failure points to its line in the table.
          await test.step(JSON.stringify(pageArgs), async () => {
            await phone.open(set)
            await phone.expectRoute(path, query)
            // A matching route doesn't prove that the page was drawn, so its header must be
            // visible as well.
            await expect(phone.page.locator('header')).toBeVisible()
          })
        }
      })
    }
  })
}

test.describe('a deep link', () => {
  /** Deep links to pages whose code is in another file than that of the home page. */
  const homes: [set: PageSet, pageArgs: Record<string, unknown>, path: string, home: string][] = [
    ['Tillbox', { goCreationCenter: 1 }, '/creationCenter', '/'],
    ['invitation', { goToBadge: 1 }, '/badge/index', '/invite/invite'],
  ]
  for (const [set, pageArgs, path, home] of homes) {
    test(`of ${set} loads only its own page, and the home page when the user goes there`, async ({ phone }) => {
      // Resource timing entries list what the page has fetched since it was loaded. Comparing two
      // calls therefore shows whether more scripts were fetched in between.
      const scripts = () =>
        phone.page.evaluate(() =>
          performance
            .getEntriesByType('resource')
            .map(({ name }) => name)
            .filter((name) => name.endsWith('.js')),
        )
      // The host answers only after 300 ms. If the app didn't wait for the arguments, it would
      // load the home page's code in that time, and the number of scripts would no longer grow at
      // the end.
      phone.answers.getPageArgs = () => after(300, pageArgs)
      await phone.open(set)
      await phone.expectRoute(path)
      // The page must be complete before its scripts are counted. Otherwise its own late scripts
      // could pass for those of the home page.
      await expect(phone.backButton).toBeVisible()
      const loaded = await scripts()

      await phone.gesture()
      await phone.expectRoute(home)
      // Compares only the numbers: if 4 scripts were loaded before the gesture, a fifth is enough.
      await soon(async () => (await scripts()).length).toBeGreaterThan(loaded.length)
    })
  }

  test('of Tillbox to the invite page opens nothing', async ({ phone }) => {
    // According to the table, `goEngagementPage` alone opens `/engagement/join`. It is added here
    // to show that `goInvitePage: 1` takes precedence, although it opens nothing itself. With
    // `goInvitePage: 0`, as in the table, the next argument is followed.
    phone.answers.getPageArgs = { goInvitePage: 1, goEngagementPage: 1 }
    await phone.open('Tillbox')
    await expect(phone.page.locator('header')).toBeVisible()
    // Nothing signals that no page will open. Without this pause, the check could pass just before
    // a late change of route.
    await phone.page.waitForTimeout(100)
    expect(phone.route().path).toBe('/')
  })

  test('to dividend records needs an activated account', async ({ phone }) => {
    // The table has the same flag together with `isActivate: 1`, which opens `/record`. Here that
    // argument is absent, so the notice appears and the route stays at `/`.
    phone.answers.getPageArgs = { goRecord: 1 }
    await phone.open('Tillbox')
    const notice = phone.page.getByRole('dialog')
    await expect(notice).toContainText('Please activate the charging station first')
    await notice.getByRole('button').click()
    await expect(notice).toBeHidden()
    expect(phone.route().path).toBe('/')
  })

  test('to a hidden ranking opens the user’s own records', async ({ phone }) => {
    // Maps each flag to the start of the field that hides its ranking: `goRankSharePage` belongs
    // to `weekRankShow`.
    const boards = { goRankDaySharePage: 'day', goRankSharePage: 'week', goRankMonthSharePage: 'month' }
    const shown = { dayRankShow: true, weekRankShow: true, monthRankShow: true, overallRankShow: true }
    // The route handler reads this variable when a request arrives. Each round of the loop can
    // thus change the reply without registering the route again.
    let result = {}
    await phone.page.route(`${phone.server}/lottery/rank/month/rule`, (route) =>
      route.fulfill({ json: { code: 0, result } }),
    )
    for (const [flag, board] of Object.entries(boards)) {
      // Hides just one ranking per round. For `week`, only `weekRankShow` is false, so the
      // redirect can't be due to another board.
      result = { ...shown, [`${board}RankShow`]: false }
      phone.answers.getPageArgs = { [flag]: 1 }
      await phone.open('lottery')
      await phone.expectRoute('/rank/mine')
    }
  })

  test('of the order book keeps the invite code in the address', async ({ phone }) => {
    phone.answers.getPageArgs = { goSwapDetail: 5 }
    // The invite code is only in the address, not in the page arguments. It must survive both the
    // deep link, which adds an `id`, and the navigation after it, which drops the `id` again.
    await phone.open('zurnswap', '/home?inviteCode=YR1')
    await phone.expectRoute('/takingOrder', { id: '5', inviteCode: 'YR1' })
    await phone.navTo('/postOrder/sell')
    await phone.expectRoute('/postOrder/sell', { inviteCode: 'YR1' })
  })
})
