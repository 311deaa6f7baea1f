/**
 * Phones' keyboards hold a word open until the blank after it, and with each letter send the whole word again. The web
 * view puts that in the word's place, but loses the place when a command moves the text into new elements. Here the
 * word is found again, or it would stand there twice.
 */

import { moveCaret, selectAtCaret } from './content'

/** The word, as the keyboard last sent it. */
let openWord = ''
/** When a command changed the document, unless the user has written since. */
let commandAt = 0
/** Whether a composition has just begun. Chromium begins one after each lost place, WebKit goes on with the old one. */
let isNew = false
/** The characters before the caret, once what the keyboard sends has taken the word's place. */
let caretAfter: number | undefined

/**
 * The node that WebKit knows the word by, and its text while that is hidden. Once a command has taken this node out of
 * the document, WebKit would still select it with the next letter, and so lose the caret, and any composition after
 * that. An empty node it passes over. Only the undo history needs the text.
 */
let wordNode: Text | undefined
let hiddenText = ''

function hideLostNode() {
  if (!wordNode || document.contains(wordNode)) return
  hiddenText = hiddenText || wordNode.data
  wordNode.data = ''
}

function showLostNode() {
  if (wordNode && hiddenText) wordNode.data = hiddenText
  hiddenText = ''
}

/** After another document has been loaded, or a tap into the text. */
export function forgetOpenWord() {
  openWord = ''
  commandAt = 0
  hideLostNode()
}

document.addEventListener('input', (event) => {
  const { inputType, data } = event as InputEvent
  const selection = getSelection()
  if (inputType === 'insertCompositionText' && selection?.focusNode instanceof Text && !selection.isCollapsed) {
    // WebKit has the new text selected at this moment, and needs it so.
    wordNode = selection.focusNode
  } else if (caretAfter !== undefined) {
    // Chromium reckons the caret from where it stood behind the word, and so may put it into the next line.
    moveCaret(caretAfter)
  }
  caretAfter = undefined
  // WebKit calls inserted markup a text, too, but one without data.
  const isMarkup = inputType === 'insertText' && data === null
  const isWritten = !isMarkup && /(Text|Composition|Paragraph|LineBreak)$|^delete|^insertFrom/.test(inputType)
  commandAt = isWritten ? 0 : Date.now()
  if (isWritten) openWord = (inputType === 'insertCompositionText' && data) || ''
  else hideLostNode()
})

/** Keyboards take up the word before the caret, too, and the page isn't told. */
function wordBeforeCaret(): string {
  const { anchorNode, anchorOffset } = getSelection() as Selection
  const text = anchorNode instanceof Text ? anchorNode.data.slice(0, anchorOffset) : ''
  return /[a-z\u00c0-\u024f'’]*$/i.exec(text)?.[0] ?? ''
}

const chineseStart = /^[\u3400-\u9fff]/
const letterStart = /^[a-z\u00c0-\u024f\u3100-\u312f\u3400-\u9fff]/i

/**
 * Selects the word where the text that the keyboard sends is to take its place. Returns the characters before it.
 * `isSame` says that the text surely belongs to the open word.
 */
function selectReplaced(text: string, isSame: boolean): number | undefined {
  const word = openWord || wordBeforeCaret()
  if (!commandAt || !word || !text) return undefined
  if (isSame && openWord) return selectAtCaret(openWord)
  // Some keyboards notice that the place is lost. They begin a new word, with its first letter.
  if (text.length === 1 && !chineseStart.test(text)) return undefined
  const goesOn = text.startsWith(word) || text === word.slice(0, -1)
  // A corrected word, or the characters for typed sounds. After a while it may as well come from another keyboard.
  const isReplaced = openWord && letterStart.test(text) && Date.now() - commandAt < 2000
  return goesOn || isReplaced ? selectAtCaret(word) : undefined
}

document.addEventListener('mousedown', forgetOpenWord)

document.addEventListener('compositionstart', () => (isNew = true))

document.addEventListener('compositionupdate', ({ data }) => {
  showLostNode()
  const start = selectReplaced(data, !isNew)
  caretAfter = start === undefined ? undefined : start + data.length
  isNew = false
})

document.addEventListener('beforeinput', (event) => {
  const { inputType, data } = event
  if (/^history|Composition$/.test(inputType)) showLostNode()
  if (!/^insert(Text|FromComposition)$/.test(inputType) || !data) return
  if (selectReplaced(data, inputType === 'insertFromComposition' || data === openWord) === undefined) return
  // The web view has settled by now where it writes, so the page writes in its place.
  event.preventDefault()
  document.execCommand('insertText', false, data)
})

document.addEventListener('compositionend', ({ data }) => {
  showLostNode()
  wordNode = undefined
  // The keyboard has emptied the word.
  if (!data && commandAt && openWord && selectAtCaret(openWord) !== undefined) document.execCommand('delete')
  openWord = ''
})
