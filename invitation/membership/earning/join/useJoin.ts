import { computed, ref, shallowRef, watch } from 'vue'
import {
  coveredBy,
  decimal,
  followPayments,
  toast,
  USDT,
  useAction,
  useLookUp,
  usePayment,
  useRecord,
  useShell,
  type Id,
  type LoadedRecord,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { navTo } from '#shell/navigation'
import { confirmed } from '../../guards'
import {
  ExpectedApi,
  FinanceJoinApi,
  FinanceMenuApi,
  type DepositOrder,
  type DepositQuote,
  type FinancePortfolio,
} from '../requests'
import { exceedsQuota, isBelowMinimum, maxDeposit } from './rules'

/** The form for a deposit: product, amount and quote, and the sheet in which the user confirms it. */
export function useJoin() {
  const main = useMainStore()
  const { texts } = useShell()
  const balance = computed(() => main.userBalanceInfo.usdtBalance)
  const products = useRecord(() => FinanceMenuApi(USDT))
  const product = shallowRef<FinancePortfolio>()
  const amount = ref('')

  const orderToQuote = shallowRef<DepositOrder>()
  const quoting = useLookUp(() => orderToQuote.value, ExpectedApi)
  /** The expected reward and dates for the typed amount. While a new quote is loading, this is still the last one. */
  const quote = shallowRef<DepositQuote>()
  watch([quoting.result, quoting.failed], ([result, failed]) => {
    if (result || failed) quote.value = result
  })

  function scheduleQuote(depositAmount: number) {
    orderToQuote.value = product.value && { portfolioId: product.value.id, depositAmount }
  }

  watch(amount, (typed) => {
    const value = Number(typed)
    // Don't request a quote for amounts between 0 and 1: the user is still typing, or the amount is too small to deposit.
    if (typed && (value === 0 || value >= 1)) scheduleQuote(value)
  })

  let chosenId: Id | undefined
  function choose(chosen?: FinancePortfolio) {
    product.value = chosen
    chosenId = chosen?.id ?? chosenId
    if (!chosen) quote.value = undefined
    scheduleQuote(Number(amount.value))
    void quoting.askNow()
  }
  // When the products are loaded again, keep the product that the user has chosen.
  watch(products.record, (list) => choose(list?.find(({ id }) => id === chosenId) ?? list?.[0]))

  async function load() {
    const results = await Promise.all([main.getUserBalanceInfo(), main.getRedeemRule(), products.reload()])
    return results.every(Boolean)
  }

  async function startOver() {
    const isLoaded = await load()
    const first = products.record.value?.[0]
    if (first !== product.value) choose(first)
    return isLoaded
  }

  const sheet = shallowRef<{ amount: string; menu: FinancePortfolio }>()
  const isConfirming = ref(false)
  /** The current quote for the deposit in the sheet. */
  const terms: LoadedRecord<DepositQuote> = useRecord(async () => {
    // Don't load a new quote while the sheet is closed.
    if (!sheet.value || !isConfirming.value) return terms.record.value
    const { amount: sum, menu } = sheet.value
    return (await ExpectedApi({ portfolioId: menu.id, depositAmount: Number(sum) })) ?? {}
  })
  followPayments(products, terms)

  const { run: fillInMost } = useAction({
    take: () => product.value && { id: product.value.id, typed: amount.value },
    needs: [main.funds],
    done: () => (amount.value = maxDeposit(balance.value, product.value)),
  })

  const { run: participate } = useAction({
    take: () => product.value && amount.value !== '' && { id: product.value.id, sum: decimal(amount.value).toFixed() },
    guards: [
      ({ order }) => !isBelowMinimum(order.sum, product.value) || toast(t('未达到最低起投数量')),
      coveredBy({
        balance: () => balance.value,
        reload: main.getUserBalanceInfo,
        cost: ({ sum }) => sum,
        short: () => toast(t('余额不足')),
      }),
      async ({ order, wait }) => {
        const fits = () => !exceedsQuota(order.sum, product.value)
        // The product may accept more again, since other users deposit and redeem. So load the products again before
        // refusing.
        if (!fits() && !(await wait(products.reload()))) return toast(texts.value.failed)
        return fits() || toast(t('剩余可投数量不足'))
      },
    ],
    done(_result, { order }) {
      if (!product.value) return
      sheet.value = { amount: order.sum, menu: product.value }
      isConfirming.value = true
      void terms.restart()
    },
  })

  const { busy, run: join } = usePayment({
    name: 'deposit',
    take: () =>
      sheet.value && {
        portfolioId: sheet.value.menu.id,
        depositAmount: Number(sheet.value.amount),
        terms: { gets: terms.record.value?.expectedReturnAmount },
      },
    needs: [terms],
    confirm: confirmed,
    send: ({ portfolioId, depositAmount }) => FinanceJoinApi({ portfolioId, depositAmount }),
    empty: () => (amount.value = ''),
    done: (id) => navTo('/finance/joinSuccess', { id }),
  })

  return {
    products,
    product,
    amount,
    balance,
    quote,
    isQuoting: computed(() => !quote.value && (quoting.pending.value || products.loading.value)),
    sheet,
    isConfirming,
    terms,
    choose,
    participate,
    fillInMost,
    busy,
    join,
    load,
    startOver,
  }
}
