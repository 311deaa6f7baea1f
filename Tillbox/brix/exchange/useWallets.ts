import { computed, reactive, ref, shallowReactive, watch } from 'vue'
import { followPayments, isKnown, listOf, ofUser, useLatest, withTimeout, type WalletAddress } from '#common'
import { host } from '#shell/host'
import { ExchangeChainConfig, ofUnits } from './chain'

const { ETH_ID, BSC_ID, contractInfo } = ExchangeChainConfig

/** How long the page waits for an answer of the host. Later answers are still used. */
const HOST_TIMEOUT_MS = 8000

/** The user's wallets, the chosen one, and its Brix balance on both chains. Addresses are in lower case. */
export function useWallets() {
  const wallets = shallowReactive(new Map<string, WalletAddress>())
  const chosen = ref<string>()
  const address = computed({
    get: () => chosen.value ?? ofUser('address').toLowerCase(),
    set: (other) => (chosen.value = other),
  })

  const balances = reactive<{ eth?: string; bsc?: string }>({})
  const loading = reactive({ wallets: false, balances: false })
  const begin = useLatest()

  async function askWallets() {
    const answer = await host.ask('getuserAddress', '')
    for (const wallet of listOf(answer)) if (wallet.address) wallets.set(wallet.address.toLowerCase(), wallet)
    return Boolean(answer)
  }

  async function loadWallets() {
    loading.wallets = true
    const hasLoaded = await withTimeout(askWallets(), HOST_TIMEOUT_MS)
    loading.wallets = false
    return Boolean(hasLoaded)
  }

  /**
   * Loads both balances and resolves to whether both were loaded. A balance that can't be loaded is cleared, unless `stay`
   * is set. Answers after the timeout are still shown.
   */
  async function loadBalances({ stay = false } = {}) {
    if (!address.value) return false
    const isLatest = begin()
    async function ask(chain: keyof typeof balances, chainId: number, token: string) {
      const clear = () => isLatest() && !stay && (balances[chain] = undefined)
      const answer = host.ask('getBalance', { address: address.value, chainId, token }).then((units) => {
        if (!isKnown(units)) clear()
        else if (isLatest()) balances[chain] = ofUnits(units)
        return isKnown(units)
      })
      const hasLoaded = await withTimeout(answer, HOST_TIMEOUT_MS)
      if (hasLoaded === undefined) clear()
      return Boolean(hasLoaded)
    }
    loading.balances = true
    const results = await Promise.all([
      ask('bsc', BSC_ID, contractInfo.brixBsc.contractAddress),
      ask('eth', ETH_ID, contractInfo.brixEth.contractAddress),
    ])
    if (isLatest()) loading.balances = false
    return results.every(Boolean)
  }

  function restart() {
    balances.eth = balances.bsc = undefined
    return loadBalances()
  }

  void loadWallets()
  watch(address, restart, { immediate: true, flush: 'sync' })
  followPayments({ restart, replace: () => loadBalances(), reload: () => loadBalances({ stay: true }) })

  return {
    wallets,
    address,
    balances,
    loading: computed(() => loading.wallets || loading.balances),
    loadBalances,
    reload: () => Promise.all([loadWallets(), loadBalances()]),
  }
}
