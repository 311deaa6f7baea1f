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

export const isSameChain = (one: RechargeChain, other: RechargeChain) =>
  isSame(one.chainId, other.chainId) && isSame(one.tokenAddress, other.tokenAddress)

interface Wish {
  chainId?: unknown
  tokenAddress?: unknown
}

/** The row to deposit through: the one wished for, else the first of its token, else the first of all. */
export function bestChain(chains: RechargeChain[], wish: Wish): RechargeChain | undefined {
  const ofToken = networksOf(chains, wish.tokenAddress || chains[0]?.tokenAddress)
  return ofToken.find(({ chainId }) => isSame(chainId, wish.chainId)) ?? ofToken[0] ?? chains[0]
}

/** The query that opens the recharge page for a row. */
export const rechargeQuery = (chain: Pick<RechargeChain, 'chainId'> & Partial<RechargeChain>) => ({
  chainId: String(chain.chainId),
  tokenAddress: chain.tokenAddress ?? '',
  coinSymbol: chain.coinSymbol ?? '',
  coinSymbolUrl: chain.coinSymbolUrl ?? '',
})
