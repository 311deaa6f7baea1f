import { ref, watch } from 'vue'
import { takeConsent } from './haste'

/** A sheet that stands between two guards of an action: `ask` is the guard. Closing the sheet is a no. */
export function useConfirmation() {
  const shown = ref(false)
  let answer: (yes: boolean) => void = () => {}
  watch(shown, (now) => now || answer(false), { flush: 'sync' })

  return {
    shown,
    ask: () =>
      new Promise<boolean>((resolve) => {
        answer = resolve
        shown.value = true
      }),
    confirm() {
      if (!takeConsent()) return
      answer(true)
      shown.value = false
    },
  }
}
