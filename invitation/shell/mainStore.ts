import { defineStore } from 'pinia'
import { ref } from 'vue'
import { NO_BALANCE, summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { onSuccess } from '#common/server/results'
import { ConfigRuleApi, UserBalanceApi, type RedeemRule } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const userBalanceInfo = ref(NO_BALANCE)
  /** Empty until the server has told: no page promises money "within 0 days". */
  const redeemRule = ref<RedeemRule>({})

  return {
    ...usePageStack(0),
    isdark,
    userBalanceInfo,
    redeemRule,

    getUserBalanceInfo: () =>
      onSuccess(UserBalanceApi({}), (result) => (userBalanceInfo.value = summarizeBalance(result))),
    getRedeemRule: () => onSuccess(ConfigRuleApi(), (result) => (redeemRule.value = result)),
  }
})
