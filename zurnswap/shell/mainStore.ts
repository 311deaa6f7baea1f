import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { useRecord } from '#common/composables/useRecord'
import { usePageStack } from '#common/navigation/usePageStack'
import { listOf } from '#common/server/results'
import { getListingCoin, getListingCoinSymbol, user_wallet_balance, type ListingCoinSymbol } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  /** "0" when the host's wallet has no backup. */
  const mpcBackupStatus = ref('1')
  const balance = useRecord(() => user_wallet_balance({}))
  /** A refusal empties the list: no balance is better than one that may be out of date. */
  const tokens = useRecord(async () => listOf((await getListingCoin({})).value?.result))
  const tokenList = computed(() => tokens.record.value ?? [])
  const tokenSymbolList = ref<ListingCoinSymbol[]>([])
  /** The order book's contract; nothing tells it to the pages. */
  const configData = ref({
    tokenAddress: '',
    contractAddress: '',
    chainId: '',
    timeOut: '',
    minLimit: '',
    redeemSuccessDays: 0,
    distributionAmountForDorv: null,
  })

  return {
    ...usePageStack(10),
    isdark,
    mpcBackupStatus,
    balanceData: balance.record,
    isBalanceLoading: balance.loading,
    tokenList,
    isTokenListLoading: tokens.loading,
    tokenSymbolList,
    configData,

    getBalance: balance.reload,
    getTokenList: tokens.reload,
    /** Nothing until the server has told of this coin. */
    coinOf: (symbol: string | undefined) => tokenList.value.find(({ coinSymbol }) => coinSymbol === symbol),
    async getTokenSymbolList() {
      tokenSymbolList.value = (await getListingCoinSymbol({})).value?.result ?? []
    },
  }
})
