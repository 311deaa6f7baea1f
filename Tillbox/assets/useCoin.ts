import { watch } from 'vue'
import { followPayments, isKnown, resultOf, useRecord, type CoinConfig } from '#common'
import { coinOfType, user_balance_list } from './requests'

/** Of such a coin, the server tells no balance. */
const NEVER_HELD = { balance: 0, freezeBalance: 0, total: 0, totalWorth: 0, imgUrl: '' }

/** One coin and what the user has of it. Nothing of it stays when another one is asked for. */
export function useCoin(coinType: () => number | undefined) {
  const coin = useRecord(load)
  watch(coinType, coin.restart, { immediate: true })
  // `load` falls back on the balance that is there, so an outdated one has to go first.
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
    // Where no balance came, the coin's own counts, or else the one that was told before.
    const sources = [balances?.[0], listed.userBalanceInfoVo, coin.record.value?.userBalanceInfoVo]
    const told = sources.find((one) => isKnown(one?.total)) ?? sources[0] ?? sources[1]
    return { ...listed, userBalanceInfoVo: told ?? (balances && { ...NEVER_HELD, coinType: type }) }
  }

  return coin
}
