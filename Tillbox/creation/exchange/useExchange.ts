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

/** In milliseconds. */
const TYPING_PAUSE_MS = 500

/** Turns gift envelopes into Brix or USDT. */
export function useExchange() {
  const info = useRecord(() => giftEnvelopeInfo({}))
  void info.reload()

  const quantity = ref('')
  const coinType = ref(BRIX)
  const supported = computed(() => listOf(info.record.value?.supportCoinTypes).map(String))

  /** At first and after an exchange, but not after one that may have been made. */
  let startsOver = true
  watch(info.record, (record) => {
    if (!record) return
    if (startsOver && !isTyping()) quantity.value ||= asQuantity(record.min)
    startsOver = false
  })

  const asked = () => (decimal(quantity.value).gt(0) ? quantity.value : '')
  /** Of what is typed, only what stands for a moment is quoted. One reply quotes both coins, whichever is named. */
  const quote = useRecord(async () => {
    const quantity = asked()
    if (quantity) await pause(TYPING_PAUSE_MS)
    return quantity && quantity === asked() ? resultOf(giftEnvelopeCalc({ quantity, coinType: BRIX })) : undefined
  })
  watch(asked, quote.restart, { immediate: true, flush: 'sync' })
  followPayments(info, quote)

  const told = (item: GiftEnvelopeCalcItem | undefined) => (isKnown(item?.receiveAmount) ? item : undefined)
  const offers = computed(() => [
    ...(supported.value.includes(String(USDT))
      ? [{ coinType: USDT, symbol: 'USDT', item: told(quote.record.value?.giftEnvelopExchangeCalcUsdt) }]
      : []),
    { coinType: BRIX, symbol: 'BRIX', item: told(quote.record.value?.giftEnvelopExchangeCalcBrix) },
  ])
  /** None where its coin is no longer offered: another one is the user's to choose. */
  const chosen = computed(() => offers.value.find((offer) => offer.coinType === coinType.value))
  /** It could not be had, or the answer tells nothing of the chosen coin. */
  const lacksQuote = computed(
    () => Boolean(asked()) && !quote.loading.value && chosen.value !== undefined && !chosen.value.item,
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
      startsOver = true
      successId.value = String(order?.id ?? '')
      showsSuccess.value = true
    },
  })

  /** While an exchange is under way, the field goes on showing what is sent. */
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
