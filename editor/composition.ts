/**
 * Keeps a word from appearing twice when a command runs while the keyboard is still composing it.
 *
 * Phone keyboards compose a word until the space after it, and send the whole word again with each letter. The web view replaces
 * the old text, but can't find it after a command has moved it into new elements. So the page selects it first.
 */

import { moveCaret, selectAtCaret } from './content'

/** The word being composed, as the keyboard last sent it. */
let composedWord = ''
/** When a command last changed the document. 0 if the user has typed since. */
let commandAt = 0
/** Whether a composition has just started. After a command, Chromium starts a new one, while WebKit continues the old one. */
let hasJustStarted = false
/** How many characters the caret must have before it once the word has been replaced. */
let caretAfter: number | undefined

/**
 * The text node in which WebKit composes the word. If a command removes the node from the document, WebKit still selects it with
 * the next letter, and so loses the caret and all later compositions. It ignores an empty node. So a removed node is emptied,
 * and gets its text back later, because the undo history needs it.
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

/** Call after loading another document, or after a tap into the text. */
export function forgetComposedWord() {
  composedWord = ''
  commandAt = 0
  emptyDetachedNode()
}

document.addEventListener('input', (event) => {
  const { inputType, data } = event as InputEvent
  const selection = getSelection()
  if (inputType === 'insertCompositionText' && selection?.focusNode instanceof Text && !selection.isCollapsed) {
    // WebKit has selected the new text and relies on that, so leave the caret alone.
    wordNode = selection.focusNode
  } else if (caretAfter !== undefined) {
    // Chromium derives the caret from its old position, and so may move it into the next line.
    moveCaret(caretAfter)
  }
  caretAfter = undefined
  // WebKit reports inserted markup as `insertText` too, but without data.
  const isMarkup = inputType === 'insertText' && data === null
  const isTyped = !isMarkup && /(Text|Composition|Paragraph|LineBreak)$|^delete|^insertFrom/.test(inputType)
  commandAt = isTyped ? 0 : Date.now()
  if (isTyped) composedWord = (inputType === 'insertCompositionText' && data) || ''
  else emptyDetachedNode()
})

/** Returns the word before the caret. Keyboards may start composing it again without an event. */
function wordBeforeCaret(): string {
  const { anchorNode, anchorOffset } = getSelection() as Selection
  const text = anchorNode instanceof Text ? anchorNode.data.slice(0, anchorOffset) : ''
  return /[a-z\u00c0-\u024f'’]*$/i.exec(text)?.[0] ?? ''
}

const chineseStart = /^[\u3400-\u9fff]/
const letterStart = /^[a-z\u00c0-\u024f\u3100-\u312f\u3400-\u9fff]/i

/**
 * Selects the word that `text` from the keyboard is meant to replace, if any. Returns the number of characters before the word.
 * Pass `isSame` if the text certainly belongs to the word being composed.
 */
function selectReplaced(text: string, isSame: boolean): number | undefined {
  const word = composedWord || wordBeforeCaret()
  if (!commandAt || !word || !text) return undefined
  if (isSame && composedWord) return selectAtCaret(composedWord)
  // Some keyboards notice the command and start a new word, with its first letter.
  if (text.length === 1 && !chineseStart.test(text)) return undefined
  const isContinued = text.startsWith(word) || text === word.slice(0, -1)
  // A correction, or the Chinese characters for typed sounds. Some time after the command, the text may be unrelated.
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
  // The web view has already decided where to insert the text, so the page inserts it instead.
  event.preventDefault()
  document.execCommand('insertText', false, data)
})

document.addEventListener('compositionend', ({ data }) => {
  refillDetachedNode()
  wordNode = undefined
  // The keyboard has deleted the word.
  if (!data && commandAt && composedWord && selectAtCaret(composedWord) !== undefined) document.execCommand('delete')
  composedWord = ''
})
