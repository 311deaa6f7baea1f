import { computed, ref } from 'vue'
import { followPayments, readStored, setItem, type Id } from '#common'
import { outcomeOf } from '#common/action/outcomes'
import { useMainStore } from '#shell/mainStore'

/** The time stamp that stands for a year in requests. 1 June is in the same year in every time zone. */
export const yearStamp = (year: number) => new Date(year, 5, 1).getTime()

const KEY = 'redPacketCoin'

/**
 * Returns the answer to `payment`. If the outcome is unknown, the user will look for the payment in the records, so its token
 * becomes the one by which the records are filtered.
 */
export async function showInRecordsIfUnknown<Answer>(coinType: Id, payment: Promise<Answer>): Promise<Answer> {
  if ((await outcomeOf(payment, true)).is === 'unknown') setItem(KEY, coinType)
  return payment
}

/** The year by which records are filtered. Returns to the current year after a payment with an unknown outcome. */
export function useRecordYear() {
  const thisYear = () => new Date().getFullYear()
  const year = ref(thisYear())
  let current = year.value
  followPayments({
    restart: () => void (year.value = current = thisYear()),
    replace() {
      // If the page showed the current year and a new year has begun since, it now shows the new one.
      if (year.value === current) year.value = current = thisYear()
    },
  })
  return year
}

/**
 * The token by which records are filtered: the last one chosen on any records page, or else the first in the list.
 *
 *     const { coin, chosen, choose, getCoinType } = useRecordCoin()
 *     usePagedList({ load: async (page) => { const coinType = await getCoinType(); … } })
 */
export function useRecordCoin() {
  const main = useMainStore()
  const chosen = ref(readStored(KEY))
  // `restart` only runs after a payment with an unknown outcome. Then show the token that `showInRecordsIfUnknown` stored.
  followPayments({ restart: () => (chosen.value = readStored(KEY)), replace() {} })
  /** The token to filter by. Undefined until the tokens have loaded, and if the chosen one is no longer among them. */
  const coin = computed(() =>
    chosen.value ? main.coinList.find(({ coinType }) => String(coinType) === chosen.value) : main.coinList[0],
  )

  return {
    coin,
    /** The chosen coin type. Unlike `coin`, it doesn't change when the tokens load. */
    chosen,
    choose(coinType: number) {
      setItem(KEY, coinType)
      chosen.value = String(coinType)
    },
    /** Waits for the tokens, and resolves to the coin type to load, if any. Rejects if the tokens can't be loaded. */
    async getCoinType(): Promise<number | undefined> {
      await main.requireCoins()
      return coin.value?.coinType
    },
  }
}
