import { computed, watch, type Ref } from 'vue'
import { amountOrDash, BRIX, isKnown } from '#common'
import { useMainStore } from '#shell/mainStore'

/** The user's balance in the selected coin. It is loaded again each time the payment sheet opens. */
export function useBalance(visible: Ref<boolean>, coinType: Ref<number>) {
  const main = useMainStore()
  watch(visible, (isShown) => isShown && main.getBalance(), { immediate: true })
  const balance = computed(() => (coinType.value === BRIX ? main.Balance.brixBalance : main.Balance.usdtBalance))
  return {
    balance,
    /** Undefined until the balance has been loaded or has failed to load. */
    balanceText: computed(() =>
      isKnown(balance.value) || !main.loadsBalance ? amountOrDash(balance.value) : undefined,
    ),
  }
}
