import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { usePageStack } from '#common/navigation/usePageStack'
import { listOf } from '#common/server/results'
import { getListingCoin, user_wallet_balance } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  /** "0" when the host's wallet has no backup. */
  const mpcBackupStatus = ref('1')
  const balance = useRecord(() => user_wallet_balance({}))
  /** A refusal empties the list: no balance is better than one that may be out of date. */
  const tokens = useRecord(async () => {
    const coins = listOf((await getListingCoin({})).value?.result)
    return coins.length ? coins : undefined
  })
  followPaymentsInStore(balance, tokens)
  const tokenList = computed(() => tokens.record.value ?? [])

  return {
    ...usePageStack(10),
    isdark,
    mpcBackupStatus,
    balanceData: balance.record,
    isBalanceLoading: balance.loading,
    tokenList,
    isTokenListLoading: tokens.loading,

    getBalance: balance.reload,
    getTokenList: tokens.reload,
    /** As `ensure` of a record. */
    ensureTokenList: tokens.ensure,
    /** Nothing until the server has told of this coin. */
    coinOf: (symbol: string | undefined) => tokenList.value.find(({ coinSymbol }) => coinSymbol === symbol),
  }
})
