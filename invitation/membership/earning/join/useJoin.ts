import { computed, ref, shallowRef, watch } from 'vue'
import {
  decimal,
  followPayments,
  toast,
  useAction,
  useLookUp,
  useOnReturn,
  usePayment,
  useRecord,
  type Amount,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { navTo } from '#shell/navigation'
import { confirmed } from '../../guards'
import {
  ExpectedApi,
  FinanceJoinApi,
  FinanceMenuApi,
  USDT,
  type DepositOrder,
  type DepositQuote,
  type FinancePortfolio,
} from '../requests'
import { mostOf, objectionTo } from './rules'

/** The join form: product, amount and quote, and what its sheet was opened with. */
export function useJoin() {
  const main = useMainStore()
  const balance = computed(() => main.userBalanceInfo.usdtBalance)
  useOnReturn(main.getUserBalanceInfo)
  const products = useRecord(() => FinanceMenuApi(USDT))
  followPayments(products)
  const product = shallowRef<FinancePortfolio>()
  const amount = ref('')

  const asked = shallowRef<DepositOrder>()
  const quoting = useLookUp(
    () => asked.value,
    async (order) => ({ ...(await ExpectedApi(order)), order }),
  )
  /** The last one stays while another is on its way. */
  const quote = shallowRef<DepositQuote & { order: DepositOrder }>()
  watch([quoting.result, quoting.failed], ([result, failed]) => {
    if (result || failed) quote.value = result
  })

  function scheduleQuote(depositAmount: number) {
    asked.value = product.value && { portfolioId: product.value.id, depositAmount }
  }

  watch(amount, (typed) => {
    const value = Number(typed)
    // A fraction of 1 is the beginning of an amount, or none that can be put in.
    if (typed && (value === 0 || value >= 1)) scheduleQuote(value)
  })

  function choose(chosen?: FinancePortfolio) {
    product.value = chosen
    scheduleQuote(Number(amount.value))
    void quoting.askNow()
  }
  /** Until the user has chosen one, it is the first. */
  let chosenByUser: FinancePortfolio | undefined
  watch(products.record, (list) => choose(list?.find(({ id }) => id === chosenByUser?.id) ?? list?.[0]))

  function load() {
    void main.getUserBalanceInfo()
    void main.getRedeemRule()
    return products.reload()
  }

  function startOver() {
    chosenByUser = undefined
    return load()
  }

  const sheet = ref<{ amount: string; menu: FinancePortfolio; earn?: Amount }>()
  const isConfirming = ref(false)

  // The sheet names a reward only from a quote for its own product and amount, which may come after it has opened.
  watch([quote, sheet], ([last, shown]) => {
    if (!last || last.order.portfolioId !== shown?.menu.id || last.order.depositAmount !== Number(shown.amount)) return
    shown.earn = last.expectedReturnAmount
  })

  const { run: participate } = useAction({
    take: () =>
      product.value && amount.value !== '' && { amount: decimal(amount.value).toFixed(), menu: product.value },
    guards: [
      ({ order }) => {
        const objection = objectionTo(order.amount, order.menu, balance.value)
        return !objection || toast(t(objection))
      },
    ],
    done(_result, { order }) {
      sheet.value = order
      isConfirming.value = true
    },
  })

  const { busy, run: join } = usePayment({
    name: 'deposit',
    take: () => sheet.value && { portfolioId: sheet.value.menu.id, depositAmount: Number(sheet.value.amount) },
    guards: [confirmed],
    send: FinanceJoinApi,
    empty: () => (amount.value = ''),
    done: (id) => navTo('/finance/joinSuccess', { id }),
  })

  return {
    products,
    product,
    amount,
    balance,
    quote,
    sheet,
    isConfirming,
    choose: (chosen: FinancePortfolio) => choose((chosenByUser = chosen)),
    participate,
    fillInMost: () => product.value && (amount.value = mostOf(balance.value, product.value)),
    busy,
    join,
    load,
    startOver,
  }
}
