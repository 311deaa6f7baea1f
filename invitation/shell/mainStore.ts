import { defineStore } from 'pinia'
import { computed, markRaw, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { NO_BALANCE, summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { ConfigRuleApi, UserBalanceApi, type RedeemRule } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  const funds = useRecord(() => UserBalanceApi({}))
  followPaymentsInStore(funds)
  const terms = useRecord(ConfigRuleApi)

  return {
    ...usePageStack(0),
    isdark,
    userBalanceInfo: computed(() => (funds.record.value ? summarizeBalance(funds.record.value) : NO_BALANCE)),
    /** Empty until the server has told: no page promises money "within 0 days". */
    redeemRule: computed((): RedeemRule => terms.record.value ?? {}),

    /** What both come from, for pages that wait for them. */
    funds: markRaw(funds),
    terms: markRaw(terms),
    getUserBalanceInfo: funds.reload,
    getRedeemRule: terms.reload,
  }
})
