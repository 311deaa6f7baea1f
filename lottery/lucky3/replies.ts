import type { Amount, Id } from '#common/server/records'
import type { Moment } from '#common/format/time'

/** Envelopes are the stake, one for each join. Wins are paid in lucky envelopes. */

/** Names a round: its day, and its number within that day. */
export interface RoundName {
  betPeriod: Id
  betPeriodRound: number
}

export interface Lucky3BetOption {
  betType: number
  betValue: string
  /** The lucky envelopes that a won join pays. */
  betRewardOdds: Amount
}

export interface JoinedOption extends Lucky3BetOption {
  betTimes: number
}

export interface Lucky3Round<Option = Lucky3BetOption> extends RoundName {
  /** The server's time at this reply. */
  currentTime: Moment
  betEndTime: Moment
  roundEndTime: Moment
  betConfigs?: Option[]
}

export interface Lucky3RandomPreset {
  id: Id
  randomTimes: number
  nameZh: string
  nameEn: string
}

export interface Lucky3DrawRecord extends RoundName {
  id: Id
  /** The three digits as JSON text. */
  drawNumber?: string
  drawExactSum?: string
  drawRange?: string
  drawSame?: string
}

export interface PriceQuestion {
  betAllTimes: number
  deductLuckyYaroAmount: number
}

export interface Lucky3BetPriceRule {
  needYaroAmount: Amount
  /** What is left to pay in envelopes after the deduction. */
  payYaroAmount: Amount
  /** The envelopes that the deduction covers. */
  deductYaroAmount: Amount
  deductEnable: boolean
  maxPayLuckyYaroAmount: Amount
  /** The envelopes that one lucky envelope covers. */
  luckyYaroPrice: Amount
}

export interface BetOrder extends RoundName {
  betType: number
  deductLuckyYaroAmount: number
  betRoundItemReqs: JoinedOption[]
}

export interface EnvelopeBalance {
  residualEnvelope: Amount
}

export interface LuckyYaroInfo {
  residualEnvelope: Amount
  totalEnvelope: Amount
  exchange: Amount
  /** In USDT. */
  freeWithdrawQuota: Amount
}

export interface LuckyYaroExchangeConfig {
  /** The least number for one exchange. */
  limit: Amount
  /** One lucky envelope in USDT. */
  utPrice: Amount
  usdtFeeRate: Amount
  brixFeeRate: Amount
  brix2UsdtRate: Amount
  /** One lucky envelope in Brix. */
  brixPrice: Amount
  supportCoinTypes?: string[]
}

/** A bet, an exchange for Brix, one for USDT, a claimed lucky3 reward, a claimed ticket reward. */
export type LuckyYaroBillType = 1 | 2 | 3 | 4 | 5

export interface LuckyYaroBill {
  id: Id
  createAt: Moment
  billType: LuckyYaroBillType
  /** 1 = gained. */
  operationType: number
  quantity: Amount
  betType?: number
  /** The claim of a ticket reward. */
  associationId?: Id
  extra?: Partial<RoundName> & {
    /** The bet. */
    id?: Id
    betDeductYaroAmount?: Amount
    quantity?: Amount
    /** 1 = Brix, otherwise USDT. */
    exchangeCoin?: number
    exchangeFeeRate?: Amount
    exchangeUtRate?: Amount
    utRate?: Amount
    actualExchangeAmount?: Amount
    withdrawQuota?: Amount
  }
}

export interface Lucky3RewardSummary {
  worthUsdt: Amount
  winLuckyYaro: Amount
  remainEnvelope: Amount
}

export interface Lucky3TypeStatistics {
  worthUsdt: Amount
  betTypeAllTimes: number
  betTypeWinTimes: number
}

export interface Lucky3BetRecord extends RoundName {
  id: Id
  createAt: Moment
  winStatus: boolean
  betAllTimes: number
}

export interface Lucky3BetDetailItem {
  betValue: string
  betTimes: number
  winStatus: boolean
  betWinYaroAmount: Amount
  /** Lucky value, given for an option that lost. */
  luckyPoints?: Amount
}

export interface Lucky3BetDetail extends Omit<Lucky3BetRecord, 'id'> {
  betPayYaroAmount: Amount
  betDeductYaroAmount?: Amount
  /** Not drawn yet. */
  currentRound: boolean
  betDetails?: Lucky3BetDetailItem[]
}

/** Waits to be claimed, claimed, expired. */
export type Lucky3WinRecordStatus = 0 | 1 | 2

export interface Lucky3WinRecord extends RoundName {
  winLuckyYaroAmount: Amount
  createAt: Moment
  recordStatus: Lucky3WinRecordStatus
  receiveTimeout: Moment
}

export interface Lucky3ClaimItem {
  betType: number
  betValue: string
  /** The joins on this option. */
  betAllTimes: number
  betAllWin: Amount
}

export interface Lucky3WinItem extends Lucky3ClaimItem {
  /** The joins on all options of this type. */
  betTotalTimes: number
}

export interface Lucky3WinDetail extends Lucky3WinRecord {
  id: Id
  receiveStatus: boolean
  receiveAt?: Moment
  betAllTimes: number
  shareStatus: boolean
  winRecords?: Lucky3WinItem[]
}

export interface Lucky3Winner {
  portrait: string
  displayName: string
  winLuckyYaroAmount: Amount
}
