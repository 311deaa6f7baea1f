import { ref } from 'vue'
import { askUser, useLatest, type Id, type NodeInfo } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'

/** Stands in while the page doesn't know its own chain. */
const DEFAULT_CHAIN = '56'

/** The host's node of a chain: whatever is sent to the chain goes through it. */
export function useNode() {
  const node = ref<NodeInfo>()
  const begin = useLatest()
  let chain: Id = DEFAULT_CHAIN

  async function load(chainId: Id) {
    if (String(chainId) !== String(chain)) node.value = undefined
    chain = chainId
    const isLatest = begin()
    const answer = await host.askInTurn('getNodeByChain', chainId)
    if (isLatest()) node.value = answer
  }

  function forget() {
    begin()
    chain = DEFAULT_CHAIN
    node.value = undefined
  }

  async function switchNode() {
    await host.ask('checkoutNode', chain)
    await load(chain)
  }

  /** Whether the node can be used; where not, the user is offered another one. */
  async function usable(): Promise<boolean> {
    if (Number(node.value?.networkSpeedStatus)) return true
    const wantsAnother = await askUser({
      title: t('record.tip'),
      message: t('当前网络节点异常，请更换到可用节点后，再试一次'),
      no: t('好的'),
      yes: t('切换节点'),
    })
    if (wantsAnother) void switchNode()
    return false
  }

  return { node, load, forget, switchNode, usable }
}
