import { ref, watch } from 'vue'

/** A sheet that an action waits for. Closing it is a no. */
export function useConfirmation() {
  const shown = ref(false)
  let answer: (yes: boolean) => void = () => {}

  watch(
    shown,
    (now) => {
      if (!now) answer(false)
    },
    { flush: 'sync' },
  )

  return {
    shown,
    /** Shows the sheet and waits for the user. */
    ask: () =>
      new Promise<boolean>((resolve) => {
        answer = resolve
        shown.value = true
      }),
    confirm() {
      answer(true)
      shown.value = false
    },
  }
}
