import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useRecord } from '#common/composables/useRecord'
import { usePageStack } from '#common/navigation/usePageStack'
import {
  getListingCoin,
  getListingCoinSymbol,
  user_wallet_balance,
  type ListingCoin,
  type ListingCoinSymbol,
} from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  /** "0" when the host's wallet has no backup. */
  const mpcBackupStatus = ref('1')
  const balance = useRecord(() => user_wallet_balance({}))
  const tokenList = ref<ListingCoin[]>([])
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
    tokenSymbolList,
    configData,

    getBalance: balance.reload,
    async getTokenList() {
      tokenList.value = (await getListingCoin({})).value?.result ?? []
    },
    async getTokenSymbolList() {
      tokenSymbolList.value = (await getListingCoinSymbol({})).value?.result ?? []
    },
  }
})
