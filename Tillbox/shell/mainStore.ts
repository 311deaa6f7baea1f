import { defineStore } from 'pinia'
import { ref, shallowRef } from 'vue'
import { NO_BALANCE, summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import type { CoinConfig, Id } from '#common/server/records'
import { brixBalance, coin_list_config, functionQuery, getCoinPrice, getTsfInfo, type GralBalance } from './requests'

/** What the asset home does with the coin that the user picks on the next page. */
export type CoinChoice = (coin: Pick<CoinConfig, 'coinType'>, query?: Record<string, string>) => void

/** Stands until the server has told. */
export const NO_BRIX: GralBalance = {
  brixBalance: 0,
  transVemmAmount: 0,
  activeTsAmount: 0,
  userBrixActiveStatus: false,
  exchangeOrderStatus: 0,
  hasPledgeDevoted: false,
}

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const assetPageFun = ref<CoinChoice>(() => {})
  const Balance = shallowRef(NO_BRIX)
  const brixPrice = ref(0)
  const userBalanceInfo = shallowRef(NO_BALANCE)
  const userTokenList = ref<CoinConfig[]>([])
  const funSwitch = ref<Record<string, boolean>>({})
  /** The customer service's user, whom the host opens a chat with. */
  const customerId = ref<Id>('')

  return {
    ...usePageStack(0),
    isdark,
    assetPageFun,
    Balance,
    brixPrice,
    userBalanceInfo,
    userTokenList,
    funSwitch,
    customerId,

    setCustomerId: (id: Id) => void (customerId.value = id),
    getBalance: () => onSuccess(brixBalance({}), (result) => (Balance.value = result)),
    getUserBalanceInfo: () => onSuccess(getTsfInfo({}), (result) => (userBalanceInfo.value = summarizeBalance(result))),
    /** The tokens of one function, or all for the empty text. */
    getTokenList: (functionName: string) =>
      onSuccess(coin_list_config({ functionName }), (result) => (userTokenList.value = result)),
    getBrixPrice: () => onSuccess(getCoinPrice({ coinId: 'BRIX' }), (result) => (brixPrice.value = Number(result))),
    getfunctionQuery: () =>
      onSuccess(functionQuery({}), (rows) => {
        for (const { functionCode, enable } of rows) funSwitch.value[functionCode] = enable
      }),
  }
})
