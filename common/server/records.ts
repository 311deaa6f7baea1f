/** Records of the platform server that several page sets read. Amounts come as decimal texts or numbers. */
export type Amount = string | number

export type Id = string | number

export interface ApiEnvelope<Result = unknown> {
  /** 0 = success, 13 = the session is no longer valid, anything else = refused, with the reason in `message`. */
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
  /** Available. */
  balance: Amount
  freezeBalance: Amount
  total: Amount
  /** In USD. */
  totalWorth: Amount
  imgUrl: string
  /** What is frozen, by its cause: by the platform, in earning, in a stake and its earnings. */
  systemFrozenBalance?: { frozenAmount?: Amount }
  currentPledge?: { pledgeAmount?: Amount }
  financeUsdtAmount?: Amount
  falsePledge?: { pledgeAmount?: Amount; rewardAmount?: Amount }
}

/** A token that the platform supports. Flags are 1 where the token is offered for that function. */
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
