/*
 * Describes what the host can open: for each page set a title, standing arguments and named
 * screens. `openingOf` turns a request into an address and the arguments for the page. It asks
 * `screenOf` whether the request already selects a screen, and adds the page set's `home` only if
 * not. `phone.ts` opens pages from that result, and `settings.ts` builds the choice of page sets
 * from the keys and titles. Both functions only read the table and build new objects from it.
 */
import dayjs from 'dayjs'
import type { PageArgs } from '#common/host/records'
import { contacts } from '../people'

export interface PageSet {
  title: string
  /** The arguments that the host always passes to this page set, whichever screen it opens. */
  context: PageArgs
  /** The screen that opens if none is chosen. Only for page sets without a home page. */
  home?: PageArgs
  /**
   * The screens that the host can open directly, by name. Each has the page arguments that select it. `route` is not a
   * page argument, but the path and the query after the `#` in the address.
   */
  screens: Record<string, PageArgs>
}

/**
 * Names the group 'Weekend hikers' of `people.ts` as the chat. `redpacket` and `lottery` both
 * start from it, and a screen can override single values, as 'Send with a post' does with
 * `msgType` 3.
 */
const chat: PageArgs = { msgType: 2, toUid: '880035', toAddress: '' }

/**
 * Each key is also the folder in the page's address and the value of the `set` setting, so
 * renaming one breaks existing links. The order of a screen's arguments matters: `screenOf`
 * considers a screen only if its first argument is present. 'Edit the envelope of a post'
 * therefore starts with `setRedPacketData` and not with `msgType`, which other screens share.
 * `betPeriod` is worked out once, when the module loads. `satisfies` checks the entries but keeps
 * the exact keys, from which `PageSetName` is made.
 */
export const pageSets = {
  Tillbox: {
    title: 'Wallet',
    context: {},
    screens: {
      'Asset home': { goAssetPage: 1 },
      'Brix bills': { brixBill: 1 },
      'USDT bills': { usdtBill: 1 },
      'Bills of a coin': { goBIllDetailCoinType: 3 },
      'Bill of a coin': { goBIllDetailCoinType: 2, goBillDetailId: 1002 },
      'Brix bill': { billingDetails: 1001 },
      'USDT bill': { billingUSDTDetails: 1002 },
      'Deposit Brix': { goRecharge: 1 },
      'Deposit USDT': { goUSDTRecharge: 1 },
      'Deposit a coin': { goRechargeByCoinType: 3 },
      'Withdraw a coin': { goWithdrawByCoinType: 2 },
      'Fee-free quota': { goToWithdrawQuota: 1 },
      'Bridge Brix from Ethereum': { exchangeETH: 1 },
      Identity: { goAuthentication: 1 },
      Remittance: { goRemittancePage: 1 },
      'Remittance order': { goRemitPageId: 'RM739204181037' },
      Appeal: { goAppealPageId: 'RM739204181034' },
      'Brix engagement': { goEngagementPage: 1 },
      'Dividend records': { goRecord: 1, isActivate: 1 },
      'Invite page': { goInvitePage: 1, route: '/invite' },
      'Creation centre': { goCreationCenter: 1 },
      'Gift leaderboards': { goCreationCenterTop: 1 },
      'Gift record': { giftRecordDetail: 1001 },
      'Anchor centre': { goAnchorCenter: 1 },
      'Live broadcast': { liveId: 1001 },
      'Agency contract': { goToMCNContractDetail: 1, MCNContractId: 1001 },
      Announcement: { route: '/announcement/detail?id=1001' },
      'Column article': { route: '/column/detail?id=1001' },
      'Column article of my own': { route: '/column/detail?id=1002' },
      'Brix or USDT': { route: '/token/BRIX' },
      'Brix details': { route: '/brixDetails' },
      'Sample deposit code': { route: '/rechargeQR' },
    },
  },
  redpacket: {
    title: 'Red envelopes',
    context: { ...chat, memberCount: 46 },
    screens: {
      'Send into a private chat': { msgType: 1, toUid: contacts[0].uid, toAddress: contacts[0].address },
      'Send into a meeting': { msgType: 4, conferenceId: '7204' },
      'Send with a post': { msgType: 3 },
      'Edit the envelope of a post': {
        setRedPacketData: { redPacketType: 6, amount: '88', sendCount: '8', coinType: 2, claimConditionType: 1 },
        msgType: 3,
      },
      'Send a chain envelope': { handOutGameRoom: 1 },
      'Open an envelope': { goOpen: 1, redPacketDetail: 1001, redPacketStatus: 1 },
      'Open the envelope of a post': { goOpen: 1, redPacketDetail: 1002, articleId: 1001, msgType: 3 },
      Envelope: { redPacketDetail: 1003 },
      'My game room': { roomRoJoin: 2, gameRoomDetail: '74201933851002' },
      'Running game room': { roomRoJoin: 2, gameRoomDetail: '74201933851003' },
      'Ended game room': { roomRoJoin: 2, gameRoomDetail: '74201933851004' },
      'Join a game room': { roomRoJoin: 1, gameRoomDetail: '74201933851001' },
      'Send a lucky box': { luckyBoxSend: 1 },
      'Lucky box': { luckyBoxDetail: 1001 },
      'Lucky box that I have won': { luckyBoxDetail: 1003 },
      'All lucky boxes': { viewAllLuckyBox: 1 },
      'My lucky boxes': { viewMyLuckyBox: 1 },
      'Chain-envelope records': { goLuckyBoxChainRecord: 1 },
      Leaderboards: { goRedTopList: 1 },
    },
  },
  lottery: {
    title: 'Lucky square',
    context: chat,
    screens: {
      Gacha: { goGacha: 1 },
      'My donations': { goLotteryDonate: 1 },
      'Claimed prize': { lotteryBillId: 1001, goLotteryBill: 1 },
      'Gacha records': { lotteryBillId: 1001, goLotteryBill: 2 },
      Donation: { lotteryBillId: 1001, goLotteryBill: 3 },
      'Envelope raffle': { goEnvelopeBill: 1 },
      'Raffle draw': { goEnvelopeDetail: 1, envelopeDetailId: 1001 },
      'Day ranking': { goRankDaySharePage: 1 },
      'Week ranking': { goRankSharePage: 1 },
      'Month ranking': { goRankMonthSharePage: 1 },
      'Lucky-envelope exchange': { goLucky3ExchangeId: 1001 },
      'My wins': { goWinningPage: 1 },
      Lucky3: { goLucky3Page: 1 },
      'Lucky3 bet': { goJoinDetailId: 1001, joinType: 1 },
      'Lucky3 draw': { goWinDetail: 1, betPeriod: dayjs().subtract(1, 'day').format('YYYYMMDD'), betPeriodRound: 18 },
      'My lucky value': { route: '/lucky-record/get' },
    },
  },
  zurnswap: {
    title: 'Zurn order book',
    context: {},
    screens: {
      Order: { goSwapDetail: 1001 },
      'My listed order': { goSwapDetail: 1002 },
      'My expired order': { goSwapDetail: 1003 },
      'Post a buy order': { route: '/postOrder/buy' },
      'Trade overview': { route: '/tradeInfo' },
    },
  },
  city: {
    title: 'City',
    context: { cityId: 1001, toUid: '880035' },
    home: { goCityCenter: 1 },
    screens: {
      'City centre': { goCityCenter: 1 },
      'City square': { goCitySquare: 1 },
      City: { goCityIntroDetail: 1 },
      'Followed Cities': { goFollowCity: 1 },
      Followers: { goFanList: 1 },
      'Media showcase': { goMedia: 1 },
      'Group chats': { goSettleIn: 1 },
      'Group upgrade': { goGroupUpgrade: 1, toUid: '880035' },
      'Group upgrade, no City': { goGroupUpgrade: 1, toUid: '880062' },
      'Group upgrade, none yet': { goGroupUpgrade: 1, toUid: '880047' },
      'Upgrade announcement': { goNoticeUpgrade: 1 },
      'Apply for a City': { goApplyCity: 1 },
      'City application': { goCityApplyDetail: 1, cityApplyDetailId: 1002 },
      'Change the City': { goModifyCityInfo: 1 },
      'City orders': { goCityOrder: 1 },
      'Apply for a token': { goApplyToken: 1 },
      'Token application': { goTokenApplyDetail: 1, tokenApplyDetailId: 1001 },
      'Linked token': { goLinkedToken: 1, linkedTokenId: 1001 },
    },
  },
  invitation: {
    title: 'Invitations',
    context: { groupId: '880035', groupName: 'Weekend hikers', groupNumPeople: 46 },
    screens: {
      Badges: { goToBadge: 1 },
      'Fixed-term earning': { goOverview: 1 },
      'Join fixed-term earning': { goJoinPage: 1 },
      'Fixed-term order': { goJoinDetail: 1, goJoinOrderId: 7031 },
      'Meeting membership': { route: '/member/open' },
    },
  },
} satisfies Record<string, PageSet>

export type PageSetName = keyof typeof pageSets

/** Returns the address at which the host opens the page set, and the arguments that it passes to the page. */
export function openingOf(set: PageSetName, asked: PageArgs): { address: string; args: PageArgs } {
  // The type annotation allows reading `home`, which only `city` has. For the others it is
  // undefined, and spreading that adds nothing.
  const { context, home }: PageSet = pageSets[set]
  // `route` goes into the address after the `#`, so it is taken out of the arguments for the page.
  const { route, ...args } = asked
  // Later spreads win. If `city` is asked for `goGroupUpgrade` 1 and `toUid` '880062', the latter
  // replaces '880035' from the context, while `cityId` 1001 stays. If it is asked for nothing,
  // `goCityCenter` 1 is added. `screenOf` gets `asked` instead of `args`, because `route` alone
  // selects some screens.
  return {
    address: `/${set}/index.html${route ? `#${String(route)}` : ''}`,
    args: { ...context, ...(screenOf(set, asked) ? {} : home), ...args },
  }
}

/**
 * Returns the name of the screen that `args` opens, if any. `args` must contain the first argument of the screen. If
 * several screens are possible, returns the one that matches best.
 */
export function screenOf(set: PageSetName, args: PageArgs): string | undefined {
  // Scores how well a screen matches. For `goBIllDetailCoinType` 2 alone, 'Bills of a coin' gets
  // 1, as only its value differs, and 'Bill of a coin' gets 2 - 2 = 0, as its `goBillDetailId` is
  // missing. So the list of bills wins. With `goBillDetailId` 1002 as well, the single bill wins
  // by 4 to 1.
  const fit = (wanted: PageArgs) =>
    Object.keys(wanted).reduce((sum, name) => {
      // A missing argument costs points, so a screen that needs more than was given loses to a
      // simpler one.
      if (!(name in args)) return sum - 2
      // Compares as text, so 1001 and '1001' are equal. Plain objects all become the same text, so
      // the content of `setRedPacketData` doesn't affect the score.
      return sum + (String(wanted[name]) === String(args[name]) ? 2 : 1)
    }, 0)
  const screens: [string, PageArgs][] = Object.entries(pageSets[set].screens)
  // The sort is stable, so the screen listed first wins a tie. For `goGroupUpgrade` 1 without
  // `toUid`, all three upgrade screens score 0 and 'Group upgrade' is returned.
  const [best] = screens
    .filter(([, wanted]) => Object.keys(wanted)[0] in args)
    .sort(([, one], [, other]) => fit(other) - fit(one))
  // Undefined if no screen's first argument is present, for example for empty arguments.
  return best?.[0]
}
