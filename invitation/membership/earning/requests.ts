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

/** Terms of an early redemption. The first tier holds for deposits up to `holdLockPercent` of the term, the second after that. */
export interface RedeemFeeTier {
  holdLockPercent?: Amount
  /** Whether the reward earned so far is paid. */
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
  /** The reward at maturity. */
  interest?: Amount
  /** The reward paid with the redemption. */
  redeemInterest?: Amount
  isRewardInterest?: boolean | number
  /** What the user would get for redeeming it now. */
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
/** `holderStatus`: 1 = current deposits, 2 = those that can be redeemed. */
export const FinanceHoldPageApi = post<PageResult<FinanceHolding>, HoldingQuery>('/finance/user/holder/page')
/** `holderStatus`: 0 = all, 1 = ongoing, 2 = ended. */
export const UserJoinRecordApi = post<PageResult<FinanceHolding>, HoldingQuery>('/finance/user/all/holder/page')
export const FinanceDetailApi = getBy<FinanceHolding>('/finance/user/holder/')
const redeem = getBy<unknown>('/finance/holder/redeem/')

/** When deposits were redeemed since the page set was opened, by deposit id. */
export const redeemedAt = new Map<string, number>()

/** Redeems the deposit, although it is a GET request. */
export async function FinanceRedeemApi(id: Id) {
  await redeem(id)
  redeemedAt.set(String(id), Date.now())
}
