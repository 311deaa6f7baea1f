import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { get, post, postId, postTo } from '#shell/server'

/** A coin that Brix can be withdrawn as. */
export interface WithdrawTarget {
  /** "1" for the coin that is released month by month; empty for plain Brix on the chain. */
  id?: Id | null
  toSymbolName: string
  /** The fee rate as a fraction. Only sent for the coin that is released month by month. */
  txRate?: Amount
  minLimit?: Amount
  maxAmount?: Amount
}

export interface WithdrawRule {
  chainId: Id
  /** The limits for one withdrawal. Missing or 0 means that there is no limit. */
  minLimit?: Amount
  maxAmount?: Amount
  /** The fee for the requested amount, reduced by the fee-free quota. */
  feeAmount?: Amount
  /** The fee without the reduction by the fee-free quota. */
  originalFeeAmount?: Amount
  /** The fee rate as a fraction: 0.005 is 0.5 %. */
  txRate?: Amount
  /** The coins that the user can choose to receive. Only sent for Brix and for the coin that is released month by month. */
  toCoinConfigVOS?: WithdrawTarget[] | null
}

export interface WithdrawRuleQuery {
  coinType: number
  amount?: Amount
  toCoinConfigId?: Id
}

/** The fee-free quota of a coin. */
export interface FreeQuota {
  /** The amount that can be withdrawn without a fee. */
  quota?: Amount
  /** The sum of all quota that the user has ever gained. */
  totalQuota?: Amount
}

export interface WithdrawOrder {
  id: Id
  /** The coin type. */
  coin: number
  token?: string | null
  /** The coin that is paid out, if it differs from the withdrawn coin. */
  toToken?: string
  imgUrl?: string
  /** The requested amount. */
  originAmount: Amount
  /** The amount that arrives, after the fee. */
  amount?: Amount
  /** The part of the fee that is waived because of the fee-free quota. */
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

/** What the host needs to sign a withdrawal. The pages pass it on unchanged. */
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
  /** Only for an order that is released month by month: 1 = created, 0 = waiting for review. */
  withdrawStatus?: number
  coinType?: number
  /** Only sent if the host should sign the withdrawal at once. */
  withDrawSignVo?: WithdrawSignData | null
}

/** The totals of all Brix withdrawals that are released month by month. */
export interface ReleaseStatistics {
  /** The coin that the released amounts are paid in. */
  coinType?: number
  coinSymbol?: string
  logo?: string
  /** The amount that is still to be released. */
  waitReleaseAmount?: Amount
  releaseAmount?: Amount
  /** The amount that has been released, but not claimed yet. */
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
