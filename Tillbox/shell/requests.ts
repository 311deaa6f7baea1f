import type { Amount, CoinConfig, FunctionSwitch, Id, UserTsfInfo } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { get, post, postBare } from './server'

/** The user's Brix account: balance, income from Vemm points, and status of the charging station. */
export interface GralBalance {
  brixBalance: Amount
  transVemmAmount: Amount
  activeTsAmount: Amount
  userBrixActiveStatus: boolean
  exchangeOrderStatus: number
  hasPledgeDevoted: boolean
  exchangeCount?: number
}

export interface Inviter {
  myInviterCode?: string
  /** The official account's code. */
  defaultCode?: string
  /** The code of the inviter that the user is bound to. */
  parentUserCode?: string
  parenetUserInfoVo?: { userId: Id; userAddress: string; createAt: number | string }
}

/** The terms of remittances, which are paid out in CNY. */
export interface RemittanceRule {
  /** The user id of the customer service. */
  userId?: Id
  /** As a fraction: 0.01 is 1 %. */
  feeRate?: Amount
  /** CNY for one USDT. */
  exchangeRate?: Amount
  /** The minimum remittance, the daily limit, and the amount sent today, in USDT. */
  limit?: Amount
  dailyLimit?: Amount
  todayWithdraw?: Amount
  /** In minutes. */
  alipayArrivalTime?: Amount
  bankcardArrivalTime?: Amount
}

/** The Brix that the user is given today. */
export interface DailyGift {
  giveStatus: boolean
  alreadyShow: boolean
  giveBrixAmount: Amount
}

export const brixBalance = post<GralBalance>('/gral/brix/dayTransVemm')
export const getTsfInfo = post<UserTsfInfo>('/user/tsf/info')
export const rechargeTrsBrixInfo = post<UserTsfInfo>('/user/tsf/info')
export const getCoinPrice = post<Amount, { coinId: string }>('/coin/price')
export const coin_list_config = alwaysList(post<CoinConfig[], { functionName: string }>('/user/coin/list'))
export const functionQuery = alwaysList(post<FunctionSwitch[]>('/function/h5/query'))
export const remittance_rule = post<RemittanceRule>('/remittance/rule')
export const getInviterInfoApi = postBare<Inviter>('/inviter/query')
export const remindBrixGive = get<DailyGift>('/gral/brix/remindBrixGive')
