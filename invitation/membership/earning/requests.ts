import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { get, getBy, post, postTo } from '#shell/server'

export interface FinancePortfolio {
  id: Id
  /** The term in days. */
  duration?: number
  /** The yearly rate as a fraction. */
  apr?: Amount
  minDepositAmount?: Amount
  /** The amount that can still be deposited into this product. */
  remindDepositAmount?: Amount
  remark?: string
  remarkEn?: string
}

export interface DepositOrder {
  portfolioId: Id
  depositAmount: number
}

export interface DepositDates {
  createAt?: Moment
  interestStartDate?: Moment
  interestEndDate?: Moment
  /** When the redeemed money arrives or arrived. */
  redeemedIncomeAt?: Moment
}

export interface DepositQuote extends DepositDates {
  expectedReturnAmount?: Amount
}

/**
 * The terms of an early redemption. The first tier applies until `holdLockPercent` of the term has passed, the second tier
 * after that.
 */
export interface RedeemFeeTier {
  holdLockPercent?: Amount
  /** Whether the user gets the reward earned so far. */
  rewardFee?: boolean | number
  redeemFeeRate?: Amount
}

export interface FinanceHolding extends DepositDates {
  id: Id
  portfolioId?: Id
  depositAmount?: Amount
  apr?: Amount
  duration?: number
  holdDuration?: number
  depositStatus?: number
  redeemDate?: Moment
  /** The reward that the user gets at maturity. */
  interest?: Amount
  /** The reward that was paid with the redemption. */
  redeemInterest?: Amount
  isRewardInterest?: boolean | number
  /** The amount that the user would get for redeeming the deposit now. */
  estimatedIncomeAmount?: Amount
  realIncomeAmount?: Amount
  redeemFee?: Amount
  redeemFeeRate?: Amount
  freeWithdrawAmount?: Amount
  /** 1 = redeemed early. */
  redeemType?: number
}

export interface FinanceStatistics {
  allFinanceAmount?: Amount
  allWaitRedeemCount?: number
  allInterestAmount?: Amount
}

export interface HoldingQuery extends PageQuery {
  holderStatus: number
  coinType: number
}

export const FinanceMenuApi = alwaysList(postTo<FinancePortfolio[]>('/finance/portfolio/list/'))
export const ExpectedApi = post<DepositQuote, DepositOrder>('/finance/pre/submit/deposit')
export const FinanceJoinApi = post<Id, DepositOrder>('/finance/submit/deposit')
export const RedeemRuleApi = alwaysList(get<RedeemFeeTier[]>('/finance/holder/redeem/config'))
export const FinanceStatisticsApi = getBy<FinanceStatistics>('/finance/statistics/')
/** The `holderStatus` in the query: 1 = current deposits, 2 = deposits that can be redeemed. */
export const FinanceHoldPageApi = post<PageResult<FinanceHolding>, HoldingQuery>('/finance/user/holder/page')
/** The `holderStatus` in the query: 0 = all deposits, 1 = ongoing ones, 2 = ended ones. */
export const UserJoinRecordApi = post<PageResult<FinanceHolding>, HoldingQuery>('/finance/user/all/holder/page')
export const FinanceDetailApi = getBy<FinanceHolding>('/finance/user/holder/')
const redeem = getBy<unknown>('/finance/holder/redeem/')

/** The time at which each deposit was redeemed, by deposit id. Contains only redemptions since the page set was opened. */
export const redeemedAt = new Map<string, number>()

/** Redeems the deposit, although it is a GET request. */
export async function FinanceRedeemApi(id: Id) {
  await redeem(id)
  redeemedAt.set(String(id), Date.now())
}
