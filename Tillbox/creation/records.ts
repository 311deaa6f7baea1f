import type { Amount, Id, Moment } from '#common'

/** The server's records of creators, their gifts and their broadcasts. For coin types, see `coins.ts`. */

export interface SenderLevelConfig {
  giftLevel?: number
  levelIcon?: string
}

export interface CreatorGiftLevel {
  giftLevel?: number
  giftLevelName?: string
  giftLevelNameEn?: string
  giftLevelIcon?: string
  /** JSON text of gradient stops. */
  giftLevelBgColor?: string
  /** The level's range of gift income, in USDT. The highest level has no maximum. */
  levelMinUAmount?: Amount
  levelMaxUAmount?: Amount
  totalReceivedUAmount?: Amount
  giftSenderLevelConfig?: SenderLevelConfig
}

export interface LevelConfig {
  level: number
  levelNameZh?: string
  levelNameEn?: string
  startRange?: Amount
  endRange?: Amount
  /** The creator's share of the price, as a fraction: for gifts paid with envelopes, and for gifts paid in Brix. */
  yaroGiftCommission?: Amount
  brixGiftCommission?: Amount
}

export interface CreatorFigures {
  fansCount?: number
  articleCount?: number
  conferenceCount?: number
  liveRoomCount?: number
}

export interface CreatorEarnings {
  /** In USD. */
  giftReceivedU?: Amount
  /** Gift envelopes: all that were received, and those that can still be exchanged. */
  giftYaroReceived?: Amount
  yaroBalance?: Amount
  giftBrixReceived?: Amount
}

export interface Giver {
  giveUserId: Id
  giveUserAddress?: string
  popularityScore?: number
}

export interface RankedUser {
  userId: Id
  userAddress?: string
  rank?: number
  popularityScore?: number
}

export interface WeekRank {
  /** In USD. */
  prizePool?: Amount
  endTime?: Moment
  systemTime?: Moment
  previousPeriodsList?: RankedUser[]
  currentRanksList?: RankedUser[]
  userRankInfo?: RankedUser
}

export interface RankedGroup {
  groupId: Id
  popularityScore?: number
}

export interface GiftIncomeBill {
  id: Id
  /** The income from the gift, and the part that the user has received. They differ if an agency settles the income. */
  amount?: Amount
  receivedAmount?: Amount
  receivedCoinType?: number
  giftOrderId?: Id
  giftOrderDetailId?: Id
  mcnId?: Id
  mcnName?: string
  createAt?: Moment
}

export interface NamedGift {
  giftName?: string
  giftNameEn?: string
  giftQuantity?: number
}

/** Income from a gift that was sent during a viewer's call in a broadcast. */
export interface ConnectionCommission extends NamedGift {
  id: Id
  commissionAmount?: Amount
  coinType?: number
  createAt?: Moment
  sendUserId?: Id
  sendUserDisplayName?: string
  liveConnectionViewer?: Id
  liveConnectionViewerDisplayName?: string
  liveId?: Id
}

export interface Receiver {
  userId: Id
  displayName?: string
}

/** The sender's whole order, or one receiver's part of it. */
export interface GiftOrder extends NamedGift {
  giftOrderId?: Id
  giftOrderDetailId?: Id
  imageUrl?: string
  /** Where the gift was sent: a `GiftScene`, and the id of that meeting, post, article or broadcast. */
  giftType?: number
  belongId?: Id
  createTime?: Moment
  popularityScore?: number
  receivedAmount?: Amount
  receivedCoinType?: number
  senderUserId?: Id
  payAmount?: Amount
  payCoinType?: number
  /** The value of one coin of `payCoinType`, in USDT. */
  payCoinRate?: Amount
  userInfos?: Receiver[]
}

export interface GiftSummary {
  totalPopularity?: number
  giftEnvelopeReceived?: Amount
  giftBrixReceived?: Amount
  giftEnvelopeSend?: Amount
  giftBrixSend?: Amount
}

export interface GiftEnvelopeInfo {
  balance?: Amount
  min?: Amount
  giftYaroPrice4Brix?: Amount
  giftYaroPrice4U?: Amount
  supportCoinTypes?: string[]
}

export interface GiftEnvelopeCalcItem {
  receiveAmount?: Amount
  feeRate?: Amount
}

export interface GiftEnvelopeCalc {
  giftEnvelopExchangeCalcUsdt?: GiftEnvelopeCalcItem
  giftEnvelopExchangeCalcBrix?: GiftEnvelopeCalcItem
}

export interface GiftEnvelopeExchangeOrder {
  id: Id
  coinType?: number
  coinSymbol?: string
  coinReceiveAmount?: Amount
  /** The number of gift envelopes that were exchanged. */
  originAmount?: Amount
  createAt?: Moment
  feeRate?: Amount
  /** The price of one gift envelope, in Brix and in USDT. */
  brixRate?: Amount
  urate?: Amount
}

export interface LiveRoomRecord {
  id: Id
  roomTitle?: string
  startTime?: Moment
  createAt?: Moment
  roomMaxOnline?: number
  roomMaxJoiner?: number
  /** In USD. */
  giftIncomeAmount?: Amount
}

export interface LiveRoomSummary {
  id: Id
  roomTitle?: string
  roomBg?: string
  startTime?: Moment
  stopTime?: Moment
}

export interface LiveRoomData {
  /** In USD. */
  streamerJournalAmount?: Amount
  giftJournalYaro?: Amount
  giftJournalBrix?: Amount
  giftSenders?: number
  roomMaxOnline?: number
  roomMaxJoiner?: number
  roomTotalLike?: number
  commissionYaro?: Amount
  commissionBrix?: Amount
  viewerConnectionCount?: number
  streamerConnectionCount?: number
}

export interface LiveAudienceRow {
  userId: Id
  popularityScore?: number
  portrait?: string
  displayName?: string
  giveGiftLevel?: number
  levelIcon?: string
  isFans?: boolean
  /** JSON text of a `UserExtra`. */
  extra?: string
}

/** The agency (MCN) that the user belongs to. Without `mcnId`, there is none. */
export interface McnBelong {
  mcnId?: Id
  mcnName?: string
}

export interface McnContractInfo {
  /** No new agency can be signed until `lockExpireAt`. */
  locked?: boolean
  lockExpireAt?: Moment
  effectiveContractCount?: number
}

export interface McnContract {
  id: Id
  mcnName?: string
  /** 1 = in effect, 2 = terminated. */
  contractStatus?: number
  startTime?: Moment
  endTime?: Moment
  terminateTime?: Moment
  /** How the contract ended: 0 = by the agency, 1 = by the platform, 3 = it expired. */
  operateType?: number
  /** The anchor's share of a gift's price, as a fraction. */
  divideRate?: Amount
  mcnUserPortrait?: string
  mcnUserDisplayName?: string
  mcnUserAddress?: string
}
