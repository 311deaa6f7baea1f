import { computed, reactive, ref, watch } from 'vue'
import {
  amountOrDash,
  BRIX,
  coveredBy,
  decimal,
  followPayments,
  listOf,
  roundDown,
  toast,
  useAction,
  usePayment,
  useRecord,
  type Guard,
} from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { userStore } from '#shell/userStore'
import { symbolOf } from '../coins'
import { backedUp, confirmed, notBanned } from '../guards'
import { useNode } from '../node/useNode'
import { user_balance_list } from '../requests'
import { canPayGas } from './gas'
import { limitText } from './limitText'
import { submitWithdraw, type WithdrawSubmitResult } from './requests'
import { tellLate, useSigning, WITHDRAWAL } from './useSigning'
import { useWithdrawRule } from './useWithdrawRule'

/** The logic of the withdrawal page: the coin, the terms for the entered amount, and the payment. */
export function useWithdrawal(coinType: number) {
  const main = useMainStore()
  const user = userStore()

  const terms = useWithdrawRule(coinType)
  const { amount, target, rule, quote } = terms
  const nodes = useNode()
  watch(rule, (now) => nodes.load(now?.chainId))

  const coinList = useRecord(() => main.getTokenList('withDraw'))
  const coin = computed(() => listOf(main.userTokenList).find((one) => one.coinType === coinType))
  const symbol = computed(() => symbolOf(coinType, coin.value))
  const balances = useRecord(() => user_balance_list({ coinTypes: [coinType] }))
  const listed = computed(() => listOf(balances.record.value)[0])
  /** The user's balance, from the list of balances or, if it is missing there, from the list of coins. */
  const holding = computed(() => listed.value ?? coin.value?.userBalanceInfoVo)
  /** The available balance. 0 if both lists have loaded without one: the user has never held the coin. */
  const balance = computed(
    () => holding.value?.balance ?? (balances.record.value && coinList.record.value ? 0 : undefined),
  )
  void coinList.reload()
  void balances.reload()
  followPayments(balances, coinList)
  const loadBalance = async () => (await balances.reload()) && (Boolean(listed.value) || coinList.reload())

  function takeAll() {
    const all = coin.value && balance.value !== undefined ? roundDown(balance.value, 4) : ''
    if (all === amount.value) void quote.restart()
    else amount.value = all
  }

  const entered = () => ({
    amount: amount.value,
    toCoinConfigId: target.value?.id || undefined,
    toSymbolName: target.value?.toSymbolName,
  })

  const checks: Guard<ReturnType<typeof entered>>[] = [
    nodes.usable,
    notBanned,
    backedUp,
    coveredBy({
      balance: () => balance.value,
      reload: loadBalance,
      cost: (order) => order.amount,
      short: () => toast(t('withdraw.YEBZ')),
    }),
    () => !terms.brokenLimit.value || toast(limitText(terms.brokenLimit.value, rule.value, symbol.value)),
  ]

  const { success, handOver } = useSigning()
  const release = reactive({ visible: false, result: {} as WithdrawSubmitResult })

  const { busy, run: submit } = usePayment({
    name: WITHDRAWAL,
    take: () => ({ ...entered(), terms: { gets: terms.expected.value } }),
    needs: [quote],
    guards: [
      ...(coinType === BRIX ? [] : checks),
      // An amount that is released month by month stays on the platform for now, so there is no network fee.
      (attempt) =>
        Boolean(attempt.order.toCoinConfigId) || canPayGas(coin.value?.chainId ?? rule.value?.chainId, attempt),
    ],
    confirm: confirmed,
    send: ({ amount, toCoinConfigId }) => submitWithdraw({ amount, coinType, toCoinConfigId }),
    empty: () => (amount.value = ''),
    tellLate: (result) => tellLate(result, coinType),
    done(result = {}, { order }) {
      if (result.orderType === 1) Object.assign(release, { visible: true, result: { coinType, ...result } })
      else return handOver(result, `${amountOrDash(order.terms.gets)} ${symbol.value}`, { coinType: String(coinType) })
    },
  })

  /** Whether the sheet to confirm the conditions of a Brix withdrawal is open. */
  const confirming = ref(false)
  const { busy: opening, run: open } = useAction({
    take: entered,
    guards: checks,
    done() {
      confirming.value = true
      void quote.ensure()
    },
  })

  return {
    ...terms,
    nodes,
    coin,
    symbol,
    /** True if the server doesn't offer the coin, or the coins failed to load. Still false while loading. */
    lacksCoin: computed(() => !coin.value && coinList.record.value !== undefined),
    picture: computed(() => holding.value?.imgUrl),
    balances,
    balance,
    takeAll,
    reload: async () => {
      const loaded = await Promise.all([quote.reload(), coinList.reload(), balances.reload(), user.getUserBalance()])
      return !loaded.includes(false) && coinList.record.value
    },
    /** Whether the entered amount can be withdrawn. False until the limits are known. */
    canApply: computed(() => Boolean(rule.value) && decimal(amount.value).gt(0) && !terms.brokenLimit.value),
    busy: computed(() => busy.value || opening.value),
    apply: coinType === BRIX ? open : submit,
    confirming,
    submit,
    success,
    release,
  }
}
