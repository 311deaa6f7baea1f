import { toast } from '../notices/toast'

/** Copies a text to the clipboard. Returns false if the web view refuses. */
function copyText(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  field.style.cssText = 'position:fixed;top:0;opacity:0;font-size:16px'
  document.body.appendChild(field)
  try {
    field.select()
    field.setSelectionRange(0, text.length)
    return document.execCommand('copy')
  } catch {
    return false
  } finally {
    field.remove()
  }
}

/**
 * Creates a page set's `copy` function, which shows a toast with the set's own text. Without the text `failed`, nothing is
 * shown if copying fails.
 */
export const createCopy = (words: { copied: () => string; failed?: () => string }) => (text: string) => {
  const say = text && copyText(text) ? words.copied : words.failed
  if (say) toast(say())
}
