/**
 * Keeps a word from appearing twice if the host calls an editing command while the keyboard is still composing the word.
 *
 * Phone keyboards compose a word until the user types a space, and send the whole word again with each letter. The web view
 * then replaces the old text. It can't find the old text after a command has moved it into new elements. So the page
 * selects the old text first.
 */

import { moveCaret, selectAtCaret } from './content'

/** The word being composed, as the keyboard last sent it. */
let composedWord = ''
/** The time at which a command last changed the document. 0 if the user has typed since. */
let commandAt = 0
/**
 * Whether a new composition has just started. After a command, Chromium starts a new composition, while WebKit continues
 * the old one.
 */
let hasJustStarted = false
/** The caret's place once the word has been replaced, as the number of characters before it. */
let caretAfter: number | undefined

/**
 * The text node in which WebKit composes the word. A command may remove this node from the document. With the next
 * letter, WebKit would still select the removed node, and so lose the caret and all later compositions. WebKit ignores
 * empty nodes, so the page empties the removed node. Later, the page puts the text back, because the undo history needs
 * it.
 */
let wordNode: Text | undefined
let detachedText = ''

function emptyDetachedNode() {
  if (!wordNode || document.contains(wordNode)) return
  detachedText = detachedText || wordNode.data
  wordNode.data = ''
}

function refillDetachedNode() {
  if (wordNode && detachedText) wordNode.data = detachedText
  detachedText = ''
}

/**
 * Forgets the word that the keyboard is still composing. Call this after loading another document, or after a tap into the
 * text.
 */
export function forgetComposedWord() {
  composedWord = ''
  commandAt = 0
  emptyDetachedNode()
}

document.addEventListener('input', (event) => {
  const { inputType, data } = event as InputEvent
  const selection = getSelection()
  if (inputType === 'insertCompositionText' && selection?.focusNode instanceof Text && !selection.isCollapsed) {
    // WebKit has selected the new text and relies on that selection, so leave the caret alone.
    wordNode = selection.focusNode
  } else if (caretAfter !== undefined) {
    // Chromium has placed the caret by its position before the command, possibly in the next line. So put the caret after
    // the word.
    moveCaret(caretAfter)
  }
  caretAfter = undefined
  // WebKit also reports inserted markup as `insertText`, but without data.
  const isMarkup = inputType === 'insertText' && data === null
  const isTyped = !isMarkup && /(Text|Composition|Paragraph|LineBreak)$|^delete|^insertFrom/.test(inputType)
  commandAt = isTyped ? 0 : Date.now()
  if (isTyped) composedWord = (inputType === 'insertCompositionText' && data) || ''
  else emptyDetachedNode()
})

/** Returns the word before the caret. Keyboards may start composing such a word again without an event. */
function wordBeforeCaret(): string {
  const { anchorNode, anchorOffset } = getSelection() as Selection
  const text = anchorNode instanceof Text ? anchorNode.data.slice(0, anchorOffset) : ''
  return /[a-z\u00c0-\u024f'’]*$/i.exec(text)?.[0] ?? ''
}

const chineseStart = /^[\u3400-\u9fff]/
const letterStart = /^[a-z\u00c0-\u024f\u3100-\u312f\u3400-\u9fff]/i

/**
 * Selects the word that `text` is meant to replace, if any. `text` comes from the keyboard. Returns the number of
 * characters before the word. Pass `isSame` if `text` certainly belongs to the word being composed.
 */
function selectReplaced(text: string, isSame: boolean): number | undefined {
  const word = composedWord || wordBeforeCaret()
  if (!commandAt || !word || !text) return undefined
  if (isSame && composedWord) return selectAtCaret(composedWord)
  // Some keyboards notice the command and start a new word. A single letter is the start of such a word and replaces
  // nothing.
  if (text.length === 1 && !chineseStart.test(text)) return undefined
  const isContinued = text.startsWith(word) || text === word.slice(0, -1)
  // The keyboard may send a corrected word, or Chinese characters for typed sounds. Only accept such a text soon after the
  // command. Later, it may have nothing to do with the word.
  const isReplaced = composedWord && letterStart.test(text) && Date.now() - commandAt < 2000
  return isContinued || isReplaced ? selectAtCaret(word) : undefined
}

document.addEventListener('mousedown', forgetComposedWord)

document.addEventListener('compositionstart', () => (hasJustStarted = true))

document.addEventListener('compositionupdate', ({ data }) => {
  refillDetachedNode()
  const start = selectReplaced(data, !hasJustStarted)
  caretAfter = start === undefined ? undefined : start + data.length
  hasJustStarted = false
})

document.addEventListener('beforeinput', (event) => {
  const { inputType, data } = event
  if (/^history|Composition$/.test(inputType)) refillDetachedNode()
  if (!/^insert(Text|FromComposition)$/.test(inputType) || !data) return
  if (selectReplaced(data, inputType === 'insertFromComposition' || data === composedWord) === undefined) return
  // The web view decided where to insert the text before the page selected the old word. So the page inserts the text
  // itself.
  event.preventDefault()
  document.execCommand('insertText', false, data)
})

document.addEventListener('compositionend', ({ data }) => {
  refillDetachedNode()
  wordNode = undefined
  // A composition that ends without text means that the keyboard has deleted the word. So delete it from the document, too.
  if (!data && commandAt && composedWord && selectAtCaret(composedWord) !== undefined) document.execCommand('delete')
  composedWord = ''
})
