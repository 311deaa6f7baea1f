import { computed, watch, type Ref } from 'vue'
import {
  amountOrDash,
  coveredBy,
  followPayments,
  isPending,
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

/** Symbols and pictures of tokens, by coin type. Loads the tokens in parallel with the page's own requests. */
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
 * The token of a form's amount, whose coin type is in `code`. If `offered` doesn't contain this token, the first
 * offered one replaces it, and `clearAmount` is called, since the user entered the amount for the old token.
 */
export function useOfferedCoin(offered: () => Coin[], code: Ref<Id | undefined>, clearAmount: () => void) {
  const coin = computed<Coin | undefined>(
    () => offered().find(({ value }) => Number(value) === Number(code.value)) ?? offered()[0],
  )
  watch(
    [coin, code],
    ([now, wanted]) => {
      if (!now || Number(now.value) === Number(wanted)) return
      code.value = now.value
      if (wanted !== undefined) clearAmount()
    },
    { immediate: true },
  )
  return coin
}

/**
 * The user's balance of a token. Loaded whenever `coinType` changes, since the balance in the token list may be
 * outdated.
 *
 *     guards: [funds.covers(({ price }) => price, () => t('redEnvelope.YEBZ'))]
 */
export function useBalance(coinType: () => Id | undefined) {
  const funds = useRecord(async (): Promise<Pick<CoinBalance, 'balance'> | undefined> => {
    const asked = coinType()
    if (asked === undefined) return undefined
    const balances = await resultOf(user_balance_list({ coinTypes: [Number(asked)] }))
    const own = listOf(balances)[0]
    // If the list leaves the token out, its balance is 0. Without a list, the balance is unknown.
    return balances && { ...own, balance: own?.balance ?? 0 }
  })
  watch(coinType, (now) => now !== undefined && funds.restart(), { immediate: true })
  followPayments(funds)
  const balance = () => funds.record.value?.balance
  return {
    ...funds,
    balance: computed(balance),
    /** The balance as text, with at most `places` decimals. Undefined while loading. */
    text: (places: number) => (isPending(funds) ? undefined : amountOrDash(balance(), places)),
    covers: <Order>(cost: (order: Order) => AmountLike, short: () => string) =>
      coveredBy<Order>({ balance, reload: funds.reload, cost, short: () => toast(short()) }),
  }
}
