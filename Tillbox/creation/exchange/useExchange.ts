import { computed, ref, watch } from 'vue'
import {
  askToShow,
  createGuards,
  decimal,
  followPayments,
  isTyping,
  listOf,
  resultOf,
  upToDate,
  useLookUp,
  usePayment,
  useRecord,
} from '#common'
import { host } from '#shell/host'
import { BRIX, USDT } from '../coins'
import { giftEnvelopeCalc, giftEnvelopeExchange, giftEnvelopeInfo } from '../requests'
import { asQuantity, atLeast } from './quantity'

const { confirmed } = createGuards(host)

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

  // One reply quotes both coins, whichever is named.
  const askQuote = (quantity: string) => resultOf(giftEnvelopeCalc({ quantity, coinType: BRIX }))
  const asked = () => (decimal(quantity.value).gt(0) ? quantity.value : '')
  const quote = useLookUp(asked, askQuote, { pause: 500 })
  /** It could not be had, or the answer was empty. */
  const lacksQuote = computed(() => Boolean(asked()) && !quote.pending.value && !quote.result.value)

  let renewal: Promise<unknown> | undefined
  /** Prices and fees may be others by now. The quote that is there stays till the server has told. */
  async function renewQuote() {
    const earlier = quote.result.value
    const present = earlier && (await askToShow(() => askQuote(quantity.value)).catch(() => undefined))
    if (quote.result.value !== earlier) return
    if (present) quote.result.value = present
    else await quote.askNow()
  }
  followPayments(info, { restart: quote.askNow, replace: () => (renewal = renewQuote()) })
  const quoteIsNew = { ensure: () => Promise.resolve(renewal).then(() => true) }

  const offers = computed(() => [
    ...(supported.value.includes(String(USDT))
      ? [{ coinType: USDT, symbol: 'USDT', item: quote.result.value?.giftEnvelopExchangeCalcUsdt }]
      : []),
    { coinType: BRIX, symbol: 'BRIX', item: quote.result.value?.giftEnvelopExchangeCalcBrix },
  ])
  /** None where its coin is no longer offered: another one is the user's to choose. */
  const chosen = computed(() => offers.value.find((offer) => offer.coinType === coinType.value))

  const successId = ref('')
  const showsSuccess = ref(false)

  const { busy, run: exchange } = usePayment({
    name: 'exchange of gift envelopes',
    take: () => chosen.value?.item && { quantity: quantity.value, coinType: coinType.value, quoted: chosen.value.item },
    guards: [upToDate(info, quoteIsNew), confirmed],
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
