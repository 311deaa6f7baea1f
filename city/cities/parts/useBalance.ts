import { computed, watch, type Ref } from 'vue'
import { BRIX, exactAmount, isTold } from '#common'
import { useMainStore } from '#shell/mainStore'

/** What the user has of the chosen coin. A pay sheet that opens asks for it anew. */
export function useBalance(visible: Ref<boolean>, coinType: Ref<number>) {
  const main = useMainStore()
  watch(visible, (isShown) => isShown && main.getBalance(), { immediate: true })
  const balance = computed(() => (coinType.value === BRIX ? main.Balance.brixBalance : main.Balance.usdtBalance))
  return {
    balance,
    /** None until the first answer. */
    balanceText: computed(() => (isTold(balance.value) || !main.loadsBalance ? exactAmount(balance.value) : undefined)),
  }
}
