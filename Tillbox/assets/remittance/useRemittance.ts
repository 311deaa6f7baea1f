import { computed, reactive, ref, watch, watchEffect } from 'vue'
import { decimal, toast, useAction, useRecord, type CoinBalance, type Id } from '#common'
import { t } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { navTo } from '#shell/navigation'
import { user_balance_list } from '../coins'
import { backedUp, confirmed } from '../guards'
import { remittance_info, remittance_rule } from '../identity/requests'
import { payoutWays, type PayoutWay } from './payoutWays'
import { remitFresh } from './remitFresh'
import { remittance_apply } from './requests'
import { isSendable } from './terms'

const USDT = 2

export function seeRecords() {
  remitFresh()
  navTo('/remittance/record')
}

/** A remittance from the empty form to the filed order. */
export function useRemittance() {
  const main = useMainStore()

  const info = useRecord(() => remittance_info({}))
  const rule = useRecord(() => remittance_rule({}))
  const balances = useRecord(() => user_balance_list({ coinTypes: [USDT] }))
  const load = () => Promise.all([info.reload(), rule.reload(), balances.reload()])
  void load()

  /** Without accounts and terms there is no form to fill in. */
  const failed = computed(() => [info, rule].some(({ failed, record }) => failed.value && !record.value))
  const funds = computed<CoinBalance | undefined>(() => balances.record.value?.[0])
  const balance = computed(() => funds.value?.balance ?? undefined)

  // What other pages read in the store.
  watch(rule.record, (now) => now && main.setCustomerId(now.userId ?? ''))
  watchEffect(() => {
    const coin = main.userTokenList.find(({ coinType, symbolName }) => coinType === USDT && symbolName === 'USDT')
    if (coin && funds.value) coin.userBalanceInfoVo = funds.value
  })

  const amount = ref('')
  const chosenWay = ref<PayoutWay>()
  const payWay = computed<PayoutWay | undefined>(() => chosenWay.value ?? payoutWays(info.record.value)[0])
  const canApply = computed(() => Boolean(payWay.value) && isSendable(amount.value, rule.record.value))

  const isConfirming = ref(false)
  const filed = ref<{ visible: boolean; id?: Id }>({ visible: false })

  /** A balance that the server has not told is the server's to check. */
  const hasBalance = () => balance.value === undefined || decimal(amount.value).lte(balance.value)

  const { run: apply } = useAction({
    guards: [() => hasBalance() || toast(t('withdraw.YEBZ'))],
    done: () => (isConfirming.value = true),
  })

  function successFun(id: unknown) {
    amount.value = ''
    isConfirming.value = false
    filed.value = { visible: true, id: typeof id === 'string' || typeof id === 'number' ? id : undefined }
  }

  const { busy, run: submit } = useAction({
    take: () =>
      payWay.value && {
        withdrawAmount: amount.value,
        collectionAccount: payWay.value.account,
        accountType: payWay.value.type,
      },
    guards: [backedUp, confirmed],
    send: remittance_apply,
    done: successFun,
    // The order may stand: the user is to see it there before they try again.
    unknown: seeRecords,
    reload: () => void Promise.all([main.getTokenList(''), balances.restart(), rule.reload()]),
  })

  return {
    info: info.record,
    rule: rule.record,
    balance,
    loading: reactive({ info: info.loading, rule: rule.loading, balance: balances.loading }),
    failed,
    load,
    amount,
    chosenWay,
    payWay,
    canApply,
    apply,
    isConfirming,
    busy,
    submit,
    filed,
  }
}
