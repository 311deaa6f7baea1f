import { listOf, resultOf, type CoinConfig } from '#common'
import { user_balance_list } from './requests'

/** The symbols that are known before the list of coins has loaded, by coin type. */
const fixedSymbols: Partial<Record<number, string>> = { 1: 'BRIX', 2: 'USDT' }

/** Returns a coin's symbol in upper case, or '' while it is unknown. */
export const symbolOf = (coinType = 0, listed?: Pick<CoinConfig, 'symbolName'>) =>
  (listed?.symbolName || fixedSymbols[coinType] || '').toUpperCase()

/** Adds the user's balances to a list of coins. Fails if the balances fail to load. */
export async function withBalances<Coin extends CoinConfig>(coins: Coin[]): Promise<Coin[]> {
  if (!coins.length) return coins
  const rows = await resultOf(user_balance_list({ coinTypes: coins.map(({ coinType }) => coinType) }))
  const balances = new Map(listOf(rows).map((balance) => [balance.coinType, balance]))
  return coins.map((coin) => ({ ...coin, userBalanceInfoVo: balances.get(coin.coinType) ?? coin.userBalanceInfoVo }))
}
