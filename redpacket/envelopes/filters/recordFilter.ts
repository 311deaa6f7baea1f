import { computed, ref } from 'vue'
import { followPayments, readStored, setItem, type Id } from '#common'
import { outcomeOf } from '#common/action/outcomes'
import { useMainStore } from '#shell/mainStore'

/** How the server is told a year: 1 June lies within it in every time zone. */
export const yearStamp = (year: number) => new Date(year, 5, 1).getTime()

const KEY = 'redPacketCoin'

/** A payment that may have been booked is looked for in the records: they then show its token and this year. */
export async function traced<Answer>(coinType: Id, payment: Promise<Answer>): Promise<Answer> {
  if ((await outcomeOf(payment, true)).is === 'unknown') setItem(KEY, coinType)
  return payment
}

/** The year by which records are filtered. A payment that got no reply turns a kept page to the present one. */
export function useRecordYear() {
  const thisYear = () => new Date().getFullYear()
  const year = ref(thisYear())
  let current = year.value
  followPayments({
    restart: () => void (year.value = current = thisYear()),
    replace() {
      // The page may have been left open over New Year.
      if (year.value === current) year.value = current = thisYear()
    },
  })
  return year
}

/**
 * The token by which records are filtered: the one last chosen on any records page, else the first.
 *
 *     const { coin, chosen, choose, whenKnown } = useRecordCoin()
 *     usePagedList({ load: async (page) => { const coinType = await whenKnown(); … } })
 */
export function useRecordCoin() {
  const main = useMainStore()
  const chosen = ref(readStored(KEY))
  // A kept page turns to the token of a payment that got no reply.
  followPayments({ restart: () => (chosen.value = readStored(KEY)), replace() {} })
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
