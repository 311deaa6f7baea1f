import { shallowRef } from 'vue'
import { useLatest } from '../../../common/composables/useLatest'
import { useRecord } from '../../../common/composables/useRecord'
import type { WalletInfo } from '../../../common/host/records'
import { host } from '../../shell/host'
import { useNode } from '../node/useNode'
import { isSameChain } from './chains'
import { rechargeWalletInfo, type RechargeChain } from './requests'

/** What a deposit needs, all for one token on one network: the server's details, the chain's node and the wallet. */
export function useDeposit(coinType: number) {
  const chain = shallowRef<RechargeChain>()
  const wallet = shallowRef<WalletInfo>()
  const nodes = useNode()
  const { record: info, loading, reload } = useRecord(() => rechargeWalletInfo({
    coinType, chain: chain.value?.chainId ?? '', tokenAddress: chain.value?.tokenAddress ?? '',
  }))
  const begin = useLatest()

  async function load() {
    const isLatest = begin()
    if (!await reload() || !info.value) return
    const { chainId, token, contractAddress } = info.value
    void nodes.load(chainId)
    const answer = await host.askInTurn('getUserWalletInfo', { chainId, token, contractAddress, type: coinType })
    if (isLatest() && answer) wallet.value = answer
  }

  /** Loads all for this token and network. Nothing of another one stays, so that it can't be paid under the new name. */
  async function choose(next: RechargeChain | undefined) {
    if (!next || !chain.value || !isSameChain(next, chain.value)) {
      info.value = undefined
      wallet.value = undefined
      nodes.forget()
    }
    chain.value = next
    if (next) await load()
  }

  return { chain, info, wallet, nodes, loading, load, choose }
}
