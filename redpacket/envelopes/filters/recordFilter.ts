import { computed, ref } from 'vue'
import { readStored, setItem } from '#common'
import { useMainStore } from '#shell/mainStore'

/** How the server is told a year: 1 June lies within it in every time zone. */
export const yearStamp = (year: number) => new Date(year, 5, 1).getTime()

const KEY = 'redPacketCoin'

/**
 * The token by which records are filtered: the one last chosen on any records page, else the first.
 *
 *     const { coin, chosen, choose, whenKnown } = useRecordCoin()
 *     usePagedList({ load: async (page) => { const coinType = await whenKnown(); … } })
 */
export function useRecordCoin() {
  const main = useMainStore()
  const chosen = ref(readStored(KEY))
  /** None before the tokens have come, and where they no longer hold the remembered one. */
  const coin = computed(() =>
    chosen.value ? main.coinList.find(({ coinType }) => String(coinType) === chosen.value) : main.coinList[0],
  )

  return {
    coin,
    /** Changes with the user's choice, not with the arrival of the tokens. */
    chosen,
    choose(coinType: number) {
      setItem(KEY, coinType)
      chosen.value = String(coinType)
    },
    /** The coin type to ask for, if there is one. Fails where the tokens can't be had, and with it the load. */
    async whenKnown(): Promise<number | undefined> {
      await main.requireCoins()
      return coin.value?.coinType
    },
  }
}
