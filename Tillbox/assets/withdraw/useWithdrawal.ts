import { computed, reactive, watch } from 'vue'
import {
  decimal,
  followPayments,
  listOf,
  roundDown,
  toast,
  useConfirmation,
  usePayment,
  useRecord,
  type Attempt,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { userStore } from '#shell/userStore'
import { backedUp, confirmed, notBanned } from '../guards'
import { useNode } from '../node/useNode'
import { user_balance_list } from '../requests'
import { paysGas } from './gas'
import { submitWithdraw, type WithdrawSubmitResult } from './requests'
import { useSigning } from './useSigning'
import { useWithdrawRule } from './useWithdrawRule'

/** The flow of the withdraw page: the coin, the terms for what is typed, and the way from the tap to the result. */
export function useWithdrawal(coinType: number, reloadPage: () => unknown) {
  const main = useMainStore()
  const user = userStore()

  const terms = useWithdrawRule(coinType)
  const { amount, target, rule, quote } = terms
  const nodes = useNode()
  watch(rule, (now) => nodes.load(now?.chainId))

  const coinList = useRecord(() => main.getTokenList('withDraw'))
  const coin = computed(() => listOf(main.userTokenList).find((one) => one.coinType === coinType))
  const balances = useRecord(() => user_balance_list({ coinTypes: [coinType] }))
  const owned = computed(() => listOf(balances.record.value)[0] ?? coin.value?.userBalanceInfoVo)
  const balance = computed(() => owned.value?.balance ?? undefined)

  const loadCoin = () => Promise.all([coinList.reload(), balances.reload()])
  void loadCoin()
  const reload = () => Promise.all([loadCoin(), user.getUserBalance(), reloadPage()])
  followPayments(balances)

  function takeAll() {
    const all = coin.value && balance.value !== undefined ? roundDown(balance.value, 4) : ''
    if (all === amount.value) void quote.restart()
    else amount.value = all
  }

  async function isQuoted({ wait }: Attempt) {
    if (!quote.record.value && !(await wait(quote.reload()))) return false
    return Boolean(quote.record.value) || toast(t('SB'))
  }

  async function isCovered({ order, wait }: Attempt<{ amount: string }>) {
    if (balance.value === undefined && !(await wait(balances.reload()))) return false
    return decimal(order.amount).lte(decimal(balance.value)) || toast(t('withdraw.YEBZ'))
  }

  const confirmation = useConfirmation()
  const { success, handOver } = useSigning(reload)
  const release = reactive({ visible: false, result: {} as WithdrawSubmitResult })

  const { busy, run: apply } = usePayment({
    name: 'withdrawal',
    take: () => ({ amount: amount.value, target: target.value }),
    guards: [
      isQuoted,
      // Where the targets have come only since the tap, the user has them to choose from first.
      ({ order }) => order.target === target.value,
      nodes.usable,
      notBanned,
      backedUp,
      isCovered,
      () => !terms.brokenLimit.value,
      () => coinType !== 1 || confirmation.ask(),
      // What is released month by month stays with the platform for now: nothing goes to a chain.
      (attempt) => Boolean(attempt.order.target?.id) || paysGas(coin.value?.chainId ?? rule.value?.chainId, attempt),
      confirmed,
    ],
    send: (order) => submitWithdraw({ amount: order.amount, coinType, toCoinConfigId: order.target?.id || undefined }),
    empty: () => (amount.value = ''),
    done(result = {}, attempt) {
      if (result.orderType === 1) Object.assign(release, { visible: true, result: { coinType, ...result } })
      else handOver(result, { coinType: String(coinType) }, attempt)
    },
  })

  return {
    ...terms,
    nodes,
    coin,
    /** The server doesn't offer the coin, or can't be reached. Until that is known, all rows keep their place. */
    lacksCoin: computed(() => !coin.value && coinList.record.value !== undefined),
    picture: computed(() => owned.value?.imgUrl),
    balance,
    takeAll,
    reload: () => Promise.all([quote.reload(), reload()]).then(([isAnswered]) => isAnswered),
    busy,
    apply,
    confirmation,
    success,
    release,
  }
}
