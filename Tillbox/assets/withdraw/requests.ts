import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { get, post, postId, postTo } from '#shell/server'

/** What Brix may be withdrawn as. */
export interface WithdrawTarget {
  /** "1" for the coin that is released month by month; empty for plain Brix on the chain. */
  id?: Id | null
  toSymbolName: string
  /** The fee rate as a fraction, of the released coin only. */
  txRate?: Amount
  minLimit?: Amount
  maxAmount?: Amount
}

export interface WithdrawRule {
  chainId: Id
  /** Per withdrawal; absent or zero means no limit. */
  minLimit?: Amount
  maxAmount?: Amount
  /** What the asked amount pays, after the fee-free quota. */
  feeAmount?: Amount
  originalFeeAmount?: Amount
  /** The fee rate as a fraction: 0.005 is 0.5 %. */
  txRate?: Amount
  /** For Brix and the released coin only. */
  toCoinConfigVOS?: WithdrawTarget[] | null
}

export interface WithdrawRuleQuery {
  coinType: number
  amount?: Amount
  toCoinConfigId?: Id
}

/** What can be withdrawn of a coin without a fee. */
export interface FreeQuota {
  quota?: Amount
  /** All that was ever gained. */
  totalQuota?: Amount
}

export interface WithdrawOrder {
  id: Id
  /** The coin type. */
  coin: number
  token?: string | null
  /** What it was withdrawn as, where that is another coin. */
  toToken?: string
  imgUrl?: string
  /** Applied for. */
  originAmount: Amount
  /** Arrived, after the fee. */
  amount?: Amount
  /** The fee that the fee-free quota has saved. */
  reductionFee?: Amount
  /** Negative for TRON networks. */
  chainId?: number
  chainName?: string
  /** In hexadecimal form. */
  userAddress?: string
  txHash?: string
  /** 0 = to a chain, 1 = released month by month. */
  orderType: number
  /** See `withdrawStatus`. */
  withdrawStatus?: number
  /** The release order of a withdrawal that is released month by month. */
  releaseId?: Id
  createAt?: Moment
}

/** What the host needs to sign a withdrawal. The pages hand it on whole. */
export interface WithdrawSignData {
  /** The id of the order. */
  nonce?: Id
  coinSymbol?: string
  coinSymbolUrl?: string
  [field: string]: unknown
}

export interface WithdrawSubmitResult {
  /** 1 = released month by month. */
  orderType?: number
  orderId?: Id
  /** Of an order that is released month by month: 1 created, 0 waiting for review. */
  withdrawStatus?: number
  coinType?: number
  /** There when the host is to sign at once. */
  withDrawSignVo?: WithdrawSignData | null
}

/** What the user has withdrawn to be released month by month. */
export interface ReleaseStatistics {
  /** The coin that the released amounts are paid in. */
  coinType?: number
  coinSymbol?: string
  logo?: string
  /** Still to be released. */
  waitReleaseAmount?: Amount
  releaseAmount?: Amount
  /** Released and not claimed yet. */
  waitReceiveAmount?: Amount
  pledgeAmount?: Amount
  receiveAmount?: Amount
}

export interface ReleaseOrder {
  id: Id
  /** 0 = releasing, 1 = ended, 2 = frozen. */
  pledgeStatus: number
  pledgeAmount?: Amount
  releaseAmount?: Amount
  createAt?: Moment
}

export const withdrawRule = post<WithdrawRule, WithdrawRuleQuery>('/withdraw/rule')
export const getWithDraw = post<PageResult<WithdrawOrder>, PageQuery & { coinType: number; withdrawStatus?: number[] }>(
  '/withdraw/list',
)
export const submitWithdraw = post<WithdrawSubmitResult, { amount: Amount; coinType: number; toCoinConfigId?: Id }>(
  '/withdraw/tx/submit',
)
export const withdrawDetail = postId<WithdrawOrder>('/withdraw/detail/')
export const withdrawSign = postId<WithdrawSignData>('/withdraw/tx/sign/')
const gasDetail = postTo<{ gasLimit?: Id }>('/chain/gas/detail/')
export const chainGasDetail = (chainId: Id) => gasDetail(chainId, {})

export const WithdrawQuota = (coinType: Id = 2) =>
  get<FreeQuota>(`/free/withdraw/quota/query?coinType=${encodeURIComponent(coinType)}`)()

export const WDPledgeStatistic = post<ReleaseStatistics>('/withdraw/pledge/statistics')
export const WDPledgeList = post<PageResult<ReleaseOrder>, PageQuery & { pledgeStatus?: number }>(
  '/withdraw/pledge/list',
)
