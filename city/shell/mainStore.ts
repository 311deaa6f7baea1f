import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { isKnown, roundDown } from '#common/money/amounts'
import { summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess, recordOf, resultOf } from '#common/server/results'
import { withPageArg } from './withPageArg'
import { brixBalance, cityEquity, coin_price, functionQuery, type CityEquity } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const funSwitch = ref<Record<string, boolean>>({})

  // The server's answer may be empty for a user who has never had any coins.
  const balances = useRecord(async () => (await resultOf(brixBalance({}))) ?? {})
  followPaymentsInStore(balances)

  // Both balances are undefined until the server has answered.
  const Balance = computed(() => {
    const { brixAvailableBalance, usdtAvailableBalance } = summarizeBalance(balances.record.value)
    return { brixBalance: brixAvailableBalance, usdtBalance: usdtAvailableBalance }
  })
  const cityEquityData = ref<Partial<CityEquity>>({})
  /** The price of one Brix in USDT. */
  const brix_usdt = ref<string>()

  /** Loads the rights of the City that the page was opened for, if any. */
  const loadCityEquity = () =>
    withPageArg('cityId', async (cityId) => {
      const equity = cityId ? await recordOf(cityEquity({ cityId })) : undefined
      if (equity) cityEquityData.value = equity
      return equity
    })

  return {
    ...usePageStack(0),
    isdark,
    Balance,
    funSwitch,
    cityEquityData,
    brix_usdt,

    getBalance: balances.reload,
    loadsBalance: balances.loading,
    get_coin_price: () =>
      onSuccess(coin_price({ coinId: 'brix' }), (result) => {
        if (isKnown(result)) brix_usdt.value = roundDown(result, 2)
      }),
    /**
     * Loads the City's rights, and rejects if that fails, as `useRecord` requires. `getCityEquity` resolves to false
     * instead.
     */
    loadCityEquity,
    getCityEquity: () =>
      loadCityEquity().then(
        () => true,
        () => false,
      ),
    getfunctionQuery: () =>
      onSuccess(functionQuery({}), (rows) => {
        for (const { functionCode, enable } of rows) funSwitch.value[functionCode] = enable
      }),
  }
})
