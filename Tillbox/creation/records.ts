import type { Amount, Id, Moment } from '#common'

/** What the server tells of creators, their gifts and their broadcasts. Coin types: see `coins.ts`. */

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
  /** The level's range of gift income, in USDT; the highest has no end. */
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
  /** The creator's shares of a gift's price, as fractions. */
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
  /** Gift envelopes: all that came, and those that are left. */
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
  /** What the gift brought in; an agency settles a part of it. */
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

/** Earned from a gift that was given while a viewer was linked up. */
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
  /** A `GiftScene`, and the meeting, post, article or broadcast of that scene. */
  giftType?: number
  belongId?: Id
  createTime?: Moment
  popularityScore?: number
  receivedAmount?: Amount
  receivedCoinType?: number
  senderUserId?: Id
  payAmount?: Amount
  payCoinType?: number
  /** USDT for one of the coin that was paid. */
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
  /** The gift envelopes given up. */
  originAmount?: Amount
  createAt?: Moment
  feeRate?: Amount
  /** Brix and USDT for one gift envelope. */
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

/** The agency (MCN) that the user belongs to; without `mcnId`, none. */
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
  /** Who ended it: 0 = the agency, 1 = the platform, 3 = its term. */
  operateType?: number
  /** The anchor's share of a gift's price, as a fraction. */
  divideRate?: Amount
  mcnUserPortrait?: string
  mcnUserDisplayName?: string
  mcnUserAddress?: string
}
