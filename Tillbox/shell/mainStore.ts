import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useLatest } from '#common/composables/useLatest'
import { useRecord } from '#common/composables/useRecord'
import { isKnown } from '#common/money/amounts'
import { NO_BALANCE, summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import type { Amount, CoinBalance, CoinConfig, Id } from '#common/server/records'
import { brixBalance, coin_list_config, functionQuery, getCoinPrice, getTsfInfo, type GralBalance } from './requests'

/** A coin of the token list, with the user's balance if it is known. */
export type ListedCoin = Omit<CoinConfig, 'userBalanceInfoVo'> & { userBalanceInfoVo?: Partial<CoinBalance> }

/**
 * What several wallet pages share: balances, prices, tokens and switches. Balances and prices are undefined until they are
 * loaded. After each payment the balances are cleared, and the pages that show them load them again.
 */
export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const account = useRecord(() => brixBalance({}))
  const funds = useRecord(() => getTsfInfo({}))
  /** In USD. */
  const brixPrice = ref<Amount>()
  const userTokenList = ref<ListedCoin[]>([])
  const funSwitch = ref<Record<string, boolean>>({})
  /** The user id of the customer service, for a chat in the host. */
  const customerId = ref<Id>('')

  const beginList = useLatest()

  /** Loads the tokens for one function of the wallet, or all tokens if the name is empty. */
  function getTokenList(functionName: string) {
    const isLatest = beginList()
    return onSuccess(coin_list_config({ functionName }), (coins) => {
      if (isLatest() || !userTokenList.value.length) userTokenList.value = coins
    })
  }

  /** Clears all balances, but keeps the names, networks and pictures of the coins. */
  function clearBalances() {
    account.record.value = undefined
    funds.record.value = undefined
    userTokenList.value = userTokenList.value.map((coin) => ({
      ...coin,
      userBalanceInfoVo: { imgUrl: coin.userBalanceInfoVo?.imgUrl },
    }))
  }
  followPaymentsInStore({ restart: clearBalances, replace: clearBalances, reload: () => {} })

  return {
    ...usePageStack(0),
    isdark,
    Balance: computed<Partial<GralBalance>>(() => account.record.value ?? {}),
    brixPrice,
    userBalanceInfo: computed(() => (funds.record.value ? summarizeBalance(funds.record.value) : NO_BALANCE)),
    userTokenList,
    funSwitch,
    customerId,

    setCustomerId: (id: Id) => void (customerId.value = id),
    getBalance: account.reload,
    getUserBalanceInfo: funds.reload,
    getTokenList,
    getBrixPrice: () =>
      onSuccess(getCoinPrice({ coinId: 'BRIX' }), (price) => {
        if (isKnown(price)) brixPrice.value = price
      }),
    getfunctionQuery: () =>
      onSuccess(functionQuery({}), (rows) => {
        for (const { functionCode, enable } of rows) funSwitch.value[functionCode] = enable
      }),
  }
})
