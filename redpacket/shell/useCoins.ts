import { computed, watch, type Ref } from 'vue'
import {
  amountOrDash,
  coveredBy,
  followPayments,
  isAwaited,
  listOf,
  resultOf,
  toast,
  useRecord,
  type Id,
} from '#common'
import type { AmountLike } from '#common/money/amounts'
import type { CoinBalance } from '#common/server/records'
import type { Coin } from './coins'
import { useMainStore } from './mainStore'
import { user_balance_list } from './requests'

/** Symbols and pictures by coin type. The tokens are asked for beside the page's own requests. */
export function useCoins() {
  const main = useMainStore()
  void main.neededCoins()
  const coinOf = (coinType: Id | undefined) => main.allCoinList[String(coinType)]
  return {
    symbolOf: (coinType: Id | undefined, none = '-') => coinOf(coinType)?.title || (main.isLoadingCoins ? '' : none),
    pictureOf: (coinType: Id | undefined) => coinOf(coinType)?.url ?? '',
  }
}

/**
 * The token in which a form's amount is meant, by its type in `code`. Where that is not among those `offered`, the first
 * one takes its place, and `forget` drops the amount: 5 of the one are not 5 of the other.
 */
export function useOfferedCoin(offered: () => Coin[], code: Ref<Id | undefined>, forget: () => void) {
  const coin = computed<Coin | undefined>(
    () => offered().find(({ value }) => Number(value) === Number(code.value)) ?? offered()[0],
  )
  watch(
    [coin, code],
    ([now, wanted]) => {
      if (!now || Number(now.value) === Number(wanted)) return
      code.value = now.value
      if (wanted !== undefined) forget()
    },
    { immediate: true },
  )
  return coin
}

/**
 * What the user has of a token, asked each time that `coinType` names one. What came with the tokens may be old.
 *
 *     guards: [funds.covers(({ price }) => price, () => t('redEnvelope.YEBZ'))]
 */
export function useBalance(coinType: () => Id | undefined) {
  const funds = useRecord(async (): Promise<Pick<CoinBalance, 'balance'> | undefined> => {
    const asked = coinType()
    if (asked === undefined) return undefined
    const balances = await resultOf(user_balance_list({ coinTypes: [Number(asked)] }))
    const own = listOf(balances)[0]
    // What a list leaves out, the user has nothing of. Without a list, nobody knows.
    return balances && { ...own, balance: own?.balance ?? 0 }
  })
  watch(coinType, (now) => now !== undefined && funds.restart(), { immediate: true })
  followPayments(funds)
  const balance = () => funds.record.value?.balance
  return {
    ...funds,
    balance: computed(balance),
    /** As a text with at most so many places; none while it loads. */
    text: (places: number) => (isAwaited(funds) ? undefined : amountOrDash(balance(), places)),
    covers: <Order>(cost: (order: Order) => AmountLike, short: () => string) =>
      coveredBy<Order>({ balance, reload: funds.reload, cost, short: () => toast(short()) }),
  }
}
