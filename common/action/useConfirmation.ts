import { ref, watch } from 'vue'
import { takeConsent } from './haste'

/**
 * A confirmation sheet that belongs to the page, not to the host.
 *
 *     const { shown, ask, confirm } = useConfirmation()
 *
 * Put `ask` among the guards of an action: it opens the sheet by setting `shown`, and waits. Call `confirm` when the user
 * taps the sheet's button. Closing the sheet declines.
 */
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
