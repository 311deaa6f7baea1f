import type { Amount, Id, Moment } from '#common'

/** The server's records of stakes. Rates are yearly and fractions: 0.12 is 12 %. */

export interface PledgePackage {
  id: Id
  pledgeType?: number
  rate?: Amount
  /** The minimum amount of a stake. */
  pledgeLimit?: Amount
  /** The term in months of 30 days. Missing if the user chooses the term. */
  pledgeTime?: number | null
  customPackage?: boolean
  /** A custom term must be longer than this, in days. */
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
  /** The days of the whole term, and those already paid out. */
  pledgeDays?: Amount
  issueDays?: Amount
  rate?: Amount
  /** The reward paid out so far, and the reward of the whole term. */
  issueAmount?: Amount
  needIssueAmount?: Amount
  customPackage?: boolean
  /** The platform has declared this order invalid. It can't be upgraded. */
  falsePledge?: boolean
  createAt?: Moment
  endTime?: Moment
  redeemTime?: Moment
  redeemSuccessTime?: Moment
  /** When the order was re-invested or upgraded. */
  updateAt?: Moment
  /** The order from which this one was made, and the orders that were made from it. */
  originalRecordId?: Id
  rerunId?: Id
  upgradeId?: Id
  /**
   * Whether the order came with a quota for withdrawals without a fee, and how much. Some answers send the amount as
   * `freeWithdrawQuota`.
   */
  feeQuotaGranted?: boolean
  grantedFeeQuotaAmount?: Amount | null
  freeWithdrawQuota?: Amount
  quotaRecordId?: Id
}

export interface PledgeRule {
  /** The longest custom term, in days. */
  pledgeUpperLimitDay?: number
  /** How old an order must be for an upgrade, in days. */
  upgradeIntervalDay?: number
  /** When today's settlement of rewards ends. Until then, no order can be upgraded. */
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
  /** Such as "#38BDF8". */
  color?: string
  /** The same colour as red, green and blue, such as "56, 189, 248". */
  colorRgb?: string
}

export interface PledgeLevelInfo extends LevelColours {
  level?: number
  currentPledgeAmount?: Amount
  /** The staked amount at which the level ends. */
  maxLimit?: Amount
  /** When the first of the running orders matures. The level is valid until then. */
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
  /** The days of a custom term. Missing for a fixed package. */
  pledgeDay?: number
}

/** The package and the term that the user has chosen. `terms` comes from the server and may change at any time. */
export interface PackageChoice {
  packageId: Id
  days: number
  terms: { gets: Amount; item: PledgePackage }
}

/** An order, and the package that the user wants to move it into. */
export interface Change extends PackageChoice {
  recordId: Id
}

/** What a sheet for choosing a package exposes to its page. */
export interface Chooser {
  change?: Change
  /** Waits for the packages if they are loading, and loads them again if they are older than `maxAge` milliseconds. */
  ensure: (maxAge?: number) => Promise<boolean>
}

/** The body of the request that moves an order into another package. */
export interface PledgeChange {
  pledgeType: number
  /** The days of a custom term, or the months of a fixed package. */
  pledgeDay: number
  recordId: Id
}

/** Totals of all earning products, in USD. */
export interface EarnTotals {
  allFinanceAmount?: Amount
  allInterestAmount?: Amount
  allFinanceHoldingOrders?: number
}
