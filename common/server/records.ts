/** Records of the server that several page sets use. */

/** An amount as the server sends it: a decimal number, often as text. Calculate with `decimal()` only. */
export type Amount = string | number

export type Id = string | number

export interface ApiEnvelope<Result = unknown> {
  /** 0 = success, 13 = the session has expired, all others = refused for the reason in `message`. */
  code: number
  message?: string
  result?: Result
}

export interface PageQuery {
  pageNum: number
  pageSize: number
}

export interface PageResult<Row> {
  list: Row[]
  total: number
}

/** The user's Brix and USDT balances. */
export interface UserTsfInfo {
  brixBalance?: Amount
  usdtBalance?: Amount
  brixFreezeBalance?: Amount
  usdtFreezeBalance?: Amount
  minAmount?: Amount
  feeRate?: Amount
}

export interface FunctionSwitch {
  functionCode: string
  enable: boolean
}

export interface CoinBalance {
  coinType: number
  /** The available balance. */
  balance: Amount
  freezeBalance: Amount
  total: Amount
  /** In USD. */
  totalWorth: Amount
  imgUrl: string
  /** Frozen by the platform. */
  systemFrozenBalance?: { frozenAmount?: Amount }
  /** Frozen as a Brix stake. */
  currentPledge?: { pledgeAmount?: Amount }
  /** Frozen in fixed-term earning with USDT. */
  financeUsdtAmount?: Amount
  /** A frozen stake and its frozen earnings. */
  falsePledge?: { pledgeAmount?: Amount; rewardAmount?: Amount }
}

/** A token that the platform supports. `recharge` and the flags after it are 1 if the token can be used for that function. */
export interface CoinConfig {
  coinType: number
  symbolName: string
  coinSymbol: string
  coinSymbolUrl: string
  /** The coin's full name. */
  currency?: string
  /** Negative for TRON chains. */
  chainId: number
  chainName?: string
  tokenAddress: string
  /** 1 = popular, 2 = for Cities only. */
  coinBelong: number
  recharge?: number
  withDraw?: number
  swap?: number
  tsf?: number
  redPack?: number
  redPacketArticle?: number
  redPacketGame?: number
  redPacketGroup?: number
  redPacketConference?: number
  redPacketActivity?: number
  userBalanceInfoVo?: CoinBalance
}
