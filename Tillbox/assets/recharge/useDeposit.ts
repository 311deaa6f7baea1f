import { shallowRef } from 'vue'
import { useLatest, useRecord, type WalletInfo } from '#common'
import { host } from '#shell/host'
import { useNode } from '../node/useNode'
import { isSameChain } from './chains'
import { rechargeWalletInfo, type RechargeChain } from './requests'

/** What a deposit needs, all for one token on one network: the server's details, the chain's node and the wallet. */
export function useDeposit(coinType: number) {
  const chain = shallowRef<RechargeChain>()
  const wallet = shallowRef<WalletInfo>()
  const nodes = useNode()
  const {
    record: info,
    loading,
    reload,
  } = useRecord(() =>
    rechargeWalletInfo({
      coinType,
      chain: chain.value?.chainId ?? '',
      tokenAddress: chain.value?.tokenAddress ?? '',
    }),
  )
  const begin = useLatest()

  /** Tells whether the details came. The host answers in its own time. */
  async function load(): Promise<boolean> {
    const isLatest = begin()
    if (!(await reload()) || !info.value) return false
    const { chainId, token, contractAddress } = info.value
    void nodes.load(chainId)
    void host.askInTurn('getUserWalletInfo', { chainId, token, contractAddress, type: coinType }).then((answer) => {
      if (answer && isLatest()) wallet.value = answer
    })
    return true
  }

  /** Loads all for this token and network. Nothing of another one stays, so that it can't be paid under the new name. */
  function choose(next: RechargeChain): Promise<boolean> {
    if (!chain.value || !isSameChain(next, chain.value)) {
      info.value = undefined
      wallet.value = undefined
      nodes.forget()
    }
    chain.value = next
    return load()
  }

  return { chain, info, wallet, nodes, loading, load, choose }
}
