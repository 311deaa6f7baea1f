import { ref, shallowRef, watch } from 'vue'
import { useLatest, type CoinConfig } from '#common'
import type { Holder } from '#common/server/createApiClient'
import { coinOfType, user_balance_list } from './coins'

const firstOf = <Row>(call: Promise<Holder<Row[]>>): Promise<Row | undefined> =>
  call.then(
    ({ value: reply }) => (reply?.code === 0 ? reply.result?.[0] : undefined),
    () => undefined,
  )

/** One coin and what the user has of it. Nothing of it stays when another one is asked for. */
export function useCoin(coinType: () => number | undefined) {
  const coin = shallowRef<CoinConfig>()
  /** Until the first coin has come, or failed to. */
  const loading = ref(Boolean(coinType()))
  /** There is no coin to show, and none on its way. */
  const failed = ref(false)
  const begin = useLatest()

  async function reload() {
    const type = coinType()
    if (!type) return
    const isLatest = begin()
    failed.value = false
    const [balance, listed] = await Promise.all([
      firstOf(user_balance_list({ coinTypes: [type] })),
      firstOf(coinOfType({ coinType: type })),
    ])
    if (!isLatest()) return
    loading.value = false
    if (listed) coin.value = { ...listed, userBalanceInfoVo: balance ?? listed.userBalanceInfoVo }
    failed.value = !coin.value
  }

  watch(coinType, () => {
    coin.value = undefined
    void reload()
  })
  void reload()

  return { coin, loading, failed, reload }
}
