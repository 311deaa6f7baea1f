import { alwaysList, type Amount, type Id, type Moment } from '#common'
import { get, getBy, post, postTo } from '#shell/server'
import { walletServerClient } from '#shell/walletServer'

export interface CreatedCityRow {
  id: Id
  cityName?: string
  cityCode?: string
  logo?: string
  certLogo?: string
  /** The number of linked tokens. */
  relationCount?: number
  /** The number of tokens that can still be linked. */
  remindCount?: number
}

export interface CoinChain {
  chainId: Id
  chainName?: string
  chainLogoUrl?: string
  chainBaseLogoUrl?: string
  chainCode?: string
}

export interface ChainContract extends CoinChain {
  contract: string
}

/** The data that a token's chain has about it. */
export interface CoinInfo {
  coin_name?: string
  coin_symbol?: string
  coin_decimal?: Amount
  /** The supply in the token's smallest unit. */
  coin_total_supply?: Amount
}

/** The fields of a token application that the applicant fills in. */
export interface TokenFacts {
  logo: string
  symbol: string
  issuanceVolume: string
  circulatingSupply: string
  webLink: string
  /** 1 = traded on an exchange. */
  circulation: number
  information: string
}

export interface CoinSubmission extends TokenFacts {
  cityId: Id
  chainId: Id
  tokenAddress: string
  /** The token's name. */
  currency: string
  /** The token's number of decimals. */
  deliver: Amount
}

export const CoinApplyStatus = { inReview: 1, approved: 2, denied: 3 } as const

export interface CoinApplication extends Partial<CoinSubmission> {
  id?: Id
  applyStatus?: number
  remark?: string
  createAt?: Moment
  auditAt?: Moment
  cityName?: string
  cityLogo?: string
  chainName?: string
  chainLogo?: string
  /** The type of the token's coin in the wallet, if it has one. */
  coinType?: number
  userAddress?: string
  /** 1 = a popular token of the platform. */
  coinBelong?: number
}

/** What the platform already knows about a contract: its listed token, or an application that is in review. */
export interface ContractMatch {
  associateToken?: CoinApplication
  applyingToken?: CoinApplication
}

export interface CityCoinLink {
  id: Id
  logo?: string
  symbol?: string
  currency?: string
  citySupport?: boolean
  enabled?: boolean
}

export const myCreateCity = alwaysList(post<CreatedCityRow[], { id?: Id }>('/city/myCreateCity'))
export const coinChains = alwaysList(get<CoinChain[]>('/city/coin/chains'))
const checkContract = postTo<CoinApplication>('/city/coin/check/')
export const coinCheck = (address: string) => checkContract(address, {})
export const coinApplyIntroLength = get<number>('/city/coin/apply/intro/length')
/** Returns true if the City has an application in review. */
export const coinApplyCheck = post<boolean, { id: Id }>('/city/coin/apply/check')
export const coinApply = post<Id, CoinSubmission>('/city/coin/apply')
export const coinApplyDetail = getBy<CoinApplication>('/city/coin/apply/detail/')
export const coinApplyDetailBy = getBy<CoinApplication>('/city/coin/apply/detail/by/')
export const coinDetail = getBy<CoinApplication>('/city/coin/detail/')
export const coinRelation = alwaysList(getBy<CityCoinLink[]>('/city/coin/relation/'))
export const coinRelationAdd = post<unknown, { token: string; cityId: Id }>('/city/coin/relation/add')
const flipRelation = postTo<unknown>('/city/coin/relation/enable/')
/** Inverts the state of the link: a token that is on becomes off, and the other way round. */
export const coinRelationEnable = (id: Id) => flipRelation(id, {})

export const getCoinInfo = (body: { chain_id: Id; contract: string }) =>
  walletServerClient.post<{ data?: CoinInfo | null } | null>('/getCoinInfo', body)
