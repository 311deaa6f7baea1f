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
  /** `fee` is the current fee of the swap contract. The host shows it to the user before it signs. */
  terms: { contractAddress: string; fee: string }
}

/** The form of the exchange page. The host signs and sends the exchange. */
export function useExchange({ address, balances, loadBalances }: ReturnType<typeof useWallets>) {
  const settings = useRecord(transfer_addition)
  void settings.reload()
  followPayments(settings)

  let node = ETH_EPC
  void host.ask('getRPC', ETH_ID).then((named) => (node = webAddress(String(named)) ?? node))

  const amount = ref('')
  const smallest = computed(() => digitsAsSent(settings.record.value?.minTransferCount, ''))
  const stopFilling = watch(smallest, (minimum) => {
    if (!minimum) return
    if (!isTyping()) amount.value ||= minimum
    stopFilling()
  })

  const isEnough = ({ amount }: Order) => decimal(amount).gt(0) && decimal(amount).gte(decimal(smallest.value))

  const fee = ref('')
  const loadFee: Guard<Order> = async ({ order: { address, terms }, wait }) => {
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
        // `loadBalances` resolves to false if either balance couldn't be loaded, and `coveredBy` would then stop the
        // exchange. Only the balance on Ethereum is needed here, so this result is left out.
        reload: () => loadBalances().then(() => undefined),
        cost: ({ amount }) => amount,
        short: () => toast(t('exchangeBrix.YEBZ')),
      }),
      loadFee,
    ],
    confirm: confirmedSilently,
    send({ terms, ...order }) {
      const { brixEth, brixBsc } = contractInfo
      const route = { fromAddr: brixEth.contractAddress, toAddr: brixBsc.contractAddress, chainId: ETH_ID }
      return byWallet(host.ask('exchangeToken', { ...order, ...terms, ...route }))
    },
    empty: () => (amount.value = ''),
    done: showSent,
    // Shown if the user has left the page before the answer arrives. The default notice would say that the exchange has
    // gone through, but the blockchain hasn't confirmed it yet.
    tellLate: showSent,
  })

  return { settings, amount, smallest, busy, exchange, isSent }
}
