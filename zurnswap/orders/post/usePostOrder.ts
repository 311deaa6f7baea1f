import { computed, reactive, ref, shallowRef, watch } from 'vue'
import {
  amountOrDash,
  coveredBy,
  decimal,
  followPayments,
  isKnown,
  isPending,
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

/** Leaves out the coin's balance and fee, which may change while the order waits to be confirmed. */
const coinOf = ({ coinToken, coinType, coinSymbol, logoUrl }: ListingCoin) => ({
  coinToken,
  coinType,
  coinSymbol,
  logoUrl,
})

/** The state and the actions of the form for a new order. */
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
  /** Whether the server's list lacks one of the two coins. No order can be published then. */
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
  const isLoading = computed(() => isPending(info) || isPending(main.tokens))

  const form = shallowRef(emptyForm)
  const expiry = ref(DEFAULT_EXPIRY)
  const taker = reactive({ isPrivate: false, address: '' })
  const isTakerValid = computed(() => isTakerAddress(taker.address.trim(), user.userInfo.address))
  const fault = computed(() => faultOf(form.value[paying], coins.value[paying]))
  const feeRate = computed(() => coins.value[paying]?.tradeFee)

  /** The order as the confirmation sheet shows and sends it. Undefined while the form is incomplete or invalid. */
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
      // No message needed: the button looks disabled.
      ({ order }) => Boolean(order.terms.draft),
      coveredBy({
        balance: () => coins.value[paying]?.balance,
        reload: main.getTokenList,
        cost: ({ terms }) => costOf(terms.draft?.payCoinAmount, feeRate.value),
        // No message needed: the button says that the balance is too low.
        short: () => false,
      }),
      // If the price limits can't be loaded, continue: the server checks the price anyway.
      async ({ wait }) => (await wait(limit.ensure()), true),
      // If this tap has corrected the amounts, stop here, so that the user sees the new ones first.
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

  /**
   * Checks the order and opens the confirmation sheet. Applies the price limits first, since a tap on the button
   * doesn't take the focus from the amount field.
   */
  function toConfirmation() {
    const { brix, usdt, lastSide } = form.value
    form.value = leaveAmount(form.value, lastSide, bounds.value)
    void publishing.run(form.value.brix !== brix || form.value.usdt !== usdt)
  }

  const result = reactive({ visible: false, isError: false, orderId: undefined as Id | undefined, errorMessage: '' })

  const publish = usePayment({
    name: 'publishing an order',
    // Returns undefined while the total is unknown, so that the order can't be published.
    take() {
      const pays = withFee(confirming.value?.payCoinAmount, feeRate.value)
      return confirming.value && pays && { ...confirming.value, terms: { pays } }
    },
    needs: [main.tokens],
    guards: [notExpired, backedUp],
    confirm: confirmed,
    // Despite its name, `payCoinAmount` is an amount of the trade coin.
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
