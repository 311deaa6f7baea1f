import { computed, ref, watch, type Ref } from 'vue'

/** What a field adds to the rule of all number fields. */
export interface NumberLimits {
  /** Digits after the point; 0 for a whole number. */
  places?: number
  /** Digits before the point. */
  digits?: number
  /** The largest value, which takes the place of a larger one. */
  max?: number
}

const isNumeral = (text: string) => /^\d*\.?\d*$/.test(text)

/** The amount that a field's text stands for; none while it is no number. */
export const numberIn = (text: string): string =>
  isNumeral(text) && /\d/.test(text) ? text.replace(/\.$/, '').replace(/^\./, '0.') : ''

const writesDecimalComma = () => (0.5).toLocaleString().includes(',')

/**
 * The text that a number field holds after a change from `previous` to `next`. A key that is refused must not change what
 * the keys after it mean: so a point stays where no digit may follow it (12.5 is 12, never 125), and a comma, a sign or a
 * second point stays, too. Such a text is no number, and `numberIn` gives no amount until the mark is removed.
 */
export function typeNumber(
  next: string,
  previous: string,
  { places = Infinity, digits = Infinity, max = Infinity }: NumberLimits = {},
): string {
  let text = next.trim()
  const isKey = next.length === previous.length + 1
  // Some phones' number pads have a comma in place of the point. Elsewhere, or pasted, it may part thousands.
  if (isKey && next.replace(',', '') === previous && writesDecimalComma()) text = text.replace(',', '.')
  if (!isNumeral(text)) return /^[\d.,'’ -]*$/.test(text) ? text : previous

  const [whole, fraction] = text.replace(/^0+(?=\d)/, '').split('.')
  const isTooFine = fraction !== undefined && fraction.length > places
  if (whole.length > digits || (isKey && isTooFine)) return previous
  if (Number(text) > max) return String(max)
  // What is pasted is cut.
  if (fraction === undefined || (isTooFine && !places)) return whole
  return `${whole || 0}.${fraction.slice(0, places)}`
}

/** Whether the user is in a field: a value that comes late must not slip under the next key. */
export const isTyping = () => Boolean(document.activeElement?.matches('input, textarea'))

/** Ties a text field to an amount: the field shows `text` and reports to `onInput` and `onBlur`. */
export function useNumberField(amount: Ref<string>, limits: () => NumberLimits) {
  const text = ref(amount.value)
  watch(amount, (next) => next === numberIn(text.value) || (text.value = next))

  function set(next: string) {
    text.value = next
    amount.value = numberIn(next)
  }

  return {
    text,
    /** It holds something that is no number, and so no amount. */
    isWrong: computed(() => !isNumeral(text.value)),
    onInput(event: Event) {
      const field = event.target as HTMLInputElement
      set(typeNumber(field.value, text.value, limits()))
      // A change that was undone leaves `text` as it was, so the field has to be told.
      if (field.value !== text.value) field.value = text.value
    },
    /** A point at the end has waited for a digit. */
    onBlur: () => void (isNumeral(text.value) && (text.value = numberIn(text.value))),
    clear: () => set(''),
  }
}
