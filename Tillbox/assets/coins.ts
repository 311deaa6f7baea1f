import { listOf, resultOf, type CoinConfig } from '#common'
import { user_balance_list } from './requests'

/** The coins that can be named before the server has listed them, by coin type. */
const fixedSymbols: Partial<Record<number, string>> = { 1: 'BRIX', 2: 'USDT' }

/** A coin's symbol in capitals. Empty where nobody knows it yet. */
export const symbolOf = (coinType = 0, listed?: Pick<CoinConfig, 'symbolName'>) =>
  (listed?.symbolName || fixedSymbols[coinType] || '').toUpperCase()

/** The coins with their balances. It fails where the balances could not be had. */
export async function withBalances<Coin extends CoinConfig>(coins: Coin[]): Promise<Coin[]> {
  if (!coins.length) return coins
  const rows = await resultOf(user_balance_list({ coinTypes: coins.map(({ coinType }) => coinType) }))
  const balances = new Map(listOf(rows).map((balance) => [balance.coinType, balance]))
  return coins.map((coin) => ({ ...coin, userBalanceInfoVo: balances.get(coin.coinType) ?? coin.userBalanceInfoVo }))
}
