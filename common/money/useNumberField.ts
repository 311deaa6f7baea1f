import { computed, ref, watch, type Ref } from 'vue'

/** The limits of a number field. */
export interface NumberLimits {
  /** Decimals allowed; 0 for whole numbers. */
  places?: number
  /** Digits allowed before the decimal point. */
  digits?: number
  /** The largest number. Larger ones are replaced with it. */
  max?: number
}

const isNumeral = (text: string) => /^\d*\.?\d*$/.test(text)

/** Returns the amount in a field's text, or '' if the text is not a number. */
export const numberIn = (text: string): string =>
  isNumeral(text) && /\d/.test(text) ? text.replace(/\.$/, '').replace(/^\./, '0.') : ''

/** Converts the full-width digits and punctuation of Chinese keyboards to ordinary ones: ５。５ becomes 5.5. */
export const halfWidth = (text: string): string =>
  text.replace(/[！-～]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0)).replace(/[。｡]/g, '.')

/**
 * Whether the phone's number pad may have a comma instead of a decimal point. On an iPhone, this depends on the region
 * setting, which a page can't read.
 */
const mayLackPoint = () => navigator.userAgent.includes('iPhone') || (0.5).toLocaleString().includes(',')

/**
 * Returns the text that a number field shows after the user has changed it from `previous` to `next`.
 *
 * Wrong characters stay in the field, and `numberIn` returns no amount until the user removes them. If they were dropped,
 * the digits after them would change their meaning: "1 5" would become 15. For the same reason, a field for whole numbers
 * keeps a decimal point and drops the digits after it: 12.5 becomes 12, never 125.
 */
export function typeNumber(
  next: string,
  previous: string,
  { places = Infinity, digits = Infinity, max = Infinity }: NumberLimits = {},
  isKey = next.length === previous.length + 1,
): string {
  let text = halfWidth(isKey ? next : next.trim())
  // On a keyboard without a decimal point, a typed comma stands for it. Otherwise, a comma may separate thousands, so it
  // stays.
  if (isKey && !previous.includes(',') && mayLackPoint()) text = text.replace(',', '.')
  if (!isNumeral(text)) return text

  const [whole, fraction] = text.replace(/^0+(?=\d)/, '').split('.')
  const isTooFine = fraction !== undefined && fraction.length > places
  if (whole.length > digits || (isKey && isTooFine)) return previous
  if (Number(text) > max) return String(max)
  // A pasted number with too many decimals is cut off.
  if (fraction === undefined || (isTooFine && !places)) return whole
  return `${whole || 0}.${fraction.slice(0, places)}`
}

/** Replaces a field's text. The caret keeps its distance from the end. */
export function replaceText(field: HTMLInputElement, text: string) {
  if (field.value === text) return
  const caret = text.length - field.value.length + (field.selectionEnd ?? field.value.length)
  field.value = text
  field.setSelectionRange(Math.max(0, caret), Math.max(0, caret))
}

/** Handles the input events of a number field: passes the text from `typeNumber` to `take`, and then shows `text()`. */
export function useTypedNumber(text: () => string, limits: () => NumberLimits, take: (typed: string) => void) {
  /**
   * While an input method composes a text, changing the field would disturb it. So the raw text stays until the composition
   * has ended.
   */
  const composed = ref<{ raw: string; text: string }>()

  function onInput(event: Event) {
    const field = event.target as HTMLInputElement
    const { data, isComposing } = event as InputEvent
    // A key adds one character, pasting usually more. Autofill sends an event without `data`: `typeNumber` then compares the
    // lengths.
    const isKey = isComposing || Boolean(composed.value) || data?.length === 1
    take(typeNumber(field.value, text(), limits(), data === undefined ? undefined : isKey))
    composed.value = isComposing ? { raw: field.value, text: text() } : undefined
    if (isComposing) field.addEventListener('compositionend', onInput, { once: true })
    // If the change was rejected, `text()` is the same as before, so Vue doesn't update the field.
    else replaceText(field, text())
  }

  const shown = computed(() => (composed.value?.text === text() ? composed.value.raw : text()))
  return { shown, onInput }
}

/** Whether a text field has the focus. Don't fill in a loaded value then: the user may be typing. */
export const isTyping = () => Boolean(document.activeElement?.matches('input, textarea'))

/** Connects a text field to an amount. Bind `text` as its value, and `onInput` and `onBlur` as its listeners. */
export function useNumberField(amount: Ref<string>, limits: () => NumberLimits) {
  const text = ref(amount.value)
  watch(amount, (next) => next === numberIn(text.value) || (text.value = next))

  function set(next: string) {
    text.value = next
    amount.value = numberIn(next)
  }

  const { shown, onInput } = useTypedNumber(() => text.value, limits, set)

  return {
    text: shown,
    /** The field holds something other than a number, so there is no amount. */
    isWrong: computed(() => !isNumeral(text.value)),
    onInput,
    /** Tidies the text when the user leaves the field: "12." becomes 12. */
    onBlur: () => void (isNumeral(text.value) && (text.value = numberIn(text.value))),
    clear: () => set(''),
  }
}
