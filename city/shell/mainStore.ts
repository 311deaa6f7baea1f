import { BigNumber } from 'bignumber.js'
import { defineStore } from 'pinia'
import { ref } from 'vue'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess, resultOf } from '#common/server/results'
import type { UserTsfInfo } from '#common/server/records'
import { readStored } from '#common/storage'
import { brixBalance, cityEquity, coin_price, functionQuery, type CityEquity } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  /** Empty until the server has told. */
  const Balance = ref<UserTsfInfo>({})
  const funSwitch = ref<Record<string, boolean>>({})
  const cityEquityData = ref<CityEquity>({
    cityMediaShowCount: 0,
    cityMediaCount: 0,
    normalCityGroupCount: 0,
    normalGroupRelationCount: 0,
    superCityGroupCount: 0,
    superGroupRelationCount: 0,
    cityCoinRelationCount: 0,
    alreadyCityCoinRelationCount: 0,
  })
  /** What one Brix costs in USDT; the text "0" until it is known. */
  const brix_usdt = ref<number | string>('0')

  /** The rights of the City that the page concerns, if it concerns one. */
  async function loadCityEquity() {
    const cityId = readStored('cityId')
    if (!cityId) return
    const equity = await resultOf(cityEquity({ cityId }))
    if (equity && readStored('cityId') === cityId) cityEquityData.value = equity
    return equity
  }

  return {
    ...usePageStack(0),
    isdark,
    Balance,
    funSwitch,
    cityEquityData,
    brix_usdt,

    getBalance: () => onSuccess(brixBalance({}), (result) => (Balance.value = result)),
    get_coin_price: () =>
      onSuccess(coin_price({ coinId: 'brix' }), (result) => {
        brix_usdt.value = new BigNumber(result).decimalPlaces(2, BigNumber.ROUND_DOWN).toNumber()
      }),
    /** For a page that shows the rights as its record: it fails where they can't be had. */
    loadCityEquity,
    getCityEquity: () => loadCityEquity().catch(() => undefined),
    getfunctionQuery: () =>
      onSuccess(functionQuery({}), (rows) => {
        for (const { functionCode, enable } of rows) funSwitch.value[functionCode] = enable
      }),
  }
})
