import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { NO_BALANCE, summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import { ConfigRuleApi, UserBalanceApi, type RedeemRule } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const funds = useRecord(() => UserBalanceApi({}))
  followPaymentsInStore(funds)
  /** Empty until the server has told: no page promises money "within 0 days". */
  const redeemRule = ref<RedeemRule>({})

  return {
    ...usePageStack(0),
    isdark,
    userBalanceInfo: computed(() => (funds.record.value ? summarizeBalance(funds.record.value) : NO_BALANCE)),
    redeemRule,

    getUserBalanceInfo: funds.reload,
    getRedeemRule: () => onSuccess(ConfigRuleApi(), (result) => (redeemRule.value = result)),
  }
})
