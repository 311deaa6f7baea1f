import { computed, ref, watch } from 'vue'
import {
  BRIX,
  createGuards,
  decimal,
  followPayments,
  isKnown,
  isTyping,
  listOf,
  pause,
  resultOf,
  USDT,
  usePayment,
  useRecord,
} from '#common'
import { host } from '#shell/host'
import type { GiftEnvelopeCalcItem } from '../records'
import { giftEnvelopeCalc, giftEnvelopeExchange, giftEnvelopeInfo } from '../requests'
import { asQuantity, atLeast } from './quantity'

const { confirmed } = createGuards(host)

/** How long the quantity must stay unchanged before a quote for it is requested. */
const TYPING_PAUSE_MS = 500

/** The form that exchanges gift envelopes for Brix or USDT. */
export function useExchange() {
  const info = useRecord(() => giftEnvelopeInfo({}))
  void info.reload()

  const quantity = ref('')
  const coinType = ref(BRIX)
  const supported = computed(() => listOf(info.record.value?.supportCoinTypes).map(String))

  /** Whether to fill in the minimum quantity when it is loaded: at first, and after each successful exchange. */
  let fillsMinimum = true
  watch(info.record, (record) => {
    if (!record) return
    if (fillsMinimum && !isTyping()) quantity.value ||= asQuantity(record.min)
    fillsMinimum = false
  })

  const positiveQuantity = () => (decimal(quantity.value).gt(0) ? quantity.value : '')
  /**
   * The quotes for the quantity, requested once the user has stopped typing. Each answer has the quotes for both coins,
   * whatever `coinType` is sent.
   */
  const quote = useRecord(async () => {
    const quantity = positiveQuantity()
    if (quantity) await pause(TYPING_PAUSE_MS)
    return quantity && quantity === positiveQuantity()
      ? resultOf(giftEnvelopeCalc({ quantity, coinType: BRIX }))
      : undefined
  })
  watch(positiveQuantity, quote.restart, { immediate: true, flush: 'sync' })
  followPayments(info, quote)

  const withAmount = (item: GiftEnvelopeCalcItem | undefined) => (isKnown(item?.receiveAmount) ? item : undefined)
  const offers = computed(() => [
    ...(supported.value.includes(String(USDT))
      ? [{ coinType: USDT, symbol: 'USDT', item: withAmount(quote.record.value?.giftEnvelopExchangeCalcUsdt) }]
      : []),
    { coinType: BRIX, symbol: 'BRIX', item: withAmount(quote.record.value?.giftEnvelopExchangeCalcBrix) },
  ])
  /** Undefined if the chosen coin is no longer offered. The user then has to choose another one. */
  const chosen = computed(() => offers.value.find((offer) => offer.coinType === coinType.value))
  /** Whether the quote couldn't be loaded, or the answer leaves out the chosen coin. */
  const lacksQuote = computed(
    () => Boolean(positiveQuantity()) && !quote.loading.value && chosen.value !== undefined && !chosen.value.item,
  )

  const successId = ref('')
  const showsSuccess = ref(false)

  const { busy, run: exchange } = usePayment({
    name: 'exchange of gift envelopes',
    take: () =>
      chosen.value?.item && {
        quantity: quantity.value,
        coinType: coinType.value,
        terms: { gets: chosen.value.item.receiveAmount },
      },
    needs: [info, quote],
    confirm: confirmed,
    send: ({ quantity, coinType }) => giftEnvelopeExchange({ quantity, coinType }),
    empty: () => (quantity.value = ''),
    done(order) {
      fillsMinimum = true
      successId.value = String(order?.id ?? '')
      showsSuccess.value = true
    },
  })

  /** Raises the quantity to the minimum, but not during an exchange: the field then shows the quantity that is sent. */
  function leaveField() {
    if (!busy.value) quantity.value = atLeast(quantity.value, info.record.value?.min)
  }

  return {
    info,
    quantity,
    leaveField,
    coinType,
    supported,
    offers,
    chosen,
    quote,
    lacksQuote,
    busy,
    exchange,
    successId,
    showsSuccess,
  }
}
