import { defineStore } from 'pinia'
import { computed, markRaw, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { usePageStack } from '#common/navigation/usePageStack'
import { RequestFailure } from '#common/server/failure'
import { listOf, resultOf } from '#common/server/results'
import { getListingCoin, user_wallet_balance } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  /** "0" if the user has not backed up the host's wallet. */
  const mpcBackupStatus = ref('1')
  const balance = useRecord(() => user_wallet_balance({}))
  const tokens = useRecord(async () => {
    const coins = await resultOf(getListingCoin({}))
    if (!coins) throw new RequestFailure('An answer without a list of coins')
    // Set a balance or fee to 0 if the server leaves it out.
    return listOf(coins).map((coin) => ({ ...coin, balance: coin.balance || 0, tradeFee: coin.tradeFee || 0 }))
  })
  followPaymentsInStore(balance, tokens)
  const tokenList = computed(() => tokens.record.value ?? [])
  const coinOf = (symbol: string | undefined) => tokenList.value.find(({ coinSymbol }) => coinSymbol === symbol)

  return {
    ...usePageStack(10),
    isdark,
    mpcBackupStatus,
    balanceData: balance.record,
    isBalanceLoading: balance.loading,
    tokenList,
    /** The record behind `tokenList`, for pages and actions that must wait until it is loaded. */
    tokens: markRaw(tokens),

    getBalance: balance.reload,
    getTokenList: tokens.reload,
    coinOf,
    /** Undefined until the coins are loaded, then 0 for a coin that the server leaves out. */
    balanceOf: (symbol: string | undefined) => tokens.record.value && (coinOf(symbol)?.balance ?? 0),
  }
})
