import { computed, reactive, ref, shallowReactive, watch } from 'vue'
import { getItem, isTold, listOf, useLatest, type WalletAddress } from '#common'
import { host } from '#shell/host'
import { userStore } from '#shell/userStore'
import { ExchangeChainConfig, ofUnits, patiently } from './chain'

const { ETH_ID, BSC_ID, contractInfo } = ExchangeChainConfig

/** So long a silent host keeps the user from the page. Its answer counts also later. */
const PATIENCE = 8000

/** The user's wallets, the chosen one, and its Brix on both chains. Addresses are in lower case. */
export function useWallets() {
  const user = userStore()
  const wallets = shallowReactive(new Map<string, WalletAddress>())
  const chosen = ref<string>()
  const address = computed({
    get: () => chosen.value ?? (user.userInfo.address || getItem('address') || '').toLowerCase(),
    set: (other) => (chosen.value = other),
  })

  const balances = reactive<{ eth?: string; bsc?: string }>({})
  const loading = reactive({ wallets: false, balances: false })
  const begin = useLatest()

  async function askWallets() {
    for (const wallet of listOf(await host.ask('getuserAddress', '')))
      if (wallet.address) wallets.set(wallet.address.toLowerCase(), wallet)
  }

  async function loadWallets() {
    loading.wallets = true
    await patiently(askWallets(), PATIENCE)
    loading.wallets = false
  }

  async function loadBalances() {
    if (!address.value) return
    const isLatest = begin()
    async function ask(chain: keyof typeof balances, chainId: number, token: string) {
      const units = await host.ask('getBalance', { address: address.value, chainId, token })
      if (isLatest() && isTold(units)) balances[chain] = ofUnits(units)
    }
    loading.balances = true
    await patiently(
      Promise.all([
        ask('bsc', BSC_ID, contractInfo.brixBsc.contractAddress),
        ask('eth', ETH_ID, contractInfo.brixEth.contractAddress),
      ]),
      PATIENCE,
    )
    if (isLatest()) loading.balances = false
  }

  void loadWallets()
  watch(
    address,
    () => {
      balances.eth = balances.bsc = undefined
      void loadBalances()
    },
    { immediate: true, flush: 'sync' },
  )

  return {
    wallets,
    address,
    balances,
    loading: computed(() => loading.wallets || loading.balances),
    reload: () => Promise.all([loadWallets(), loadBalances()]),
  }
}
