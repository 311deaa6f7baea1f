import { computed, ref, shallowRef } from 'vue'
import { askUser, type Attempt, type Id, type NodeInfo } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { awaitHost, useHostLoading } from '../wallet/awaitHost'

/** The id of BNB Chain, which is used while the page's own chain is unknown. */
export const DEFAULT_CHAIN = '56'

/** The node through which the host sends transactions to a chain. */
export function useNode() {
  const node = shallowRef<NodeInfo>()
  const isWorking = computed(() => Boolean(Number(node.value?.networkSpeedStatus)))
  const pendingCount = ref(0)
  const loading = useHostLoading(() => pendingCount.value > 0)
  let chain: Id | undefined

  /** Loads the node of a chain. Without a chain, clears the node. */
  async function load(chainId: Id | null | undefined) {
    const isCurrent = () => String(chainId) === String(chain)
    if (!isCurrent()) node.value = undefined
    chain = chainId ?? undefined
    if (!chainId) return
    pendingCount.value++
    const answer = await host.askInTurn('getNodeByChain', chainId)
    if (answer && isCurrent()) node.value = answer
    pendingCount.value--
  }

  async function switchNode() {
    await host.ask('checkoutNode', chain || DEFAULT_CHAIN)
    await load(chain || DEFAULT_CHAIN)
  }

  /** A guard that checks whether the node is working. If not, the user can switch to another node. */
  async function usable({ wait }: Attempt) {
    await wait(awaitHost(() => isWorking.value || !pendingCount.value))
    if (isWorking.value) return true
    void askUser({
      title: t('record.tip'),
      message: t('当前网络节点异常，请更换到可用节点后，再试一次'),
      no: t('好的'),
      yes: t('切换节点'),
    }).then((wantsAnother) => (wantsAnother ? switchNode() : undefined))
  }

  return { node, loading, load, switchNode, usable }
}
