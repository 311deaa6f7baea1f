import { defineStore } from 'pinia'
import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { pause } from '#common/timeout'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import type { CoinConfig } from '#common/server/records'
import { formatCoin, type Coin, type EnvelopeKind } from './coins'
import { getCoinList } from './requests'

/** How long to wait before the tokens are loaded again after a failure. The pause doubles with each attempt. */
const FIRST_PAUSE_MS = 2000

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  /** "0" when the host's wallet has no backup. */
  const mpcBackupStatus = ref('1')
  const coinList = ref<Coin[]>([])
  /** The first token of each coin type. Tokens stay here even if a later answer leaves them out. */
  const allCoinList = ref<Partial<Record<string, Coin>>>({})

  const coinsFor = (kind: EnvelopeKind) => computed(() => coinList.value.filter((coin) => coin[kind] === 1))

  function takeCoins(rows: CoinConfig[]) {
    coinList.value = rows.map(formatCoin)
    for (const coin of coinList.value) allCoinList.value[coin.coinType] ??= coin
  }

  const running = shallowRef<Promise<unknown>>()

  async function getCoinListApi() {
    const load = onSuccess(getCoinList({ functionName: '' }), takeCoins)
    running.value = load
    await load
    if (running.value === load) running.value = undefined
  }

  /** Loads the tokens, unless they are loaded or loading. Resolves to an empty list if that fails. */
  async function neededCoins(): Promise<Coin[]> {
    if (!coinList.value.length) await (running.value ?? getCoinListApi())
    return coinList.value
  }

  /** Like `neededCoins`, but rejects if there are no tokens. For loads that depend on them. */
  async function requireCoins() {
    if (!(await neededCoins()).length) throw new Error('The tokens could not be loaded')
  }

  /** Loads the tokens, and retries until there are some. Never resolves once the user has left the page. */
  async function validateCoinList(): Promise<Coin[]> {
    let isLeft = false
    onScopeDispose(() => (isLeft = true), true)
    for (let ms = FIRST_PAUSE_MS; !coinList.value.length && !isLeft; ms *= 2) {
      if (!(await neededCoins()).length) await pause(ms)
    }
    return isLeft ? new Promise(() => {}) : coinList.value
  }

  return {
    ...usePageStack(20),
    isdark,
    mpcBackupStatus,
    coinList,
    allCoinList,
    redPackCoinList: coinsFor('redPack'),
    redPacketArticleCoinList: coinsFor('redPacketArticle'),
    redPacketGameCoinList: coinsFor('redPacketGame'),
    redPacketGroupCoinList: coinsFor('redPacketGroup'),
    redPacketConferenceConlist: coinsFor('redPacketConference'),
    redPacketActivityCoinList: coinsFor('redPacketActivity'),
    isLoadingCoins: computed(() => Boolean(running.value)),
    getCoinListApi,
    neededCoins,
    requireCoins,
    validateCoinList,
  }
})
