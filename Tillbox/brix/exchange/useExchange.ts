import { computed, ref, watch } from 'vue'
import {
  byWallet,
  coveredBy,
  decimal,
  digitsAsSent,
  followPayments,
  isTyping,
  toast,
  usePayment,
  useRecord,
  type Guard,
} from '#common'
import { webAddress } from '#common/host/createHost'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { backedUp, confirmedSilently } from '../../assets/guards'
import { ExchangeChainConfig, readSwapFee } from './chain'
import { transfer_addition } from './requests'
import type { useWallets } from './useWallets'

const { ETH_ID, ETH_EPC, contractInfo } = ExchangeChainConfig

interface Order {
  amount: string
  address: string
  /** The fee is the chain's, of the moment. The host shows it before it signs. */
  terms: { contractAddress: string; fee: string }
}

/** An exchange from the amount to the host, which signs and sends it. */
export function useExchange({ address, balances, loadBalances }: ReturnType<typeof useWallets>) {
  const settings = useRecord(transfer_addition)
  void settings.reload()
  followPayments(settings)

  let node = ETH_EPC
  void host.ask('getRPC', ETH_ID).then((named) => (node = webAddress(String(named)) ?? node))

  const amount = ref('')
  const smallest = computed(() => digitsAsSent(settings.record.value?.minTransferCount, ''))
  const stopFilling = watch(smallest, (least) => {
    if (!least) return
    if (!isTyping()) amount.value ||= least
    stopFilling()
  })

  const isEnough = ({ amount }: Order) => decimal(amount).gt(0) && decimal(amount).gte(decimal(smallest.value))

  const fee = ref('')
  const knowsFee: Guard<Order> = async ({ order: { address, terms }, wait }) => {
    fee.value = (await wait(readSwapFee(node, terms.contractAddress, address))) ?? ''
    return Boolean(fee.value) || toast(t('当前网络异常，请切换网络后再试'))
  }

  const isSent = ref(false)
  const showSent = () => (isSent.value = true)
  const { busy, run: exchange } = usePayment({
    name: 'exchange between chains',
    take: (): Order => ({
      amount: amount.value,
      address: address.value,
      terms: { contractAddress: settings.record.value?.contractAddress ?? '', fee: fee.value },
    }),
    needs: [settings],
    guards: [
      backedUp,
      ({ order }) =>
        isEnough(order) ||
        toast(t('exchangeBrix.ZXDH', { data: decimal(smallest.value).gt(0) ? smallest.value : '> 0' })),
      coveredBy({
        balance: () => balances.eth,
        // What matters is whether the balance on Ethereum has come.
        reload: () => loadBalances().then(() => undefined),
        cost: ({ amount }) => amount,
        short: () => toast(t('exchangeBrix.YEBZ')),
      }),
      knowsFee,
    ],
    confirm: confirmedSilently,
    send({ terms, ...order }) {
      const { brixEth, brixBsc } = contractInfo
      const route = { fromAddr: brixEth.contractAddress, toAddr: brixBsc.contractAddress, chainId: ETH_ID }
      return byWallet(host.ask('exchangeToken', { ...order, ...terms, ...route }))
    },
    empty: () => (amount.value = ''),
    done: showSent,
    // It still waits for its block.
    tellLate: showSent,
  })

  return { settings, amount, smallest, busy, exchange, isSent }
}
