import { computed, ref, shallowRef, watch } from 'vue'
import {
  amountOrZero,
  byWallet,
  coveredBy,
  decimal,
  followPayments,
  RequestFailure,
  toast,
  usePayment,
  useRecord,
  type Attempt,
  type WalletInfo,
} from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { backedUp, confirmed } from '../guards'
import { useNode } from '../node/useNode'
import { hostHasTold, useHostWait } from '../wallet/hostHasTold'
import { bestChain, isSameChain, type Way } from './chains'
import { rechargeWalletInfo } from './requests'
import { smallestDeposit } from './rules'
import { useRechargeChain } from './useRechargeChain'

const CANCELLED = -2

/** The host answers 1 when it has sent a deposit, 0 or an empty text when the user has changed their mind, else why not. */
function hasSent(answer: unknown): boolean {
  if (Number(answer) === 1) return true
  if (Number(answer) === 0) throw new RequestFailure('Cancelled by the user', undefined, { code: CANCELLED })
  const message = typeof answer === 'string' || typeof answer === 'number' ? String(answer) : t('SB')
  throw new RequestFailure(message, undefined, { code: -1, message })
}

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
  const loadingWallet = useHostWait(() => wallet.loading.value)
  // They load again after each deposit, of which the balance from before it knows nothing.
  watch(details, (now) => Promise.all([nodes.load(now?.chainId), wallet.restart()]))

  /** Nothing of another token or network stays, so that it can't be paid under the new name. */
  function choose(next: Way) {
    const isAnother = !way.value || !isSameChain(next, way.value)
    way.value = next
    return isAnother ? info.restart() : info.reload()
  }

  const start = async () => (await routes.reload()) && choose(bestChain(chains.value, wish) ?? wish)
  void start()

  /** The details don't depend on the list of networks where the way is known. */
  async function reload() {
    if (way.value) return !(await Promise.all([info.reload(), routes.reload()])).includes(false)
    return (await start()) || (routes.failed.value && Boolean(wish.chainId) && choose(wish))
  }

  const amount = ref('')
  const isSent = ref(false)

  async function askForBalance() {
    if (!wallet.loading.value) void wallet.reload()
    await hostHasTold(() => !wallet.loading.value)
  }

  function isEnough({ order }: Attempt<{ amount: string }>) {
    const smallest = smallestDeposit(details.value?.min)
    const num = amountOrZero(smallest, 18)
    return (
      decimal(order.amount).gte(smallest) || toast(t('Recharge.LowAmount', { num, token: route.value?.currency ?? '' }))
    )
  }

  const { busy, run: confirm } = usePayment({
    name: 'deposit',
    take: () =>
      details.value && {
        amount: amount.value,
        chainId: way.value?.chainId,
        tokenAddress: way.value?.tokenAddress,
        terms: { details: details.value },
      },
    needs: [info],
    guards: [
      nodes.usable,
      backedUp,
      isEnough,
      coveredBy({
        balance: () => wallet.record.value?.balance,
        reload: askForBalance,
        cost: (order) => order.amount,
        short: () => toast(t('InsufficientBalance')),
      }),
    ],
    confirm: confirmed,
    send: ({ amount, terms }) =>
      byWallet(host.ask('rechargeBrixFromWallet', { ...terms.details, amount, type: coinType }).then(hasSent)),
    empty: () => (amount.value = ''),
    // Who has changed their mind needs no word.
    refused: ({ code }) => code === CANCELLED,
    done: () => (isSent.value = true),
  })
  followPayments(info)

  const loading = computed(() => info.loading.value || (!way.value && routes.loading.value))
  const failed = computed(() => !details.value && !loading.value)

  return {
    chains,
    way,
    route,
    details,
    wallet: wallet.record,
    loadingWallet,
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
