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
import { awaitHost, useHostLoading } from '../wallet/awaitHost'
import { bestChain, isSameChain, type TokenOnNetwork } from './chains'
import { rechargeWalletInfo } from './requests'
import { smallestDeposit } from './rules'
import { useRechargeChain } from './useRechargeChain'

/** The error code for a deposit that the user has cancelled. */
const CANCELLED = -2

/**
 * Returns true if the host has sent the deposit, otherwise throws. The host answers 1 if it has sent the deposit, 0 or
 * '' if the user has cancelled, and otherwise the reason for the failure.
 */
function hasSent(answer: unknown): boolean {
  if (Number(answer) === 1) return true
  if (Number(answer) === 0) throw new RequestFailure('Cancelled by the user', undefined, { code: CANCELLED })
  const message = typeof answer === 'string' || typeof answer === 'number' ? String(answer) : t('SB')
  throw new RequestFailure(message, undefined, { code: -1, message })
}

/** The logic of the deposit page: the chosen token and network, their data from server and host, and the payment. */
export function useDeposit(coinType: number, requested: TokenOnNetwork) {
  const { chains, getRechargeChain } = useRechargeChain()
  const chainList = useRecord(() => getRechargeChain(coinType))
  /** The chosen token and network. After the preselection, only the user changes them. */
  const chosen = shallowRef<TokenOnNetwork>()
  const chosenChain = computed(() => chains.value.find((row) => chosen.value && isSameChain(row, chosen.value)))

  const info = useRecord(() =>
    rechargeWalletInfo({
      coinType,
      chain: chosen.value?.chainId ?? '',
      tokenAddress: chosen.value?.tokenAddress ?? '',
    }),
  )
  const details = computed(() => (info.record.value?.chainId ? info.record.value : undefined))

  const nodes = useNode()
  const wallet = useRecord(async (): Promise<WalletInfo | undefined> => {
    if (!details.value) return undefined
    const { chainId, token, contractAddress } = details.value
    const answer = await host.askInTurn('getUserWalletInfo', { chainId, token, contractAddress, type: coinType })
    return answer || wallet.record.value
  })
  const loadingWallet = useHostLoading(() => wallet.loading.value)
  // Load the node and the wallet's balance. This also happens after each deposit, since the details then load again.
  watch(details, (now) => Promise.all([nodes.load(now?.chainId), wallet.restart()]))

  /** Selects a token and a network. Clears the details of the previous ones, so that these can't be used to pay. */
  function choose(next: TokenOnNetwork) {
    const isAnother = !chosen.value || !isSameChain(next, chosen.value)
    chosen.value = next
    return isAnother ? info.restart() : info.reload()
  }

  const start = async () => (await chainList.reload()) && choose(bestChain(chains.value, requested) ?? requested)
  void start()

  /**
   * Loads the network list and the details again. The details load even if the list fails: for the chosen network or, if
   * none is chosen yet, for the one in the page's URL.
   */
  async function reload() {
    if (chosen.value) return !(await Promise.all([info.reload(), chainList.reload()])).includes(false)
    return (await start()) || (chainList.failed.value && Boolean(requested.chainId) && choose(requested))
  }

  const amount = ref('')
  const isSent = ref(false)

  async function askForBalance() {
    if (!wallet.loading.value) void wallet.reload()
    await awaitHost(() => !wallet.loading.value)
  }

  function reachesMinimum({ order }: Attempt<{ amount: string }>) {
    const smallest = smallestDeposit(details.value?.min)
    const num = amountOrZero(smallest, 18)
    return (
      decimal(order.amount).gte(smallest) ||
      toast(t('Recharge.LowAmount', { num, token: chosenChain.value?.currency ?? '' }))
    )
  }

  const { busy, run: confirm } = usePayment({
    name: 'deposit',
    take: () =>
      details.value && {
        amount: amount.value,
        chainId: chosen.value?.chainId,
        tokenAddress: chosen.value?.tokenAddress,
        terms: { details: details.value },
      },
    needs: [info],
    guards: [
      nodes.usable,
      backedUp,
      reachesMinimum,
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
    // Show no message if the user has cancelled.
    refused: ({ code }) => code === CANCELLED,
    done: () => (isSent.value = true),
  })
  followPayments(info)

  const loading = computed(() => info.loading.value || (!chosen.value && chainList.loading.value))
  const failed = computed(() => !details.value && !loading.value)

  return {
    chains,
    chosen,
    chosenChain,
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
