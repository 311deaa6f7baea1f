import { defineStore } from 'pinia'
import { computed, markRaw, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import { summarizeBalance } from '#common/money/balanceSummary'
import { usePageStack } from '#common/navigation/usePageStack'
import { ConfigRuleApi, UserBalanceApi, type RedeemRule } from './requests'

export const useMainStore = defineStore('main', () => {
  const isdark = ref(false)
  // The server's answer may be empty for users who have never had a balance.
  const funds = useRecord(async () => (await UserBalanceApi({})) ?? {})
  followPaymentsInStore(funds)
  const terms = useRecord(ConfigRuleApi)

  return {
    ...usePageStack(0),
    isdark,
    userBalanceInfo: computed(() => summarizeBalance(funds.record.value)),
    /** The rule for paying back deposits. Empty until loaded, so that no page promises money "within 0 days". */
    redeemRule: computed((): RedeemRule => terms.record.value ?? {}),

    /** The records behind `userBalanceInfo` and `redeemRule`, for pages that wait for them or show placeholders. */
    funds: markRaw(funds),
    terms: markRaw(terms),
    getUserBalanceInfo: funds.reload,
    getRedeemRule: terms.reload,
  }
})
