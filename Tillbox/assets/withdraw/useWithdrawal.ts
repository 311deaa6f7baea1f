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
import { paysGas } from './gas'
import { limitText } from './limitText'
import { submitWithdraw, type WithdrawSubmitResult } from './requests'
import { tellLate, useSigning, WITHDRAWAL } from './useSigning'
import { useWithdrawRule } from './useWithdrawRule'

/** The flow of the withdraw page: the coin, the terms for what is typed, and the way from the tap to the result. */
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
  /** The coin brings a balance, too, for whom the list of balances has none. */
  const owned = computed(() => listed.value ?? coin.value?.userBalanceInfoVo)
  /** What neither of the two tells of has never been held. */
  const balance = computed(
    () => owned.value?.balance ?? (balances.record.value && coinList.record.value ? 0 : undefined),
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

  const asked = () => ({
    amount: amount.value,
    toCoinConfigId: target.value?.id || undefined,
    toSymbolName: target.value?.toSymbolName,
  })

  const checks: Guard<ReturnType<typeof asked>>[] = [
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
    take: () => ({ ...asked(), terms: { gets: terms.expected.value } }),
    needs: [quote],
    guards: [
      ...(coinType === BRIX ? [] : checks),
      // What is released month by month stays with the platform for now: nothing goes to a chain.
      (attempt) =>
        Boolean(attempt.order.toCoinConfigId) || paysGas(coin.value?.chainId ?? rule.value?.chainId, attempt),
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

  /** What a withdrawal of Brix means, and what it costs, the user confirms on a sheet first. */
  const confirming = ref(false)
  const { busy: opening, run: open } = useAction({
    take: asked,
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
    /** The server doesn't offer the coin, or can't be reached. Until that is known, all rows keep their place. */
    lacksCoin: computed(() => !coin.value && coinList.record.value !== undefined),
    picture: computed(() => owned.value?.imgUrl),
    balances,
    balance,
    takeAll,
    reload: async () => {
      const came = await Promise.all([quote.reload(), coinList.reload(), balances.reload(), user.getUserBalance()])
      return !came.includes(false) && coinList.record.value
    },
    /** Before its limits are known, nothing can be applied for. */
    canApply: computed(() => Boolean(rule.value) && decimal(amount.value).gt(0) && !terms.brokenLimit.value),
    busy: computed(() => busy.value || opening.value),
    apply: coinType === BRIX ? open : submit,
    confirming,
    submit,
    success,
    release,
  }
}
