import { toast } from '../notices/toast'

/** Puts a text on the clipboard; tells whether the web view did it. */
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

/** A page set's `copy`, which tells the user how it went in the set's own words. Without `failed`, a failure is silent. */
export const createCopy = (words: { copied: () => string; failed?: () => string }) => (text: string) => {
  const say = text && copyText(text) ? words.copied : words.failed
  if (say) toast(say())
}
