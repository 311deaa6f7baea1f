import type { RechargeChain } from './requests'

/** Which tokens and networks a coin can be deposited through. Ids come as numbers or as texts. */

export const isSame = (one: unknown, other: unknown) => String(one ?? '') === String(other ?? '')

/** One row for each token: a chain's own coin, which has no address, is another one on each chain. */
export function tokensOf(chains: RechargeChain[]): RechargeChain[] {
  const tokens = new Map<string, RechargeChain>()
  for (const chain of chains) {
    const key = chain.tokenAddress || `${chain.coinType}-${chain.chainId}`
    if (!tokens.has(key)) tokens.set(key, chain)
  }
  return [...tokens.values()]
}

/** The networks of a token; every network while no token is chosen. */
export const networksOf = (chains: RechargeChain[], tokenAddress: unknown) =>
  tokenAddress ? chains.filter((chain) => isSame(chain.tokenAddress, tokenAddress)) : chains

/** A token on a network, as far as it is known. */
export type Way = Pick<RechargeChain, 'chainId' | 'tokenAddress' | 'coinSymbol' | 'coinSymbolUrl'>

export const isSameChain = (one: Partial<Way>, other: Partial<Way>) =>
  isSame(one.chainId, other.chainId) && isSame(one.tokenAddress, other.tokenAddress)

/** The row to deposit through: the one wished for, else the first of its token, else the first of all. */
export function bestChain(chains: RechargeChain[], wish: Partial<Way>): RechargeChain | undefined {
  const ofToken = networksOf(chains, wish.tokenAddress)
  const onNetwork = ofToken.filter(({ chainId }) => isSame(chainId, wish.chainId))
  return onNetwork.find((row) => isSameChain(row, wish)) ?? onNetwork[0] ?? ofToken[0] ?? chains[0]
}

/** The query that opens the recharge page for a row. */
export const rechargeQuery = (chain: Way) => ({
  chainId: String(chain.chainId ?? ''),
  tokenAddress: chain.tokenAddress ?? '',
  coinSymbol: chain.coinSymbol ?? '',
  coinSymbolUrl: chain.coinSymbolUrl ?? '',
})
