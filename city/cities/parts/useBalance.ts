import { computed, watch, type Ref } from 'vue'
import { amountOrDash, BRIX, isKnown } from '#common'
import { useMainStore } from '#shell/mainStore'

/** What the user has of the chosen coin. A pay sheet that opens asks for it anew. */
export function useBalance(visible: Ref<boolean>, coinType: Ref<number>) {
  const main = useMainStore()
  watch(visible, (isShown) => isShown && main.getBalance(), { immediate: true })
  const balance = computed(() => (coinType.value === BRIX ? main.Balance.brixBalance : main.Balance.usdtBalance))
  return {
    balance,
    /** None until the first answer. */
    balanceText: computed(() =>
      isKnown(balance.value) || !main.loadsBalance ? amountOrDash(balance.value) : undefined,
    ),
  }
}
