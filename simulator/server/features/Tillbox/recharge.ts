import type { Amount, Id } from '#common/server/records'
import type { RechargeChain, RechargeInfo } from '#Tillbox/assets/recharge/requests'
import { addressOf } from '#simulator/invented'
import { chains, coinOf } from '#simulator/server/coins'
import { endpoint, feature, refuse } from '#simulator/server/endpoint'
import { releasedCoin } from './releases'

/**
 * Simulates the networks and addresses for deposits. `wallet.ts` simulates the phone's wallet, from which the coins
 * come.
 */

const [bnbChain, ethereum, tron] = chains.map(({ chainId }) => chainId)

/**
 * The coin type of each chain's native coin. A native coin has no token contract. Its picture also stands for the
 * chain.
 */
const nativeCoins: Record<number, number> = { [bnbChain]: 3, [ethereum]: 4, [tron]: 5 }

/** The tokens that can be deposited, by the coin type as which they are credited. After each token come its chains. */
const depositTokens: Record<number, [token: number, ...chainIds: number[]][]> = {
  1: [
    [1, bnbChain, ethereum],
    [releasedCoin, bnbChain],
  ],
  2: [[2, bnbChain, ethereum, tron]],
  3: [[3, bnbChain]],
  4: [[4, ethereum, bnbChain]],
  5: [[5, tron]],
  6: [[6, bnbChain]],
  7: [[7, bnbChain, ethereum]],
}

const minimums: Record<number, Amount> = { 1: '10', 2: '1', 5: '20' }

function chainsOf(coinType: number): RechargeChain[] {
  return (depositTokens[coinType] ?? []).flatMap(([token, ...chainIds]) =>
    chainIds.map((chainId) => {
      const { coinSymbol, coinSymbolUrl, currency, tokenAddress } = coinOf(token)
      return {
        chainId,
        chainName: chains.find((chain) => chain.chainId === chainId)?.chainName ?? '',
        chainLogoUrl: coinOf(nativeCoins[chainId]).coinSymbolUrl,
        coinType,
        coinSymbol,
        coinSymbolUrl,
        currency,
        tokenAddress: Object.values(nativeCoins).includes(token) ? '' : tokenAddress,
      }
    }),
  )
}

export default feature({
  endpoints: [
    endpoint<unknown, RechargeChain[]>('POST', '/user/wallet/recharge/chain/:id', (_world, { id }) =>
      chainsOf(Number(id)),
    ),
    endpoint<{ coinType: number; chain: Id; tokenAddress: string }, RechargeInfo>(
      'POST',
      '/user/wallet/recharge',
      (_world, { body: { coinType, chain, tokenAddress } }) => {
        const way = chainsOf(coinType).find(
          (one) => one.chainId === Number(chain) && one.tokenAddress === (tokenAddress ?? ''),
        )
        if (!way) return refuse(100301, 'This coin can’t be deposited on this network')
        return {
          chainId: way.chainId,
          token: way.coinSymbol ?? '',
          contractAddress: way.tokenAddress ?? '',
          address: addressOf(`deposits on ${way.chainId}`),
          min: minimums[coinType],
        }
      },
    ),
  ],
})
