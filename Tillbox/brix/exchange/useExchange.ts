import { computed, ref, watch } from 'vue'
import { asReceived, decimal, toast, useAction, useRecord, type Guard } from '#common'
import { webAddress } from '#common/host/createHost'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { backedUp, confirmedSilently } from '../../assets/guards'
import { ExchangeChainConfig, readSwapFee } from './chain'
import { transfer_addition } from './requests'

const { ETH_ID, ETH_EPC, contractInfo } = ExchangeChainConfig

interface Order {
  amount: string
  address: string
  contractAddress: string
  /** Read from the chain on the way. */
  fee: string
}

/** An exchange from the amount to the host, which signs and sends it. */
export function useExchange(address: () => string, balance: () => string | undefined) {
  const settings = useRecord(transfer_addition)
  void settings.reload()

  let node = ETH_EPC
  void host.ask('getRPC', ETH_ID).then((named) => (node = webAddress(String(named)) ?? node))

  const amount = ref('')
  const smallest = computed(() => asReceived(settings.record.value?.minTransferCount, ''))
  watch(smallest, (least) => (amount.value ||= least))

  const isEnough = ({ amount }: Order) => decimal(amount).gt(0) && decimal(amount).gte(decimal(smallest.value))

  const knowsFee: Guard<Order> = async ({ order, wait }) => {
    const fee = order.contractAddress && (await wait(readSwapFee(node, order.contractAddress, order.address)))
    if (!order.contractAddress) void settings.reload()
    order.fee = fee || ''
    return Boolean(fee) || toast(t('当前网络异常，请切换网络后再试'))
  }

  const isSent = ref(false)
  /** The host goes on with it when the user leaves the page, which is kept. */
  const isWithHost = ref(false)
  const { busy: isTrying, run: exchange } = useAction({
    take: (): Order => ({
      amount: amount.value,
      address: address(),
      contractAddress: settings.record.value?.contractAddress ?? '',
      fee: '',
    }),
    guards: [
      backedUp,
      ({ order }) =>
        !order.contractAddress ||
        isEnough(order) ||
        toast(t('exchangeBrix.ZXDH', { data: decimal(smallest.value).gt(0) ? smallest.value : '> 0' })),
      ({ order }) => decimal(balance()).gte(decimal(order.amount)) || toast(t('exchangeBrix.YEBZ')),
      knowsFee,
      confirmedSilently,
    ],
    async done(_nothing, { order }) {
      const { brixEth, brixBsc } = contractInfo
      const route = { fromAddr: brixEth.contractAddress, toAddr: brixBsc.contractAddress, chainId: ETH_ID }
      isWithHost.value = true
      isSent.value = Boolean(await host.ask('exchangeToken', { ...order, ...route }))
      isWithHost.value = false
    },
  })
  const busy = computed(() => isTrying.value || isWithHost.value)

  return { settings, amount, smallest, busy, exchange, isSent }
}
