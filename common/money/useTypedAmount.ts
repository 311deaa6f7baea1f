import { ref, watch, type Ref } from 'vue'

interface Rules {
  /** What the field holds after a change. */
  accept: (next: string, previous: string) => string
  /** A point may stand at the end of a whole number's field, but is no part of the amount. */
  isWhole: () => boolean
}

/** Ties a text field to an amount: the field shows `text` and reports to `onInput` and `onBlur`. */
export function useTypedAmount(amount: Ref<string>, { accept, isWhole }: Rules) {
  const text = ref(amount.value)
  const typed = () => (isWhole() ? text.value.replace('.', '') : text.value)
  watch(amount, (next) => next === typed() || (text.value = next))

  function onInput(event: Event) {
    const field = event.target as HTMLInputElement
    text.value = accept(field.value, text.value)
    // A change that was undone leaves `text` as it was, so the field has to be told.
    if (field.value !== text.value) field.value = text.value
    amount.value = typed()
  }

  return { text, onInput, onBlur: () => void (text.value = typed()) }
}
