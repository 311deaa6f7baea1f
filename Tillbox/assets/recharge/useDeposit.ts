import { computed, ref, shallowRef, watch } from 'vue'
import { amountText, toast, useAction, useRecord, type Attempt, type WalletInfo } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { backedUp, confirmed } from '../guards'
import { useNode } from '../node/useNode'
import { hostHasTold } from '../wallet/hostHasTold'
import { bestChain, isSameChain, type Way } from './chains'
import { rechargeWalletInfo, type RechargeInfo } from './requests'
import { refusalOf, smallestDeposit } from './rules'
import { useRechargeChain } from './useRechargeChain'

/** The flow of the deposit page: the chosen token and network, what server and host know of them, and the payment. */
export function useDeposit(coinType: number, wish: Way) {
  const { chains, getRechargeChain } = useRechargeChain()
  const routes = useRecord(() => getRechargeChain(coinType))
  /** Only the user changes it, once it is there. */
  const way = shallowRef<Way>()
  const route = computed(() => chains.value.find((row) => way.value && isSameChain(row, way.value)))

  const info = useRecord(() =>
    rechargeWalletInfo({ coinType, chain: way.value?.chainId ?? '', tokenAddress: way.value?.tokenAddress ?? '' }),
  )
  const details = computed(() => (info.record.value?.chainId ? info.record.value : undefined))

  const nodes = useNode()
  const wallet = useRecord(async (): Promise<WalletInfo | undefined> => {
    if (!details.value) return undefined
    const { chainId, token, contractAddress } = details.value
    const answer = await host.askInTurn('getUserWalletInfo', { chainId, token, contractAddress, type: coinType })
    return answer || wallet.record.value
  })
  watch(details, (now) => Promise.all([nodes.load(now?.chainId), now ? wallet.reload() : wallet.restart()]))

  /** Nothing of another token or network stays, so that it can't be paid under the new name. */
  function choose(next: Way) {
    const isAnother = !way.value || !isSameChain(next, way.value)
    way.value = next
    return isAnother ? info.restart() : info.reload()
  }

  const start = async () => (await routes.reload()) && choose(bestChain(chains.value, wish) ?? wish)
  void start()

  /** Tells whether the details came. They don't depend on the list of networks where the way is known. */
  async function reload() {
    if (way.value) return (await Promise.all([info.reload(), routes.reload()]))[0]
    return (await start()) || (routes.failed.value && Boolean(wish.chainId) && choose(wish))
  }

  const amount = ref('')
  const isSent = ref(false)

  async function isPayable({ order, wait }: Attempt<RechargeInfo & { amount: string }>) {
    await wait(hostHasTold(() => Boolean(wallet.record.value) || !wallet.loading.value))
    const smallest = smallestDeposit(order.min)
    const refusal = refusalOf(order.amount, smallest, wallet.record.value?.balance)
    if (refusal !== 'too low') return !refusal || toast(t('InsufficientBalance'))
    toast(t('Recharge.LowAmount', { num: amountText(smallest, 18), token: route.value?.currency ?? '' }))
  }

  const { busy, run: confirm } = useAction({
    take: () => details.value && { ...details.value, amount: amount.value, type: coinType },
    guards: [nodes.usable, backedUp, isPayable, confirmed],
    async done(_result, { order, wait }) {
      // 1 when it is sent, 0 or an empty text when the user has changed their mind, else what went wrong.
      const answer = await wait(host.ask('rechargeBrixFromWallet', order))
      if (Number(answer) === 0) return
      if (Number(answer) !== 1)
        return toast(typeof answer === 'string' || typeof answer === 'number' ? String(answer) : t('SB'))
      isSent.value = true
      amount.value = ''
      void info.replace()
    },
  })

  const loading = computed(() => info.loading.value || (!way.value && routes.loading.value))
  const failed = computed(() => !details.value && !loading.value)

  return {
    chains,
    way,
    route,
    details,
    wallet: wallet.record,
    nodes,
    loading,
    failed,
    choose,
    reload,
    amount,
    busy,
    confirm,
    isSent,
  }
}
