import { computed, reactive, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import {
  coveredBy,
  followPayments,
  recordOf,
  RequestFailure,
  toast,
  useAction,
  usePayment,
  useRecord,
  useShell,
} from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { claimOrder, delistOrder, readOrder, relistOrder, takeOrder } from '../actions'
import { withFee } from '../figures'
import { backedUp, confirmed, notBanned, notExpired } from '../guards'
import { isMine } from '../isMine'
import { DEFAULT_EXPIRY, expiryMoment } from '../publishing/expiry'
import { OrderStatus } from '../records'
import { viewOf } from './view'

/** The order of the page's address, and what can be done with it. */
export function useOrder() {
  const main = useMainStore()
  const route = useRoute()
  const { texts } = useShell()
  const sheets = reactive({ take: false, withdraw: false, relist: false, result: false })

  /** The server refuses an order that it doesn't know. Without its word, or when it stumbles, the order may well exist. */
  function noneIfRefused(error: unknown) {
    const { reply, status = 0 } = error instanceof RequestFailure ? error : {}
    if (reply && reply.code !== SESSION_EXPIRED && status < 500) return undefined
    throw error
  }

  let id = ''
  const loaded = useRecord(async () => (id ? recordOf(readOrder(id)).catch(noneIfRefused) : undefined))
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
  void main.getTokenList()

  /** What a taker pays, with the fee, and gets. Nobody takes an order whose total the server hasn't told. */
  const deal = () => {
    if (!order.value) return undefined
    const { id, amount, needPayAmount, payCoinFeeRate } = order.value
    const pays = withFee(needPayAmount, payCoinFeeRate)
    return pays && { id, terms: { pays, gets: amount } }
  }

  const taking = useAction({
    take: deal,
    needs: [loaded],
    guards: [
      notBanned,
      coveredBy({
        balance: () => main.balanceOf(order.value?.payCoin),
        reload: main.getTokenList,
        cost: () => order.value?.needPayAmount,
        short: () => toast(t('taking.YEBZ')),
      }),
      () => !order.value?.designatedTrader || isMine(order.value.designatedTrader) || toast(t('taking.FZDYH')),
    ],
    done: () => (sheets.take = true),
  })
  const relisting = useAction({ needs: [loaded], guards: [notBanned], done: () => (sheets.relist = true) })

  const stateNow = () => [order.value?.orderStatus, order.value?.timeOutReceive].join()

  /** Somebody may have taken it since it was loaded. */
  const isAsking = computed(() => sheets.take || sheets.withdraw || sheets.relist)
  watch(isAsking, async (now) => {
    if (!now) return
    const before = stateNow()
    await loaded.reload()
    // The sheet has gone by itself, and the page would read as if the user had done so.
    if (stateNow() !== before) toast(texts.value.changed)
  })

  /** Of an order that is listed again. */
  const expiry = ref(DEFAULT_EXPIRY)
  // The payments outlive their sheets, which go while the order is unknown.
  const steps = {
    needs: [loaded],
    guards: [backedUp],
    confirm: confirmed,
    empty: null,
    done: () => (sheets.result = true),
  }
  const take = usePayment({ ...steps, name: 'taking an order', take: deal, send: ({ id }) => takeOrder(id) })
  // An expired order is either claimed back or listed again.
  const ofOwner = { ...steps, name: 'withdrawing or relisting an order' }
  const withdraw = usePayment({
    ...ofOwner,
    take: () =>
      order.value && {
        id: order.value.id,
        terms: { gets: order.value.amount, isExpired: order.value.orderStatus === OrderStatus.expired },
      },
    send: ({ id, terms }) => (terms.isExpired ? claimOrder : delistOrder)(id),
  })
  const relist = usePayment({
    ...ofOwner,
    take: () => order.value && { id: order.value.id, expiry: expiry.value, terms: { gets: order.value.needPayAmount } },
    guards: [notExpired, ...steps.guards],
    send: (chosen) => relistOrder(chosen.id, expiryMoment(chosen.expiry)),
  })

  // What a sheet asks is about the order as it was. An earlier payment may have changed it, whose answer has come only now.
  watch(stateNow, () => {
    if ([take, withdraw, relist].some(({ busy }) => busy.value)) toast(texts.value.changed)
    Object.assign(sheets, { take: false, withdraw: false, relist: false })
  })

  return { loaded, order, isOwner, view, sheets, taking, relisting, expiry, take, withdraw, relist }
}
