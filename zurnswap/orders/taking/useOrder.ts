import { computed, reactive, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import {
  decimal,
  followPayments,
  recordOf,
  RequestFailure,
  toast,
  useAction,
  usePayment,
  useRecord,
  type Guard,
} from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { hostAgrees, notBanned, notExpired } from '../guards'
import { isMine } from '../isMine'
import { DEFAULT_EXPIRY, expiryMoment } from '../publishing/expiry'
import { OrderStatus, type ListingOrder } from '../records'
import { listingDelist, listingDetail, listingReceive, listingReset, listingTrade } from '../requests'
import { viewOf } from './view'

/** The order of the page's address, and what can be done with it. */
export function useOrder() {
  const main = useMainStore()
  const route = useRoute()
  const sheets = reactive({ take: false, withdraw: false, relist: false, result: false })

  /** The server refuses an order that it doesn't know. Without its word, the order may well exist. */
  function noneIfRefused(error: unknown) {
    if (error instanceof RequestFailure && error.reply && error.reply.code !== SESSION_EXPIRED) return undefined
    throw error
  }

  let id = ''
  const loaded = useRecord(async () => (id ? recordOf(listingDetail(id, {})).catch(noneIfRefused) : undefined))
  followPayments(loaded)
  const order = loaded.record
  const isOwner = computed(() => isMine(order.value?.publisher))
  const view = computed(() => order.value && viewOf(order.value, isOwner.value))

  watch(
    () => route.query.id,
    (asked) => {
      if (route.name !== 'takingOrder') return
      id = String(asked ?? '')
      void loaded.restart()
    },
    { immediate: true },
  )
  // An order that could not be loaded again may be in another state by now.
  watch(loaded.failed, (hasFailed) => hasFailed && (order.value = undefined))
  // What a sheet asks is about the order as it was. An earlier payment may have changed it, whose answer has come only now.
  watch(
    () => [order.value?.orderStatus, order.value?.timeOutReceive].join(),
    () => Object.assign(sheets, { take: false, withdraw: false, relist: false }),
  )
  void main.getTokenList()

  /** A balance that falls short is asked for again: not every host tells the page that a deposit is over. */
  const canAfford: Guard<ListingOrder> = async ({ order, wait }) => {
    const isShort = () => decimal(order.needPayAmount).gt(decimal(main.coinOf(order.payCoin)?.balance))
    if (isShort()) await wait(main.getTokenList())
    // One that can't be had is not too low.
    if (!main.tokenList.length) return toast(t('网络异常，请稍后重试'))
    return !isShort() || toast(t('taking.YEBZ'))
  }

  const taking = useAction({
    take: (): ListingOrder | undefined => order.value,
    guards: [
      notBanned,
      canAfford,
      ({ order }) => !order.designatedTrader || isMine(order.designatedTrader) || toast(t('taking.FZDYH')),
    ],
    done: () => (sheets.take = true),
  })
  const relisting = useAction({ guards: [notBanned], done: () => (sheets.relist = true) })

  /** Of an order that is listed again. */
  const expiry = ref(DEFAULT_EXPIRY)
  // The payments outlive their sheets, which go while the order is unknown.
  const steps = {
    take: (): ListingOrder | undefined => order.value,
    guards: hostAgrees,
    empty: null,
    done: () => (sheets.result = true),
  }
  const take = usePayment({ ...steps, name: 'taking an order', send: ({ id }) => listingTrade({ id }) })
  const withdraw = usePayment({
    ...steps,
    name: 'withdrawing an order',
    send: ({ id, orderStatus }) => (orderStatus === OrderStatus.expired ? listingReceive : listingDelist)(id, {}),
  })
  const relist = usePayment({
    ...steps,
    name: 'relisting an order',
    take: () => order.value && { orderId: order.value.id, expiry: expiry.value },
    guards: [notExpired, ...hostAgrees],
    send: (chosen) => listingReset({ orderId: chosen.orderId, timeOut: expiryMoment(chosen.expiry) }),
  })

  return { loaded, order, isOwner, view, sheets, taking, relisting, expiry, take, withdraw, relist }
}
