import type { Amount, Id, Moment } from '#common'

/** What the server tells of stakes. A rate is a yearly one, as a fraction: 0.12 is 12 %. */

export interface PledgePackage {
  id: Id
  pledgeType?: number
  rate?: Amount
  /** The smallest amount. */
  pledgeLimit?: Amount
  /** In months of 30 days; none where the user chooses the term. */
  pledgeTime?: number | null
  customPackage?: boolean
  /** A term of the user's own is longer than so many days. */
  limitPledgeDay?: number
  zhDesc?: string
  enDesc?: string
}

export interface PledgeConfig {
  list?: PledgePackage[]
  /** The Brix that the user may still stake. */
  remainPledgeAmount?: Amount
}

export const PledgeStatus = { running: 0, matured: 1, redeeming: 2, credited: 3, reinvested: 4, upgraded: 5 } as const
export const PledgeMethod = { joined: 0, reinvested: 1, upgraded: 2 } as const

export interface PledgeOrder {
  id: Id
  pledgeType?: number
  pledgeMethod?: number
  pledgeStatus?: number
  pledgeAmount?: Amount
  /** The whole term, and the days of it that have been paid. */
  pledgeDays?: Amount
  issueDays?: Amount
  rate?: Amount
  /** The reward paid so far, and that of the whole term. */
  issueAmount?: Amount
  needIssueAmount?: Amount
  customPackage?: boolean
  /** It can't be upgraded. */
  falsePledge?: boolean
  createAt?: Moment
  endTime?: Moment
  redeemTime?: Moment
  redeemSuccessTime?: Moment
  /** When it was re-invested or upgraded. */
  updateAt?: Moment
  /** The order that it came from, and those that it turned into. */
  originalRecordId?: Id
  rerunId?: Id
  upgradeId?: Id
  /** The fee-free withdrawal quota that it brought; `freeWithdrawQuota` is the older field. */
  feeQuotaGranted?: boolean
  grantedFeeQuotaAmount?: Amount | null
  freeWithdrawQuota?: Amount
  quotaRecordId?: Id
}

export interface PledgeRule {
  /** The longest term of the user's own. */
  pledgeUpperLimitDay?: number
  /** So old an order must be for an upgrade. */
  upgradeIntervalDay?: number
  /** The end of today's settlement, during which nothing is upgraded. */
  banedTime?: Moment
  systemTime?: Moment
}

export interface PledgeTypeSummary {
  pledgeType: number
  customPackage?: boolean
  month?: number | null
  currentPledge?: Amount
  todayReward?: Amount
  totalAmount?: Amount
}

export interface PledgeCurrent {
  pledgeVos?: PledgeTypeSummary[]
  waitRedeemCount?: Amount
}

export interface PledgeRewardCount {
  totalReward?: Amount
  currentPledge?: Amount
  totalPledge?: Amount
}

export interface LevelColours {
  /** "#38BDF8" */
  color?: string
  /** "56, 189, 248" */
  colorRgb?: string
}

export interface PledgeLevelInfo extends LevelColours {
  level?: number
  currentPledgeAmount?: Amount
  /** The amount at which the level ends. */
  maxLimit?: Amount
  /** The nearest maturity, until which the level holds. */
  lastDqDate?: Moment
  voteWeight?: Amount
}

export interface PledgeLevelConfig extends LevelColours {
  level: number
  voteWeight?: Amount
  minAcquire?: Amount
}

export interface PledgeIssueRecord {
  id: Id
  issueDate?: Moment
  issueAmount?: Amount
}

export interface NewPledge {
  amount: number
  pledgeType: number
  /** Only for a term of the user's own. */
  pledgeDay?: number
}

/** A package as the user has chosen it: by its id and its term. What the server says of it may move. */
export interface PackageChoice {
  packageId: Id
  days: number
  terms: { gets: Amount; item: PledgePackage }
}

/** An order, and the package into which the user would move it. */
export interface Change extends PackageChoice {
  recordId: Id
}

/** What the sheet that chooses a package gives to its page. */
export interface Chooser {
  change?: Change
  /** Waits for terms on their way, and loads those that are older than so many milliseconds. */
  ensure: (maxAge?: number) => Promise<boolean>
}

/** A change, as it travels. */
export interface PledgeChange {
  pledgeType: number
  /** Days for a term of the user's own, else the package's months. */
  pledgeDay: number
  recordId: Id
}

/** Over all earning products, in USD. */
export interface EarnTotals {
  allFinanceAmount?: Amount
  allInterestAmount?: Amount
  allFinanceHoldingOrders?: number
}
