import { defineStore } from 'pinia'
import { ref, shallowRef } from 'vue'
import { useLatest } from '#common/composables/useLatest'
import { isTold } from '#common/money/amounts'
import { NO_BALANCE, summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import type { Amount, CoinConfig, Id } from '#common/server/records'
import { brixBalance, coin_list_config, functionQuery, getCoinPrice, getTsfInfo, type GralBalance } from './requests'

/** What the asset home does with the coin that the user picks on the next page. */
export type CoinChoice = (coin: Pick<CoinConfig, 'coinType'>, query?: Record<string, string>) => void

/** A balance or price is missing until the server has told it: pages show it by `toldAmount`. */
export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const assetPageFun = ref<CoinChoice>(() => {})
  const Balance = shallowRef<Partial<GralBalance>>({})
  /** In USD. */
  const brixPrice = ref<Amount>()
  const userBalanceInfo = shallowRef(NO_BALANCE)
  const userTokenList = ref<CoinConfig[]>([])
  const funSwitch = ref<Record<string, boolean>>({})
  /** The customer service's user, whom the host opens a chat with. */
  const customerId = ref<Id>('')

  const beginList = useLatest()
  const heldBalances = () => new Map(userTokenList.value.map((coin) => [coin.coinType, coin.userBalanceInfoVo]))

  /** The tokens of one function, or all for the empty text. */
  function getTokenList(functionName: string) {
    const isLatest = beginList()
    const before = heldBalances()
    return onSuccess(coin_list_config({ functionName }), (coins) => {
      if (!isLatest() && userTokenList.value.length) return
      const now = heldBalances()
      userTokenList.value = coins.map((coin) => {
        const held = now.get(coin.coinType)
        // A balance that a page has attached meanwhile is newer than the list's own.
        const keeps = held && (held !== before.get(coin.coinType) || !isTold(coin.userBalanceInfoVo?.balance))
        return keeps ? { ...coin, userBalanceInfoVo: held } : coin
      })
    })
  }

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
    getTokenList,
    getBrixPrice: () =>
      onSuccess(getCoinPrice({ coinId: 'BRIX' }), (price) => {
        if (isTold(price)) brixPrice.value = price
      }),
    getfunctionQuery: () =>
      onSuccess(functionQuery({}), (rows) => {
        for (const { functionCode, enable } of rows) funSwitch.value[functionCode] = enable
      }),
  }
})
