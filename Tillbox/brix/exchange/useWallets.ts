import { computed, reactive, ref, shallowReactive, watch } from 'vue'
import { followPayments, isKnown, listOf, ofUser, useLatest, withTimeout, type WalletAddress } from '#common'
import { host } from '#shell/host'
import { ExchangeChainConfig, ofUnits } from './chain'

const { ETH_ID, BSC_ID, contractInfo } = ExchangeChainConfig

/** So long a silent host keeps the user from the page. Its answer counts also later. */
const HOST_TIMEOUT_MS = 8000

/** The user's wallets, the chosen one, and its Brix on both chains. Addresses are in lower case. */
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
    const told = await host.ask('getuserAddress', '')
    for (const wallet of listOf(told)) if (wallet.address) wallets.set(wallet.address.toLowerCase(), wallet)
    return Boolean(told)
  }

  async function loadWallets() {
    loading.wallets = true
    const came = await withTimeout(askWallets(), HOST_TIMEOUT_MS)
    loading.wallets = false
    return Boolean(came)
  }

  /** Tells whether both came. One that can't be had now goes, unless it may `stay`; a late answer still brings it. */
  async function loadBalances({ stay = false } = {}) {
    if (!address.value) return false
    const isLatest = begin()
    async function ask(chain: keyof typeof balances, chainId: number, token: string) {
      const drop = () => isLatest() && !stay && (balances[chain] = undefined)
      const answer = host.ask('getBalance', { address: address.value, chainId, token }).then((units) => {
        if (!isKnown(units)) drop()
        else if (isLatest()) balances[chain] = ofUnits(units)
        return isKnown(units)
      })
      const came = await withTimeout(answer, HOST_TIMEOUT_MS)
      if (came === undefined) drop()
      return Boolean(came)
    }
    loading.balances = true
    const came = await Promise.all([
      ask('bsc', BSC_ID, contractInfo.brixBsc.contractAddress),
      ask('eth', ETH_ID, contractInfo.brixEth.contractAddress),
    ])
    if (isLatest()) loading.balances = false
    return came.every(Boolean)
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
