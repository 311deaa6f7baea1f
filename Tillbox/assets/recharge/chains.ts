import type { RechargeChain } from './requests'

/** Helpers for the tokens and networks through which a coin can be deposited. */

/** Compares two ids as text, since ids can be numbers or strings. */
export const isSame = (one: unknown, other: unknown) => String(one ?? '') === String(other ?? '')

/** Returns one row for each token. A network's own coin has no token address, so it gets one row for each network. */
export function tokensOf(chains: RechargeChain[]): RechargeChain[] {
  const tokens = new Map<string, RechargeChain>()
  for (const chain of chains) {
    const key = chain.tokenAddress || `${chain.coinType}-${chain.chainId}`
    if (!tokens.has(key)) tokens.set(key, chain)
  }
  return [...tokens.values()]
}

/** Returns the networks of a token, or all networks if no token is given. */
export const networksOf = (chains: RechargeChain[], tokenAddress: unknown) =>
  tokenAddress ? chains.filter((chain) => isSame(chain.tokenAddress, tokenAddress)) : chains

/** A token on a network. */
export type TokenOnNetwork = Pick<RechargeChain, 'chainId' | 'tokenAddress' | 'coinSymbol' | 'coinSymbolUrl'>

export const isSameChain = (one: Partial<TokenOnNetwork>, other: Partial<TokenOnNetwork>) =>
  isSame(one.chainId, other.chainId) && isSame(one.tokenAddress, other.tokenAddress)

/**
 * Returns the row to preselect: the requested token on the requested network, else the token's first row, else the first row
 * of all.
 */
export function bestChain(chains: RechargeChain[], requested: Partial<TokenOnNetwork>): RechargeChain | undefined {
  const ofToken = networksOf(chains, requested.tokenAddress)
  const onNetwork = ofToken.filter(({ chainId }) => isSame(chainId, requested.chainId))
  return onNetwork.find((row) => isSameChain(row, requested)) ?? onNetwork[0] ?? ofToken[0] ?? chains[0]
}

/** Returns the URL query with which the deposit page opens for a row. */
export const rechargeQuery = (chain: TokenOnNetwork) => ({
  chainId: String(chain.chainId ?? ''),
  tokenAddress: chain.tokenAddress ?? '',
  coinSymbol: chain.coinSymbol ?? '',
  coinSymbolUrl: chain.coinSymbolUrl ?? '',
})
