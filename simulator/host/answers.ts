/*
 * Plays the host app's part for the pages. A table maps each handler name to a function that
 * receives the simulated phone, the data of the call and the view that made it. Some answers come
 * straight from the phone's settings and user, while others open a page set, show a notice, ask
 * the user to decide or go through `phone.chain`. The helpers above the table build the recurring
 * kinds. The Android bridge takes its method names from the table's keys, so an entry here also
 * adds a method there.
 */
import type { HandlerName, Handlers } from '#common/host/handlers'
import type { NodeInfo, UserInfoItem } from '#common/host/records'
import { envelopeCard, luckyBoxCard, roomCard } from '../cards'
import { contacts, extraOf, groupOf, groups, personOf } from '../people'
import type { PageView, Phone } from './phone'

/**
 * The name selects the types of both the data and the answer, so an entry that returns the wrong
 * shape fails the type check. An answer may also be a promise, and an entry may leave out trailing
 * parameters that it doesn't need.
 */
type Answer<Name extends HandlerName> = (
  phone: Phone,
  data: Handlers[Name]['data'],
  view: PageView,
) => Handlers[Name]['answer'] | Promise<Handlers[Name]['answer']>

/**
 * Keyed by the `node` setting, so a new value of that setting needs a row here to compile. The
 * status rises from 1 for good to 3 for bad, while 0 marks an unusable node. Its speed of 0
 * therefore doesn't mean a fast one.
 */
const nodes: Record<Phone['settings']['node'], NodeInfo> = {
  good: { url: 'https://node-1.chain.example', networkSpeed: 86, networkSpeedStatus: 1 },
  slow: { url: 'https://node-2.chain.example', networkSpeed: 640, networkSpeedStatus: 2 },
  bad: { url: 'https://node-3.chain.example', networkSpeed: 2900, networkSpeedStatus: 3 },
  unusable: { url: 'https://node-4.chain.example', networkSpeed: 0, networkSpeedStatus: 0 },
}

/**
 * The level goes out twice, as `levol` and as `level`, and the nickname also serves as
 * `displayName`. Keep each pair in step.
 */
const userRow = (id: string | number): UserInfoItem => {
  const person = personOf(id)
  const { uid, nickname, portrait, address, level } = person
  return { uid, nickname, displayName: nickname, portrait, address, levol: level, level, extra: extraOf(person) }
}

/**
 * Renames fields for the rows of `showGroup`: `groupId` becomes `id`, and `groupCount` becomes
 * `groupMemberCount`.
 */
const groupRow = ({ groupId, groupName, groupPortrait, groupCount, isDao }: (typeof groups)[number]) => ({
  id: groupId,
  groupName,
  groupPortrait,
  groupMemberCount: groupCount,
  isDao,
})

/**
 * Answers calls that open a screen of the host app. The simulated phone only shows a notice with the screen's title.
 */
const screen = (title: string) => (phone: Phone, data: unknown) =>
  phone.notice(title, data === '' ? undefined : typeof data === 'object' ? JSON.stringify(data) : String(data))

/**
 * Answers calls that open a screen on which the user does something, such as a task. Shows the notice, and reports to
 * the server at once that the user has done it.
 */
const reportedScreen =
  (name: 'completeTask' | 'lotteryTask' | 'lotteryShare' | 'gachaShare', title: string) =>
  (phone: Phone, data: object) => {
    // The notice appears even if the report fails. A failed report becomes the answer `false`
    // instead of a rejection.
    screen(title)(phone, data)
    return phone.chain(name, data).catch(() => false)
  }

/** Asks the user to sign a transaction. If they sign, sends the transaction to its chain. */
const signTransaction =
  <Name extends 'withdrawal' | 'exchangeToken'>(name: Name, question: string) =>
  async (phone: Phone, data: Handlers[Name]['data']) =>
    (await phone.decide('sign', question)) &&
    phone.chain(name, data).then(
      (answer) => answer ?? true,
      () => false,
    )

/** Reads a field that the type of the record doesn't declare. */
const readField = (record: object, name: string): string => String(Reflect.get(record, name) ?? '')

/**
 * Leaves `isMember` at its default, so a tap on the card opens the room (`roomRoJoin: 2`) instead
 * of the page for joining.
 */
const shareRoom = (phone: Phone, room: object) =>
  phone.post(roomCard(readField(room, 'id'), readField(room, 'roomBlessing')))

/**
 * What the host does when a page calls a handler. The function returns the answer for the page. If it returns
 * undefined, the page gets no answer.
 */
export const answers: { [Name in HandlerName]: Answer<Name> } = {
  getToken: ({ token }) => token,
  getApiAddress: ({ apiAddress }) => apiAddress,
  // Turns settings into the numbers that pages expect: a dark theme is 1 and any other theme 0,
  // and `isStreamer` becomes 1 or 0 likewise.
  getUserInfo: ({ token, user, settings }) => ({
    token,
    uid: user.uid,
    i18n: settings.lang,
    address: user.address,
    theme: settings.theme === 'dark' ? 1 : 0,
    nickname: user.nickname,
    portrait: user.portrait,
    isStreamer: user.isStreamer ? 1 : 0,
    authentication: '',
    nameColor: '#0284c7',
    inviteCode: user.inviteCode,
    level: user.level,
  }),
  // Returns undefined, so the call is accepted but the page gets no answer.
  hideH5PageNavi: () => {},
  // The view's arguments are spread last, so they win over a setting of the same name. Every
  // `backup` value except `no` counts as backed up.
  getPageArgs: ({ settings }, _data, view) => ({
    BarHeight: settings.bar,
    mpcBackupStatus: settings.backup === 'no' ? 0 : 1,
    ...view.args,
  }),

  getUserInfos: (_phone, ids) => ids.map(userRow),
  // On Android, the bridge has already taken `ids` out of the call's `list` field, and puts these
  // rows back beside its `code`.
  getUserInfosUpdate: (_phone, ids) => ids.map(userRow),
  // Accepts a plain list or a record with a `list`. A record keeps its other fields: `{ code: 7,
  // list: [a, b] }` is answered with the same code and the two groups in `list`.
  getGroupInfos: (_phone, ids) => (Array.isArray(ids) ? ids.map(groupOf) : { ...ids, list: ids.list.map(groupOf) }),
  // Answers with the first contact, without asking the user. The address goes out as `name`, and
  // the nickname as `displayName`.
  getUserByGroup: () => {
    const [{ uid, address, nickname, portrait }] = contacts
    return { uid, name: address, displayName: nickname, portrait }
  },
  // The first group goes into `aownerData` and the rest into `memberData`, so the order of
  // `groups` matters here.
  showGroup: () => ({ memberData: groups.slice(1).map(groupRow), aownerData: groups.slice(0, 1).map(groupRow) }),

  verify: (phone) => phone.decide('verify', 'Confirm this payment'),
  backupMpc: screen('Back up your wallet'),
  openBanView: screen('Your account is banned from this action'),
  checkGas: ({ settings }) => settings.gas === 'yes',

  withdrawal: signTransaction('withdrawal', 'Sign the withdrawal'),
  exchangeToken: signTransaction('exchangeToken', 'Sign the transfer between chains'),
  getBalance: (phone, data) => phone.chain('getBalance', data),
  // Pages on Android send the id as text, so `Number` makes '1' match as well as 1.
  getRPC: ({ apiAddress }, chainId) => (Number(chainId) === 1 ? `${apiAddress}/node/1` : ''),
  getuserAddress: (phone) => phone.chain('getuserAddress', ''),
  getUserWalletInfo: (phone, data) => phone.chain('getUserWalletInfo', data),
  getNodeByChain: ({ settings }) => nodes[settings.node],
  // Changes the phone's setting itself, so later calls of `getNodeByChain` answer with the `good`
  // row, too.
  checkoutNode: (phone) => {
    phone.settings.node = 'good'
    phone.notice('Chain node', 'Switched to a good one')
    return true
  },
  // The answer has three forms: 0 if the user declines, the error's message if the deposit fails,
  // and otherwise the result of `phone.chain`.
  rechargeBrixFromWallet: async (phone, data) => {
    if (!(await phone.decide('sign', 'Sign the deposit'))) return 0
    return phone.chain('rechargeBrixFromWallet', data).catch((error: Error) => error.message)
  },
  getBookAddress: () => contacts[1].address,

  goRecharge: (phone, coinType) => phone.open('Tillbox', { goRechargeByCoinType: coinType }),
  goWithdrawByCoinType: (phone, coinType) => phone.open('Tillbox', { goWithdrawByCoinType: coinType }),
  transfer: screen('Transfer'),
  goBrixaccount: (phone, coinType) => phone.open('Tillbox', { goBIllDetailCoinType: coinType }),
  goYaroAssetPage: (phone) => phone.open('Tillbox', { goAssetPage: 1 }),
  goVemmbill: screen('Vemm bill'),
  goFrozenAssetsDetail: screen('Frozen asset'),
  goToLotteryBill: (phone, { type, id }) => phone.open('lottery', { goLotteryBill: type, lotteryBillId: id }),
  goYaroRankDetail: (phone, { id, coinType }) =>
    phone.open('Tillbox', { goBIllDetailCoinType: coinType, goBillDetailId: id }),
  toNoFee: (phone) => phone.open('Tillbox', { goToWithdrawQuota: 1 }),
  goInvite: (phone) => phone.open('invitation', {}),
  openUser: (phone, id) => phone.notice('Profile', personOf(id).nickname),
  openLive: screen('Live streaming'),
  goColumn: screen('Column'),
  goGiftBusiness: screen('Gift'),
  goGroupChatPage: (phone, { groupId }) => phone.notice('Group chat', groupOf(groupId).groupName),
  // Waits for the chain first, so a rejected join shows no notice. Nothing is returned, so the
  // page gets no answer.
  async joinGroupChat(phone, id) {
    await phone.chain('joinGroupChat', id)
    phone.notice('Joined the group', groupOf(id).groupName)
  },
  goMyMeeting: screen('My meetings'),
  badgeGoToBrix: (phone) => phone.open('Tillbox', { brixBill: 1 }),
  goToEnvelope: screen('Lucky envelopes'),
  completeTask: reportedScreen('completeTask', 'Task'),
  lotteryTask: reportedScreen('lotteryTask', 'Task'),
  // Answers `false` both if the user declines and if the call to the chain fails, so the page
  // can't tell these cases apart.
  showBuyEnvelopes: async (phone, missing) => {
    if (!(await phone.decide('verify', 'Buy envelopes'))) return false
    phone.notice('Envelopes bought')
    return phone.chain('showBuyEnvelopes', missing).catch(() => false)
  },
  giveGiftArticle(phone, article) {
    phone.notice('Send a gift', readField(article, 'title'))
    return phone.chain('giveGiftArticle', article).catch(() => false)
  },
  articleGiftRecords: (phone, article) => phone.notice('Gifts of the article', readField(article, 'title')),
  ChangeLanguage: (phone) => phone.chain('ChangeLanguage', '').catch(() => false),

  goToZurnSwap: (phone) => phone.open('zurnswap', {}),
  // In this and the next two entries, `associationId` identifies the record to show. The
  // argument's name tells its kind, which is how red packets and lucky boxes can share the
  // `redpacket` pages.
  billToZurnSwapDetail: (phone, { associationId }) => phone.open('zurnswap', { goSwapDetail: associationId }),
  billToRedPacketDetail: (phone, { associationId }) => phone.open('redpacket', { redPacketDetail: associationId }),
  billToLuckyBoxDetail: (phone, { associationId }) => phone.open('redpacket', { luckyBoxDetail: associationId }),
  goToLucky3Exchange: (phone, id) => phone.open('lottery', { goLucky3ExchangeId: id }),
  goUSDTFinanceOrder: (phone, id) => phone.open('invitation', { goJoinDetail: 1, goJoinOrderId: id }),
  goUSDTFinanceOverview: (phone) => phone.open('invitation', { goOverview: 1 }),
  goUSDTFinanceJoin: (phone) => phone.open('invitation', { goJoinPage: 1 }),
  goCityDetail: (phone, cityId) => phone.open('city', { goCityIntroDetail: 1, cityId }),
  goApplyCity: (phone) => phone.open('city', { goApplyCity: 1 }),
  goFollowCity: (phone) => phone.open('city', { goFollowCity: 1 }),

  announcementShare: (phone, announcement) => phone.notice('Share the announcement', readField(announcement, 'title')),
  // The `articleMenu` setting takes the place of the user's choice: `translate` answers 2 without
  // a notice, and any other value shows the notice and answers 1.
  shareArticle: (phone) => {
    if (phone.settings.articleMenu === 'translate') return 2
    phone.notice('Share the article')
    return 1
  },
  invitationPoster: screen('Invite poster'),
  shareInviteCode: screen('Share the invite code'),
  badgeShareByCertType: screen('Share the badge'),
  badgeShareByInviteCode: screen('Share the badges'),
  mybadgeChanged: () => {},
  envelopeShare: screen('Share the raffle result'),
  gachaShare: reportedScreen('gachaShare', 'Share the prize'),
  lotteryShare: reportedScreen('lotteryShare', 'Share the win'),
  lotterySquareShare: screen('Share the lucky square'),
  lucky3Share: screen('Share the game'),
  rankRewardShare: screen('Share the weekly reward'),
  rankDayRewardShare: screen('Share the daily reward'),
  rankMonthRewardShare: screen('Share the monthly reward'),
  swapSharePopup: screen('Share the order'),
  swapShareToYaro: screen('Share the order into a chat'),
  shareJieLongRoom: shareRoom,
  shareJieLongRoomByChat: shareRoom,
  // Passes no context, so the card is titled `Red envelope`, and a tap opens the envelope with
  // `goOpen: 1` and its id.
  sendRedPacketMsg: (phone, data) => phone.post(envelopeCard(readField(data, 'id'), readField(data, 'blessing'))),
  // Posts the message only after the chain has accepted the draft. The card carries the whole
  // draft, so a tap hands it to the envelope pages as `setRedPacketData`.
  async setRedPacket(phone, draft) {
    await phone.chain('setRedPacket', draft)
    await phone.post({
      title: 'Draft of a post',
      text: readField(draft, 'blessing'),
      args: { msgType: 3, setRedPacketData: draft },
    })
  },
  sendLuckyBoxMsg: (phone, { id, blessing }) => phone.post(luckyBoxCard(id, blessing)),
  changeRedPacketStatus: () => {},

  getClipboardValue: ({ settings }) => settings.clipboard,
  openUrl: (phone, address) => phone.notice('Browser', address, address),
  contactCustomer: (phone, id) => phone.notice('Chat', personOf(id).nickname),
  // Like `getPageArgs`, this needs the view, because it concerns the page that made the call.
  closeH5PageOnApp: (_phone, _data, view) => view.close(),
}
