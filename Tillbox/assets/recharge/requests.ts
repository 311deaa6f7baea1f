import { alwaysList, type Amount, type Id } from '#common'
import { post, postBare } from '#shell/server'

/** A token on a network through which a coin can be deposited. */
export interface RechargeChain {
  /** Negative for TRON networks. */
  chainId: Id
  chainName: string
  chainLogoUrl?: string
  coinType: number
  /** The token's symbol. */
  coinSymbol?: string
  coinSymbolUrl?: string
  /** The token's full name. */
  currency?: string
  /** The token's contract. A chain's own coin has none. */
  tokenAddress?: string | null
}

/** What the host needs to send a deposit. The page passes it on unchanged. */
export interface RechargeInfo {
  chainId: Id
  token: string
  contractAddress: string
  /** The smallest deposit. */
  min?: Amount
}

export const user_wallet_recharge_chain_coinType = alwaysList(postBare<RechargeChain[]>('/user/wallet/recharge/chain/'))
export const rechargeWalletInfo = post<RechargeInfo, { coinType: number; chain: Id; tokenAddress: string }>(
  '/user/wallet/recharge',
)
