import { computed, reactive, ref, shallowRef, watch } from 'vue'
import {
  amountOrDash,
  coveredBy,
  decimal,
  followPayments,
  isAwaited,
  isKnown,
  roundDown,
  toast,
  useAction,
  usePayment,
  useRecord,
  type Id,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import type { ListingCoin } from '#shell/requests'
import { userStore } from '#shell/userStore'
import { withFee } from '../figures'
import { backedUp, confirmed, notBanned, notExpired } from '../guards'
import { DEFAULT_EXPIRY, expiryMoment } from '../publishing/expiry'
import { OrderType } from '../records'
import { listingCoinTradeInfo, listingPriceLimit, listPublish } from '../requests'
import {
  costOf,
  crossedBound,
  emptyForm,
  exactPrice,
  faultOf,
  isComplete,
  isTakerAddress,
  leaveAmount,
  setPrice,
  stepPrice,
  type Side,
} from './form'

const pairs = {
  Sell: { tradeCoin: 'brix', payCoin: 'usdt', orderType: OrderType.sell, tradeCoinType: 1, payCoinType: 2 },
  Buy: { tradeCoin: 'usdt', payCoin: 'brix', orderType: OrderType.buy, tradeCoinType: 2, payCoinType: 1 },
}

/** A coin without what can change while an order waits: its balance and its fee. */
const coinOf = ({ coinToken, coinType, coinSymbol, logoUrl }: ListingCoin) => ({
  coinToken,
  coinType,
  coinSymbol,
  logoUrl,
})

/** A new order, from the empty form to the server's answer. */
export function usePostOrder(kind: 'Sell' | 'Buy') {
  const main = useMainStore()
  const user = userStore()
  const [paying, receiving]: Side[] = kind === 'Sell' ? ['brix', 'usdt'] : ['usdt', 'brix']

  const info = useRecord(() => listingCoinTradeInfo({}))
  const limit = useRecord(() => listingPriceLimit(pairs[kind]))
  const bounds = limit.record
  const load = () => Promise.all([main.getTokenList(), info.reload(), limit.reload()])
  void load()
  followPayments(info, limit)
  const coins = computed(() => ({ brix: main.coinOf('BRIX'), usdt: main.coinOf('USDT') }))
  /** An order needs both coins. */
  const lacksCoin = computed(() => main.tokens.record.value && !(coins.value.brix && coins.value.usdt))
  const hasFailed = computed(
    () =>
      lacksCoin.value ||
      [info, limit, main.tokens].some(({ failed, record }) => failed.value && record.value === undefined),
  )

  const referencePrice = computed(() => {
    const price = info.record.value?.price
    return isKnown(price) ? roundDown(price, 4) : undefined
  })
  const isLoading = computed(() => isAwaited(info) || isAwaited(main.tokens))

  const form = shallowRef(emptyForm)
  const expiry = ref(DEFAULT_EXPIRY)
  const taker = reactive({ isPrivate: false, address: '' })
  const isTakerValid = computed(() => isTakerAddress(taker.address.trim(), user.userInfo.address))
  const fault = computed(() => faultOf(form.value[paying], coins.value[paying]))
  const feeRate = computed(() => coins.value[paying]?.tradeFee)

  /** What the confirm sheet shows and sends; nothing while the form isn't complete. */
  const draft = computed(() => {
    const { [paying]: tradeToken, [receiving]: payToken } = coins.value
    if (!tradeToken || !payToken || !isComplete(form.value) || fault.value === 'minimum') return undefined
    if (taker.isPrivate && !isTakerValid.value) return undefined
    const price = exactPrice(form.value, bounds.value)
    return {
      tradeToken: coinOf(tradeToken),
      payToken: coinOf(payToken),
      payCoinAmount: decimal(form.value[paying]).toFixed(),
      tradeCoinAmount: decimal(form.value[receiving]).toFixed(),
      unitPrice: (kind === 'Sell' ? price : decimal(1).div(price)).toNumber(),
      publisher: user.userInfo.address,
      privateOrder: taker.isPrivate,
      designatedTrader: taker.address.trim(),
      expiry: expiry.value,
    }
  })

  const rangeText = computed(() =>
    t('可输入单价范围', { down: amountOrDash(bounds.value?.limitPrice), up: amountOrDash(bounds.value?.upperLimit) }),
  )
  const isOutOfRange = ref(false)
  watch(form, ({ price }) => (isOutOfRange.value &&= crossedBound(price, bounds.value) !== undefined))

  function step(direction: 1 | -1) {
    const stepped = stepPrice(form.value, direction, bounds.value)
    if (stepped !== 'at the bound') form.value = stepped
    else if (direction > 0) toast(t('挂单价不能高于', { data: amountOrDash(bounds.value?.upperLimit) }))
    else toast(t('挂单价不能低于', { data: amountOrDash(bounds.value?.limitPrice) }))
  }

  const confirming = shallowRef<typeof draft.value>()
  const isConfirming = ref(false)

  const publishing = useAction({
    take(isCorrected: boolean) {
      const { brix, usdt, price } = form.value
      return { brix, usdt, price, isCorrected, taker, expiry: expiry.value, terms: { draft: draft.value } }
    },
    needs: [main.tokens],
    guards: [
      notBanned,
      // The button looks unusable.
      ({ order }) => Boolean(order.terms.draft),
      coveredBy({
        balance: () => coins.value[paying]?.balance,
        reload: main.getTokenList,
        cost: ({ terms }) => costOf(terms.draft?.payCoinAmount, feeRate.value),
        // The button says so.
        short: () => false,
      }),
      // Without bounds, the server has the last word.
      async ({ wait }) => (await wait(limit.ensure()), true),
      // The amounts on screen are what counts: a tap that finds a price beyond its bound only corrects them.
      ({ order }) => !order.isCorrected || toast(rangeText.value),
      ({ order }) => !(isOutOfRange.value = crossedBound(order.price, bounds.value) !== undefined),
      notExpired,
    ],
    done(_nothing, { order }) {
      confirming.value = order.terms.draft
      isConfirming.value = true
      void main.getTokenList()
    },
  })

  /** The tap has not left the field. */
  function toConfirmation() {
    const { brix, usdt, last } = form.value
    form.value = leaveAmount(form.value, last, bounds.value)
    void publishing.run(form.value.brix !== brix || form.value.usdt !== usdt)
  }

  const result = reactive({ visible: false, isError: false, orderId: undefined as Id | undefined, errorMessage: '' })

  const publish = usePayment({
    name: 'publishing an order',
    // Nobody publishes an order whose total isn't known.
    take() {
      const pays = withFee(confirming.value?.payCoinAmount, feeRate.value)
      return confirming.value && pays && { ...confirming.value, terms: { pays } }
    },
    needs: [main.tokens],
    guards: [notExpired, backedUp],
    confirm: confirmed,
    // The names of coins and amounts cross.
    send: ({ payToken, tradeToken, payCoinAmount, unitPrice, ...order }) =>
      listPublish({
        payCoinToken: payToken.coinToken,
        payCoinType: payToken.coinType,
        payCoin: payToken.coinSymbol,
        tradeCoinToken: tradeToken.coinToken,
        tradeCoinType: tradeToken.coinType,
        tradeCoin: tradeToken.coinSymbol,
        amount: payCoinAmount,
        unitPrice,
        orderType: pairs[kind].orderType,
        chainId: '',
        timeOut: expiryMoment(order.expiry),
        ...(order.privateOrder && { designatedTrader: order.designatedTrader }),
      }),
    empty: () => (form.value = setPrice(emptyForm, form.value.price)),
    keepsEntries: true,
    done: (orderId) => Object.assign(result, { visible: true, isError: false, orderId }),
    refused({ message }) {
      isConfirming.value = false
      Object.assign(result, { visible: true, isError: true, orderId: undefined, errorMessage: message ?? '' })
      return true
    },
  })

  return {
    ...{ paying, coins, referencePrice, bounds, load, isLoading, hasFailed },
    ...{ form, expiry, taker, isTakerValid, fault, feeRate, draft, rangeText, isOutOfRange, step },
    ...{ publishing, toConfirmation, confirming, isConfirming, publish, result },
  }
}
