import { watch } from 'vue'
import { followPayments, isKnown, resultOf, useRecord, type CoinConfig } from '#common'
import { coinOfType, user_balance_list } from './requests'

/** The balance of a coin that the user has never held. The server's answer leaves out such coins. */
const NEVER_HELD = { balance: 0, freezeBalance: 0, total: 0, totalWorth: 0, imgUrl: '' }

/** Loads a coin with the user's balance. When `coinType` changes, the old coin is cleared at once. */
export function useCoin(coinType: () => number | undefined) {
  const coin = useRecord(load)
  watch(coinType, coin.restart, { immediate: true })
  // After a payment, clear the coin before loading it: otherwise, `load` could fall back to the outdated balance.
  followPayments({ ...coin, replace: coin.restart })

  async function load(): Promise<CoinConfig | undefined> {
    const type = coinType()
    if (!type) return undefined
    const [coins, balances] = await Promise.all([
      resultOf(coinOfType({ coinType: type })),
      resultOf(user_balance_list({ coinTypes: [type] })).catch(() => undefined),
    ])
    const listed = coins?.[0]
    if (!listed) return undefined
    // If the balances failed to load, use the balance in the list of coins or, without one, the current balance.
    const sources = [balances?.[0], listed.userBalanceInfoVo, coin.record.value?.userBalanceInfoVo]
    const known = sources.find((one) => isKnown(one?.total)) ?? sources[0] ?? sources[1]
    return { ...listed, userBalanceInfoVo: known ?? (balances && { ...NEVER_HELD, coinType: type }) }
  }

  return coin
}
