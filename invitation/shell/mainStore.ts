import { defineStore } from 'pinia'
import { computed, markRaw, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { ConfigRuleApi, UserBalanceApi, type RedeemRule } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  // Who has never had anything may get an empty answer.
  const funds = useRecord(async () => (await UserBalanceApi({})) ?? {})
  followPaymentsInStore(funds)
  const terms = useRecord(ConfigRuleApi)

  return {
    ...usePageStack(0),
    isdark,
    userBalanceInfo: computed(() => summarizeBalance(funds.record.value)),
    /** Empty until the server has told: no page promises money "within 0 days". */
    redeemRule: computed((): RedeemRule => terms.record.value ?? {}),

    /** What both come from, for pages that wait for them. */
    funds: markRaw(funds),
    terms: markRaw(terms),
    getUserBalanceInfo: funds.reload,
    getRedeemRule: terms.reload,
  }
})
