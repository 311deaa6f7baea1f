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
import { readNewOrder } from '#common/server/recentChanges'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { claimOrder, delistOrder, readOrder, relistOrder, takeOrder } from '../actions'
import { withFee } from '../figures'
import { backedUp, confirmed, notBanned, notExpired } from '../guards'
import { isMine } from '../isMine'
import { DEFAULT_EXPIRY, expiryMoment } from '../publishing/expiry'
import { OrderStatus } from '../records'
import { viewOf } from './view'

/** Loads the order whose id is in the page's address, and provides all actions on it. */
export function useOrder() {
  const main = useMainStore()
  const route = useRoute()
  const { texts } = useShell()
  const sheets = reactive({ take: false, withdraw: false, relist: false, result: false })

  /**
   * Returns undefined if the server refuses the request, which means that there is no such order. Rethrows other errors,
   * since the order may exist.
   */
  function undefinedIfRefused(error: unknown) {
    const { reply, status = 0 } = error instanceof RequestFailure ? error : {}
    if (reply && reply.code !== SESSION_EXPIRED && status < 500) return undefined
    throw error
  }

  let id = ''
  const loaded = useRecord(async () =>
    id ? readNewOrder(() => recordOf(readOrder(id))).catch(undefinedIfRefused) : undefined,
  )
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

  /**
   * What the user pays and gets for taking the order. Undefined while the total is unknown: the order can't be taken then.
   */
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

  /** Whether a sheet is open. Opening one reloads the order, since somebody else may have taken it. */
  const isSheetOpen = computed(() => sheets.take || sheets.withdraw || sheets.relist)
  watch(isSheetOpen, async (now) => {
    if (!now) return
    const before = stateNow()
    await loaded.reload()
    // The order has changed, which has closed the sheet. Without a message, it would look as if the user's action had gone
    // through.
    if (stateNow() !== before) toast(texts.value.changed)
  })

  /** The expiry chosen for an order that is listed again. */
  const expiry = ref(DEFAULT_EXPIRY)
  // The payments are defined here, not in their sheets, since the sheets are removed whenever the order is not loaded.
  const sharedSteps = {
    needs: [loaded],
    guards: [backedUp],
    confirm: confirmed,
    empty: null,
    done: () => (sheets.result = true),
  }
  const take = usePayment({ ...sharedSteps, name: 'taking an order', take: deal, send: ({ id }) => takeOrder(id) })
  // One name for both payments, so that only one can run: an expired order is either claimed back or listed again.
  const ownerSteps = { ...sharedSteps, name: 'withdrawing or relisting an order' }
  const withdraw = usePayment({
    ...ownerSteps,
    take: () =>
      order.value && {
        id: order.value.id,
        terms: { gets: order.value.amount, isExpired: order.value.orderStatus === OrderStatus.expired },
      },
    send: ({ id, terms }) => (terms.isExpired ? claimOrder : delistOrder)(id),
  })
  const relist = usePayment({
    ...ownerSteps,
    take: () => order.value && { id: order.value.id, expiry: expiry.value, terms: { gets: order.value.needPayAmount } },
    guards: [notExpired, ...sharedSteps.guards],
    send: (chosen) => relistOrder(chosen.id, expiryMoment(chosen.expiry)),
  })

  // Close the sheets when the order changes, since they are about its old state. An earlier payment may have changed it,
  // and its answer may arrive only now.
  watch(stateNow, () => {
    if ([take, withdraw, relist].some(({ busy }) => busy.value)) toast(texts.value.changed)
    Object.assign(sheets, { take: false, withdraw: false, relist: false })
  })

  return { loaded, order, isOwner, view, sheets, taking, relisting, expiry, take, withdraw, relist }
}
