/*
 * Maps each handler name to the type of its data and of its answer, which lets
 * `Bridge.callhandler` and the methods of `Host` check a call by its name. There are only types
 * here, so nothing tests at run time whether an answer has the promised shape. The keys themselves
 * are sent to the host as method names, so renaming one changes which method is called.
 */
import type {
  GroupInfo,
  GroupMember,
  GroupRow,
  NodeInfo,
  PageArgs,
  UserInfo,
  UserInfoItem,
  WalletAddress,
  WalletInfo,
} from './records'

/**
 * Alone, 7 and '7' reach an Android host as the same text. Inside an array or object they differ:
 * [7] is sent as '[7]', ['7'] as '["7"]'.
 */
type Id = string | number
/** A record from the server that the page passes on unchanged. */
type Passed = object
/**
 * For handlers without data: the Android method is then called with no argument, while an iOS host
 * gets the value itself.
 */
type Nothing = ''
/**
 * Test such an answer with `isYes`. An iOS answer isn't decoded, so a no may arrive as the text
 * 'false', which is truthy.
 */
type Truthy = unknown

/** The handlers of the host: the data that each one takes, and its answer if a page uses it. */
export interface Handlers {
  // session
  getToken: { data: Nothing; answer: string }
  getApiAddress: { data: Nothing; answer: string }
  getUserInfo: { data: Nothing; answer: UserInfo }
  hideH5PageNavi: { data: Nothing; answer: void }
  /**
   * The text 'null' from an Android host decodes to null, whereas `ask` gives undefined for an
   * error.
   */
  getPageArgs: { data: Nothing; answer: PageArgs | null | undefined }

  // users and groups
  getUserInfos: { data: Id[]; answer: UserInfoItem[] }
  /**
   * If listed in `codedHandlers`, an Android call wraps the ids as `{ code, list }` and hands back
   * just the answer's `list`. Otherwise a second call before the answer replaces the first one's
   * callback.
   */
  getUserInfosUpdate: { data: Id[]; answer: UserInfoItem[] }
  /**
   * The bridge adds and removes the envelope only for coded calls on Android. Elsewhere data and
   * answer pass as they are, so a page may have to build the envelope itself and accept both forms
   * of answer.
   */
  getGroupInfos: { data: Id[] | { code: string; list: Id[] }; answer: GroupInfo[] | { list: GroupInfo[] } }
  getUserByGroup: { data: Id; answer: GroupMember }
  /**
   * Nothing translates the fields of an answer, so these keys must match the host's spelling.
   */
  showGroup: { data: Nothing; answer: { memberData: GroupRow[]; aownerData: GroupRow[] } }

  // guards of payments
  verify: { data: Nothing; answer: Truthy }
  backupMpc: { data: Nothing; answer: void }
  openBanView: { data: 4; answer: void }
  /**
   * The prefix `check` makes `noteCall` treat this as a question that opens no screen.
   */
  checkGas: { data: { num: Id; chainId: Id }; answer: Truthy }

  // wallet, chain and signing
  withdrawal: { data: Passed; answer: Truthy }
  /**
   * Give large amounts as text: a number above 2^53 may have lost digits before it is turned into
   * JSON.
   */
  exchangeToken: {
    data: {
      amount: Id
      fromAddr: string
      address: string
      contractAddress: string
      toAddr: string
      chainId: Id
      fee: Id
    }
    answer: Truthy
  }
  /**
   * Uncoded on Android, '12' arrives as the number 12, but '1.50' stays text because 1.5 prints
   * differently. A coded call returns the envelope's `data` without decoding it further.
   */
  getBalance: { data: { address: string; chainId: Id; token: string }; answer: Id }
  getRPC: { data: Id; answer: string }
  /**
   * `REPLY_NAMES` has the same lower-case `u`; the two must agree for the reply name to be found.
   */
  getuserAddress: { data: Nothing; answer: WalletAddress[] }
  getUserWalletInfo: {
    data: { chainId: Id; token: string; contractAddress: string; type: Id }
    answer: WalletInfo | null | undefined
  }
  getNodeByChain: { data: Id; answer: NodeInfo }
  checkoutNode: { data: Id; answer: unknown }
  /**
   * A failure arrives as plain text and not as an `{ error }` object, so `ask` resolves to that
   * text. Check the type before using the answer as a number.
   */
  rechargeBrixFromWallet: { data: Passed; answer: number | string }
  /**
   * By default an Android host must send this as quoted JSON. Bare text is dropped, and `ask` then
   * stays pending.
   */
  getBookAddress: { data: Nothing; answer: string }

  // screens and actions of the host
  goRecharge: { data: Id; answer: void }
  goWithdrawByCoinType: { data: Id; answer: void }
  transfer: { data: Id; answer: void }
  goBrixaccount: { data: Id; answer: void }
  goYaroAssetPage: { data: Nothing; answer: void }
  goVemmbill: { data: Nothing; answer: void }
  goFrozenAssetsDetail: { data: { coinType: Id; id: Id }; answer: void }
  goToLotteryBill: { data: { type: number; id: Id }; answer: void }
  goYaroRankDetail: { data: { id: Id; coinType: Id }; answer: void }
  toNoFee: { data: 'toNoFee'; answer: void }
  goInvite: { data: Nothing; answer: void }
  openUser: { data: Id; answer: void }
  openLive: { data: Nothing; answer: void }
  goColumn: { data: Nothing; answer: void }
  goGiftBusiness: { data: { giftType: Id; belongId: Id }; answer: void }
  goGroupChatPage: { data: { groupId: Id; status: unknown }; answer: void }
  joinGroupChat: { data: Id; answer: void }
  goMyMeeting: { data: Nothing; answer: void }
  badgeGoToBrix: { data: Nothing; answer: void }
  goToEnvelope: { data: Nothing; answer: void }
  completeTask: { data: Passed; answer: Truthy }
  lotteryTask: { data: Passed; answer: unknown }
  showBuyEnvelopes: { data: string; answer: Truthy }
  giveGiftArticle: { data: Passed; answer: Truthy }
  articleGiftRecords: { data: Passed; answer: void }
  ChangeLanguage: { data: Nothing; answer: Truthy }

  // screens of the page sets
  goToZurnSwap: { data: Nothing; answer: void }
  billToZurnSwapDetail: { data: { associationId: Id }; answer: void }
  billToRedPacketDetail: { data: { associationId: Id }; answer: void }
  billToLuckyBoxDetail: { data: { associationId: Id }; answer: void }
  goToLucky3Exchange: { data: string; answer: void }
  goUSDTFinanceOrder: { data: string; answer: void }
  goUSDTFinanceOverview: { data: Nothing; answer: void }
  goUSDTFinanceJoin: { data: Nothing; answer: void }
  goCityDetail: { data: Id; answer: void }
  goApplyCity: { data: Nothing; answer: void }
  goFollowCity: { data: Nothing; answer: void }

  // sharing and chat messages
  announcementShare: { data: Passed; answer: void }
  shareArticle: { data: Passed; answer: number }
  /**
   * A string is sent unchanged, an object as JSON on Android.
   */
  invitationPoster: { data: Passed | string; answer: void }
  shareInviteCode: { data: string; answer: void }
  badgeShareByCertType: { data: Passed; answer: void }
  badgeShareByInviteCode: { data: Passed; answer: void }
  mybadgeChanged: { data: Nothing; answer: void }
  envelopeShare: { data: Passed; answer: void }
  gachaShare: { data: Passed; answer: Truthy }
  lotteryShare: { data: Passed; answer: Truthy }
  lotterySquareShare: { data: Nothing; answer: void }
  lucky3Share: { data: Nothing; answer: void }
  rankRewardShare: { data: Passed; answer: void }
  rankDayRewardShare: { data: Passed; answer: void }
  rankMonthRewardShare: { data: Passed; answer: void }
  swapSharePopup: { data: { id: string }; answer: void }
  swapShareToYaro: { data: { id: Id }; answer: void }
  shareJieLongRoom: { data: Passed; answer: void }
  shareJieLongRoomByChat: { data: Passed; answer: void }
  sendRedPacketMsg: { data: Passed; answer: void }
  setRedPacket: { data: Passed; answer: void }
  sendLuckyBoxMsg: { data: { id: Id; blessing: string }; answer: void }
  changeRedPacketStatus: { data: Passed; answer: void }

  // clipboard, links, customer service, closing
  getClipboardValue: { data: Nothing; answer: string }
  /**
   * Pages should use `host.openUrl`, which checks the address first; this type accepts any string.
   */
  openUrl: { data: string; answer: void }
  contactCustomer: { data: Id; answer: void }
  closeH5PageOnApp: { data: Nothing; answer: void }
}

/**
 * A new name that begins with `get` or `check` isn't noted by `noteCall` as a call that may open a
 * money screen.
 */
export type HandlerName = keyof Handlers
