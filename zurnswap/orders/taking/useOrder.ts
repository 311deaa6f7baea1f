import { computed, reactive, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import {
  coveredBy,
  followPayments,
  recordOf,
  RequestFailure,
  toast,
  upToDate,
  useAction,
  usePayment,
  useRecord,
} from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { hostAgrees, notBanned, notExpired } from '../guards'
import { isMine } from '../isMine'
import { DEFAULT_EXPIRY, expiryMoment } from '../publishing/expiry'
import { OrderStatus } from '../records'
import { listingDelist, listingDetail, listingReceive, listingReset, listingTrade } from '../requests'
import { viewOf } from './view'

/** The order of the page's address, and what can be done with it. */
export function useOrder() {
  const main = useMainStore()
  const route = useRoute()
  const sheets = reactive({ take: false, withdraw: false, relist: false, result: false })

  /** The server refuses an order that it doesn't know. Without its word, or when it stumbles, the order may well exist. */
  function noneIfRefused(error: unknown) {
    const { reply, status = 0 } = error instanceof RequestFailure ? error : {}
    if (reply && reply.code !== SESSION_EXPIRED && status < 500) return undefined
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

  /** What an agreement is about. */
  const terms = computed(() => {
    if (!order.value) return undefined
    const { id, orderStatus, amount, needPayAmount, payCoinFeeRate } = order.value
    return { id, orderStatus, amount, needPayAmount, payCoinFeeRate }
  })

  const taking = useAction({
    take: () => terms.value,
    guards: [
      notBanned,
      coveredBy({
        balance: () => main.coinOf(order.value?.payCoin)?.balance,
        reload: main.getTokenList,
        cost: ({ needPayAmount }) => needPayAmount,
        short: () => toast(t('taking.YEBZ')),
      }),
      () => !order.value?.designatedTrader || isMine(order.value.designatedTrader) || toast(t('taking.FZDYH')),
    ],
    done: () => (sheets.take = true),
  })
  const relisting = useAction({ guards: [notBanned], done: () => (sheets.relist = true) })

  /** Somebody may have taken it since it was loaded. */
  const isAsking = computed(() => sheets.take || sheets.withdraw || sheets.relist)
  watch(isAsking, (now) => now && void loaded.reload())

  /** Of an order that is listed again. */
  const expiry = ref(DEFAULT_EXPIRY)
  // The payments outlive their sheets, which go while the order is unknown.
  const steps = {
    take: () => terms.value,
    guards: [upToDate(loaded), ...hostAgrees],
    empty: null,
    done: () => (sheets.result = true),
  }
  const take = usePayment({ ...steps, name: 'taking an order', send: ({ id }) => listingTrade({ id }) })
  // An expired order is either claimed back or listed again.
  const ofOwner = { ...steps, name: 'withdrawing or relisting an order' }
  const withdraw = usePayment({
    ...ofOwner,
    send: ({ id, orderStatus }) => (orderStatus === OrderStatus.expired ? listingReceive : listingDelist)(id, {}),
  })
  const relist = usePayment({
    ...ofOwner,
    take: () => terms.value && { ...terms.value, expiry: expiry.value },
    guards: [notExpired, ...steps.guards],
    send: (chosen) => listingReset({ orderId: chosen.id, timeOut: expiryMoment(chosen.expiry) }),
  })

  return { loaded, order, isOwner, view, sheets, taking, relisting, expiry, take, withdraw, relist }
}
