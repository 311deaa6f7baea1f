import { computed, reactive, watch } from 'vue'
import { useRoute } from 'vue-router'
import { decimal, recordOf, RequestFailure, toast, useAction, useRecord, type Guard } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { emitter } from '../emitter'
import { notBanned } from '../guards'
import { isMine } from '../isMine'
import type { ListingOrder } from '../records'
import { listingDetail } from '../requests'
import { viewOf } from './view'

/** The order of the page's address, and the ways to the sheets that change it. */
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
  void main.getTokenList()

  /** A balance that has not come yet is not too low. */
  const balanceKnown: Guard = async ({ wait }) => {
    if (!main.tokenList.length) await wait(main.getTokenList())
    return main.tokenList.length > 0 || toast(t('网络异常，请稍后重试'))
  }

  const taking = useAction({
    take: (): ListingOrder | undefined => order.value,
    guards: [
      notBanned,
      balanceKnown,
      ({ order }) =>
        decimal(order.needPayAmount).lte(decimal(main.coinOf(order.payCoin)?.balance)) || toast(t('taking.YEBZ')),
      ({ order }) => !order.designatedTrader || isMine(order.designatedTrader) || toast(t('taking.FZDYH')),
    ],
    done: () => (sheets.take = true),
  })

  const relisting = useAction({ guards: [notBanned], done: () => (sheets.relist = true) })

  function showResult() {
    Object.assign(sheets, { take: false, withdraw: false, relist: false, result: true })
    void loaded.reload()
  }

  /** After an action of which it is not known whether it was booked. */
  function reloadAll() {
    void loaded.reload()
    void main.getTokenList()
    emitter.emit('refreshList')
    emitter.emit('refreshDeals')
  }

  return { loaded, order, isOwner, view, sheets, taking, relisting, showResult, reloadAll }
}
