import type { Amount, Id } from '#common/server/records'
import type { Moment } from '#common/format/time'

/**
 * In lucky3, players bet on the three digits of the next draw. They choose one or more options, and how many times to
 * bet on each. Each time costs one envelope, and the code calls it a "join". Wins are paid in lucky envelopes.
 */

/** Identifies a round: the day, and the number of the round on that day. */
export interface RoundName {
  betPeriod: Id
  betPeriodRound: number
}

export interface Lucky3BetOption {
  betType: number
  betValue: string
  /** How many lucky envelopes the user gets for each time they have bet on this option, if it wins. */
  betRewardOdds: Amount
}

export interface JoinedOption extends Lucky3BetOption {
  betTimes: number
}

export interface Lucky3Round<Option = Lucky3BetOption> extends RoundName {
  /** The server's time when it sent the reply. */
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
  /** The three digits, as a JSON array. */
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
  /** The price in envelopes after the deduction. */
  payYaroAmount: Amount
  /** By how much the used lucky envelopes reduce the price, in envelopes. */
  deductYaroAmount: Amount
  deductEnable: boolean
  maxPayLuckyYaroAmount: Amount
  /** How many envelopes one lucky envelope is worth. */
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
  /** The amount that the user can withdraw without a fee, in USDT. */
  freeWithdrawQuota: Amount
}

export interface LuckyYaroExchangeConfig {
  /** The smallest number of lucky envelopes that can be exchanged at once. */
  limit: Amount
  /** The price of one lucky envelope in USDT. */
  utPrice: Amount
  usdtFeeRate: Amount
  brixFeeRate: Amount
  brix2UsdtRate: Amount
  /** The price of one lucky envelope in Brix. */
  brixPrice: Amount
  supportCoinTypes?: string[]
}

/** 1 bet, 2 exchange for Brix, 3 exchange for USDT, 4 claimed lucky3 reward, 5 claimed ticket reward. */
export type LuckyYaroBillType = 1 | 2 | 3 | 4 | 5

export interface LuckyYaroBill {
  id: Id
  createAt: Moment
  billType: LuckyYaroBillType
  /** 1 for income, otherwise an expense. */
  operationType: number
  quantity: Amount
  betType?: number
  /** The id of the claimed ticket reward. */
  associationId?: Id
  extra?: Partial<RoundName> & {
    /** The id of the bet. */
    id?: Id
    betDeductYaroAmount?: Amount
    quantity?: Amount
    /** The coin that the user got: 1 for Brix, otherwise USDT. */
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
  /** The lucky value that the user gets if the option loses. */
  luckyPoints?: Amount
}

export interface Lucky3BetDetail extends Omit<Lucky3BetRecord, 'id'> {
  betPayYaroAmount: Amount
  betDeductYaroAmount?: Amount
  /** True until the round has been drawn. */
  currentRound: boolean
  betDetails?: Lucky3BetDetailItem[]
}

/** 0 not claimed yet, 1 claimed, 2 expired. */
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
  /** How many times the user has bet on this option. */
  betAllTimes: number
  betAllWin: Amount
}

export interface Lucky3WinItem extends Lucky3ClaimItem {
  /** How many times the user has bet on all options of this bet type together. */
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
