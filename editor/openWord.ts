/**
 * Phones' keyboards hold a word open until the blank after it, and with each letter send the whole word again. The web
 * view puts that in the word's place, but loses the place when a command moves the text into new elements. Here the
 * word is found again, or it would stand there twice.
 */

import { selectAtCaret } from './content'

const editor = document.getElementById('editor') as HTMLElement

/** The word, as the keyboard last sent it. */
let openWord = ''
/** When a command changed the document, unless the user has written since. */
let commandAt = 0

editor.addEventListener('input', (event) => {
  const { inputType, data } = event as InputEvent
  const isWritten = /Text$|Composition$|^delete|^insertFrom/.test(inputType)
  commandAt = isWritten ? 0 : Date.now()
  if (isWritten) openWord = (inputType === 'insertCompositionText' && data) || ''
})
editor.addEventListener('compositionend', () => (openWord = ''))

/** Keyboards take up the word before the caret, too, and the page isn't told. */
function wordBeforeCaret(): string {
  const { anchorNode, anchorOffset } = getSelection() as Selection
  const text = anchorNode instanceof Text ? anchorNode.data.slice(0, anchorOffset) : ''
  return /[a-z\u00c0-\u024f'’]*$/i.exec(text)?.[0] ?? ''
}

const chineseStart = /^[\u3400-\u9fff]/
const letterStart = /^[a-z\u00c0-\u024f\u3100-\u312f\u3400-\u9fff]/i

editor.addEventListener('beforeinput', ({ data }) => {
  const word = openWord || wordBeforeCaret()
  if (!commandAt || !word || !data) return
  // Some keyboards notice that the place is lost. They begin a new word, with its first letter.
  if (data.length === 1 && !chineseStart.test(data)) return
  const goesOn = data.startsWith(word) || word.startsWith(data)
  // A corrected word, or the characters for typed sounds. After a while it may as well come from another keyboard.
  const isReplaced = openWord && letterStart.test(data) && Date.now() - commandAt < 2000
  if (goesOn || isReplaced) selectAtCaret(word)
})
