import { computed, ref, shallowRef } from 'vue'
import { askUser, type Attempt, type Id, type NodeInfo } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { hostHasTold, useHostWait } from '../wallet/hostHasTold'

/** Stands in while a page doesn't know its own chain. */
export const DEFAULT_CHAIN = '56'

/** The host's node of a chain: whatever is sent to the chain goes through it. */
export function useNode() {
  const node = shallowRef<NodeInfo>()
  const works = computed(() => Boolean(Number(node.value?.networkSpeedStatus)))
  const openQuestions = ref(0)
  const loading = useHostWait(() => openQuestions.value > 0)
  let chain: Id | undefined

  /** Without a chain, there is no node. */
  async function load(chainId: Id | null | undefined) {
    const isCurrent = () => String(chainId) === String(chain)
    if (!isCurrent()) node.value = undefined
    chain = chainId ?? undefined
    if (!chainId) return
    openQuestions.value++
    const answer = await host.askInTurn('getNodeByChain', chainId)
    if (answer && isCurrent()) node.value = answer
    openQuestions.value--
  }

  async function switchNode() {
    await host.ask('checkoutNode', chain || DEFAULT_CHAIN)
    await load(chain || DEFAULT_CHAIN)
  }

  /** The guard that the node works; where it doesn't, the user is offered another one. */
  async function usable({ wait }: Attempt) {
    await wait(hostHasTold(() => works.value || !openQuestions.value))
    if (works.value) return true
    void askUser({
      title: t('record.tip'),
      message: t('当前网络节点异常，请更换到可用节点后，再试一次'),
      no: t('好的'),
      yes: t('切换节点'),
    }).then((wantsAnother) => (wantsAnother ? switchNode() : undefined))
  }

  return { node, loading, load, switchNode, usable }
}
