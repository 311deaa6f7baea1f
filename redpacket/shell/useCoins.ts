import { shallowReactive } from 'vue'
import { onSuccess, type CoinBalance, type Id } from '#common'
import { useMainStore } from './mainStore'
import { user_balance_list } from './requests'

/** Symbols and pictures by coin type. The tokens are asked for beside the page's own requests. */
export function useCoins() {
  const main = useMainStore()
  void main.neededCoins()
  const coinOf = (coinType: Id | undefined) => main.allCoinList[String(coinType)]
  return {
    symbolOf: (coinType: Id | undefined, none = '-') => coinOf(coinType)?.title || none,
    pictureOf: (coinType: Id | undefined) => coinOf(coinType)?.url ?? '',
  }
}

/** Fresh balances for a form. They are kept by coin type, so that a late answer never lands on another token. */
export function useBalances() {
  const known = shallowReactive(new Map<number, CoinBalance>())
  return {
    /** The last one that came; until then, the one that came with the token. */
    balanceOf: (coin: { coinType: number; userBalanceInfoVo?: CoinBalance } | undefined) =>
      coin && (known.get(Number(coin.coinType)) ?? coin.userBalanceInfoVo),
    loadBalance: (coinType: Id) =>
      onSuccess(
        user_balance_list({ coinTypes: [Number(coinType)] }),
        ([row]) => row && known.set(Number(coinType), row),
      ),
  }
}
