import { computed, ref } from 'vue'
import { followPayments, readStored, setItem, type Id } from '#common'
import { outcomeOf } from '#common/action/outcomes'
import { useMainStore } from '#shell/mainStore'

/** The time stamp by which the server knows a year. 1 June is in the same year in every time zone. */
export const yearStamp = (year: number) => new Date(year, 5, 1).getTime()

const KEY = 'redPacketCoin'

/**
 * Passes on the answer to a payment. If the outcome is unknown, the user will look for the payment in the records, so these
 * are then filtered by its token.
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
      // A page that shows the current year moves on with it at New Year.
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
  // After a payment with an unknown outcome, show the token that `showInRecordsIfUnknown` has stored.
  followPayments({ restart: () => (chosen.value = readStored(KEY)), replace() {} })
  /** Undefined until the tokens have loaded, and if the chosen one is no longer among them. */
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
