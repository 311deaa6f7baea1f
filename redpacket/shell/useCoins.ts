import { computed, watch, type Ref } from 'vue'
import { followPayments, resultOf, useRecord, type Attempt, type Id } from '#common'
import type { Coin } from './coins'
import { useMainStore } from './mainStore'
import { user_balance_list } from './requests'

/** Symbols and pictures by coin type. The tokens are asked for beside the page's own requests. */
export function useCoins() {
  const main = useMainStore()
  void main.neededCoins()
  const coinOf = (coinType: Id | undefined) => main.allCoinList[String(coinType)]
  return {
    symbolOf: (coinType: Id | undefined, none = '-') => coinOf(coinType)?.title || none,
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

/** What the user has of a token, asked for each time that `coinType` names one. What came with the tokens may be old. */
export function useBalance(coinType: () => Id | undefined) {
  const funds = useRecord(async () => {
    const asked = coinType()
    return asked === undefined ? undefined : (await resultOf(user_balance_list({ coinTypes: [Number(asked)] })))?.[0]
  })
  watch(coinType, (now) => now !== undefined && funds.restart(), { immediate: true })
  followPayments(funds)
  return {
    ...funds,
    /** A guard: asks again where it could not be had. */
    isKnown: ({ wait }: Attempt) => Boolean(funds.record.value) || wait(funds.reload()),
  }
}
