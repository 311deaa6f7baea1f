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

/** Chinese keyboards write digits and marks as wide as their characters: ５。５ is 5.5. */
export const halfWidth = (text: string): string =>
  text.replace(/[！-～]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0)).replace(/[。｡]/g, '.')

/**
 * Some phones' number pads have a comma in place of the point. An iPhone's goes by the region that is set, which the page
 * can't ask for.
 */
const mayLackPoint = () => navigator.userAgent.includes('iPhone') || (0.5).toLocaleString().includes(',')

/**
 * The text that a number field holds after a change from `previous` to `next`. A key that is refused must not change what
 * the keys after it mean: so a point stays where no digit may follow it (12.5 is 12, never 125), and so does whatever is no
 * digit. Such a text is no number, and `numberIn` gives no amount until the mark is removed.
 */
export function typeNumber(
  next: string,
  previous: string,
  { places = Infinity, digits = Infinity, max = Infinity }: NumberLimits = {},
  isKey = next.length === previous.length + 1,
): string {
  let text = halfWidth(isKey ? next : next.trim())
  // Pasted, or where the pad has a point, a comma may part thousands.
  if (isKey && !previous.includes(',') && mayLackPoint()) text = text.replace(',', '.')
  if (!isNumeral(text)) return text

  const [whole, fraction] = text.replace(/^0+(?=\d)/, '').split('.')
  const isTooFine = fraction !== undefined && fraction.length > places
  if (whole.length > digits || (isKey && isTooFine)) return previous
  if (Number(text) > max) return String(max)
  // What is pasted is cut.
  if (fraction === undefined || (isTooFine && !places)) return whole
  return `${whole || 0}.${fraction.slice(0, places)}`
}

/** Puts a text into the field, and leaves the caret before what it stood before. */
export function rewrite(field: HTMLInputElement, text: string) {
  if (field.value === text) return
  const caret = text.length - field.value.length + (field.selectionEnd ?? field.value.length)
  field.value = text
  field.setSelectionRange(Math.max(0, caret), Math.max(0, caret))
}

/** How each number field hears the user: `take` gets what the rule makes of the input, and `text` says what is kept of it. */
export function useTypedNumber(text: () => string, limits: () => NumberLimits, take: (typed: string) => void) {
  /** A keyboard that composes a text would lose its place in another one, so the field keeps it to the end. */
  const composed = ref<{ raw: string; text: string }>()

  function onInput(event: Event) {
    const field = event.target as HTMLInputElement
    const { data, isComposing } = event as InputEvent
    // What is pasted comes whole. What the browser fills in comes without a word.
    const isKey = isComposing || Boolean(composed.value) || data?.length === 1
    take(typeNumber(field.value, text(), limits(), data === undefined ? undefined : isKey))
    composed.value = isComposing ? { raw: field.value, text: text() } : undefined
    if (isComposing) field.addEventListener('compositionend', onInput, { once: true })
    // A change that was undone leaves the text as it was, so the field has to be told.
    else rewrite(field, text())
  }

  const shown = computed(() => (composed.value?.text === text() ? composed.value.raw : text()))
  return { shown, onInput }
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

  const { shown, onInput } = useTypedNumber(() => text.value, limits, set)

  return {
    text: shown,
    /** It holds something that is no number, and so no amount. */
    isWrong: computed(() => !isNumeral(text.value)),
    onInput,
    /** A point at the end has waited for a digit. */
    onBlur: () => void (isNumeral(text.value) && (text.value = numberIn(text.value))),
    clear: () => set(''),
  }
}
