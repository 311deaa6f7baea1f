/** The document being edited, and the selection in it. */

let editor = document.getElementById('editor') as HTMLElement

let savedSelection: Range | undefined

function selectedRange(): Range | undefined {
  const selection = getSelection()
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  return range && editor.contains(range.commonAncestorContainer) ? range : undefined
}

function select(range: Range) {
  const current = selectedRange()
  const isSame =
    current &&
    !current.compareBoundaryPoints(Range.START_TO_START, range) &&
    !current.compareBoundaryPoints(Range.END_TO_END, range)
  // Don't set the same selection again. That would reset formats that are switched on for the next letter.
  if (isSame) return
  const selection = getSelection()
  selection?.removeAllRanges()
  selection?.addRange(range)
}

/** Block elements. An HTML parser closes an open `<p>` before each of them. */
const blocks = 'p,div,ul,ol,blockquote,h1,h2,h3,h4,h5,h6,hr,pre,table'

/**
 * Returns the document's markup, changed so that an HTML parser reads it correctly. Editing commands put lists and
 * quotations into paragraphs, and headings into headings. A parser closes the outer element there, and the inner one loses
 * its alignment. So the outer paragraph is written as a `<div>`, and the inner heading gets the alignment of the outer one.
 */
export function getContent(): string {
  // Copy the elements into a separate document, so that pictures and videos aren't loaded again.
  const copy = document.implementation.createHTMLDocument('').importNode(editor, true)
  for (const paragraph of Array.from(copy.querySelectorAll('p'))) {
    if (!paragraph.querySelector(blocks)) continue
    const block = copy.ownerDocument.createElement('div')
    for (const { name, value } of Array.from(paragraph.attributes)) block.setAttribute(name, value)
    while (paragraph.firstChild) block.appendChild(paragraph.firstChild)
    paragraph.parentNode?.replaceChild(block, paragraph)
  }
  for (const heading of Array.from(copy.querySelectorAll('h1,h2,h3,h4,h5,h6'))) {
    const outer = heading.parentNode
    if (!(heading instanceof HTMLHeadingElement && outer instanceof HTMLHeadingElement)) continue
    heading.style.textAlign = heading.style.textAlign || outer.style.textAlign
  }
  return copy.innerHTML
}

/** Matches a `javascript:` address. Browsers ignore white space in such an address, and control characters before it. */
const SCRIPT = /(^|;)\W*javascript:/i

/**
 * The names of attributes that hold an address. In SVG, the last four can set the address of a link through an animation.
 */
const ADDRESS = /^(src|data|(xlink:)?href|(form)?action|to|from|by|values)$/i

const runsScript = ({ name, value }: Attr) =>
  /^(on|srcdoc$)/i.test(name) || (ADDRESS.test(name) && SCRIPT.test(value.replace(/\s/g, '')))

/**
 * Parses markup without running any of it. Removes attributes with scripts, and elements that concern the whole page: a
 * `<meta>` could replace the editor with another page. Everything else is kept.
 */
function parse(markup: string): DocumentFragment {
  const { body } = document.implementation.createHTMLDocument('')
  body.innerHTML = markup
  for (const element of Array.from(body.querySelectorAll('meta,base'))) element.parentNode?.removeChild(element)
  for (const element of Array.from(body.querySelectorAll('*'))) {
    for (const attribute of Array.from(element.attributes).filter(runsScript)) element.removeAttributeNode(attribute)
  }
  const content = document.createDocumentFragment()
  while (body.firstChild) content.appendChild(body.firstChild)
  return content
}

export function setContent(markup: string) {
  savedSelection = undefined
  latestSelections.clear()
  userSelections.clear()
  // Replace the whole element, because the undo history belongs to it. Otherwise "undo" would bring text of the old
  // document into the new one. Move the focus before removing the old element, so that the keyboard stays open.
  const old = editor
  editor = old.cloneNode(false) as HTMLElement
  editor.appendChild(parse(markup))
  old.parentNode?.insertBefore(editor, old)
  if (document.activeElement === old) editor.focus()
  old.parentNode?.removeChild(old)
}

/** Inserts markup at the caret, or at the end if the user has not tapped into the text yet. */
export function insertMarkup(markup: string) {
  if (!selectedRange()) {
    const end = document.createRange()
    end.selectNodeContents(editor)
    end.collapse(false)
    select(end)
  }
  // While this class is set, headings have the same font as other text. Otherwise the web view would write the font
  // difference into the `style` of each element that it inserts into a heading.
  editor.className = 'inserting'
  rememberSelection()
  document.execCommand('insertHTML', false, markup)
  editor.removeAttribute('class')
}

export function saveSelection() {
  savedSelection = selectedRange()?.cloneRange()
}

/** Restores the saved selection, but only once: after that, the user may have moved the caret. */
export function restoreSelection() {
  const saved = savedSelection
  savedSelection = undefined
  if (saved) select(saved)
}

/** A position in the document that stays valid when a command replaces the elements around it. */
interface Position {
  /** The number of characters before the position. */
  characters: number
  /** The number of pictures and line breaks between the last of these characters and the position. */
  others: number
  /** Whether the position belongs to the content after it, as at the start of a line, and not to the content before it. */
  isStart: boolean
}

/**
 * Removes the line feeds and the indentation of the loaded markup. They don't count as text, because commands remove some
 * of them.
 */
const withoutBreaks = (text: string) => text.replace(/\n[ \t]*/g, '')

/** Returns all text nodes, pictures and line breaks of the document, in their order. */
function pieces(): Node[] {
  const found: Node[] = []
  const nodes = document.createTreeWalker(editor, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT)
  while (nodes.nextNode()) {
    const node = nodes.currentNode
    if (node instanceof Element ? node.matches('img,br') : withoutBreaks(node.nodeValue ?? '')) found.push(node)
  }
  return found
}

/** Matches pictures, each of which takes a whole line. Emoji are images too, but they are part of the text. */
const picture = 'img:not(.emoji-item)'
const lineFillers = `br,${picture}`

const matches = (node: Node, selectors: string) => node instanceof Element && node.matches(selectors)

/** Counts the lines of the document, including empty ones. */
function countLines(): number {
  const blockOf = (piece: Node) => piece.parentElement?.closest(`#editor,li,${blocks}`)
  const beginsLine = (piece: Node, index: number, all: Node[]) => {
    const last = all[index - 1]
    return !last || matches(last, lineFillers) || matches(piece, picture) || blockOf(last) !== blockOf(piece)
  }
  return pieces().filter(beginsLine).length
}

function positionOf(node: Node, offset: number): Position {
  const before = document.createRange()
  before.selectNodeContents(editor)
  before.setEnd(node, offset)
  let others = 0
  for (const piece of pieces()) {
    if (before.comparePoint(piece, 0) > 0) break
    if (piece instanceof Element) others++
    else if (piece !== node || offset) others = 0
  }
  const [last, next] = [node.childNodes[offset - 1], node.childNodes[offset]]
  // After a picture, the caret is in the picture's line, unless an empty line or another picture follows.
  const lineEnds = next && matches(next, lineFillers) ? lineFillers : 'br'
  const isLineStart = last ? matches(last, `${lineEnds},${blocks}`) : node.hasChildNodes()
  return {
    characters: withoutBreaks(before.toString()).length,
    others,
    isStart: node instanceof Text ? !withoutBreaks(node.data.slice(0, offset)) : isLineStart,
  }
}

/** Finds the node and the offset in it that a position stands for. */
function find({ characters, others, isStart }: Position): [Node, number] {
  for (const piece of pieces()) {
    if (piece instanceof Text) {
      const { length } = withoutBreaks(piece.data)
      if (characters < length || (characters === length && !others && !isStart)) {
        const character = /(?:\n[ \t]*)*[^\n]/g
        for (let left = characters || 1; left; left--) character.exec(piece.data)
        return [piece, characters ? character.lastIndex : character.lastIndex - 1]
      }
      characters -= length
    } else if (!characters) {
      const around = document.createRange()
      around.selectNode(piece)
      if (!others) return [around.startContainer, around.startOffset]
      others--
      if (!others && !isStart) return [around.endContainer, around.endOffset]
    }
  }
  return [editor, editor.childNodes.length]
}

function rangeOf(start: Position, end: Position): Range {
  const range = document.createRange()
  range.setStart(...find(start))
  range.setEnd(...find(end))
  return range
}

function selectedPositions(): [Position, Position] | undefined {
  const range = selectedRange()
  if (!range) return undefined
  const start = positionOf(range.startContainer, range.startOffset)
  return [start, range.collapsed ? start : positionOf(range.endContainer, range.endOffset)]
}

/** What the user had selected when they last changed the document in each of its states. The key is the `stateKey`. */
const latestSelections = new Map<string, [Position, Position]>()
/** The `selectionKey` of all that the user had selected before a change. */
const userSelections = new Set<string>()

/**
 * Returns a short key for the document's text, lines and pictures. Typing makes some spaces non-breaking, so all spaces
 * count as the same.
 */
function stateKey(): string {
  let key = 0
  for (const character of withoutBreaks(editor.textContent).replace(/\u00a0/g, ' ')) {
    key = (key * 31 + character.charCodeAt(0)) | 0
  }
  const count = (name: string) => editor.getElementsByTagName(name).length
  return [key, count('*'), count('img')].join()
}

/** Returns a key for a selection in the document with the given `stateKey`. */
const selectionKey = (state: string, start: Position, end: Position) => JSON.stringify([state, start, end])

/** Whether the page has selected text that it is about to replace. */
let isReplacing = false

/** Remembers what the user has selected. Call this before a command, because Chromium fires no `beforeinput` for it. */
export function rememberSelection() {
  const selection = selectedPositions()
  if (!selection || isReplacing) return
  const [start, end] = selection
  const state = stateKey()
  latestSelections.set(state, selection)
  userSelections.add(selectionKey(state, start, end))
}

/** Selects text that the page is about to replace. */
export function selectToReplace(range: Range) {
  rememberSelection()
  select(range)
  const [start, end] = selectedPositions() ?? []
  if (start && end) userSelections.delete(selectionKey(stateKey(), start, end))
  isReplacing = true
}

document.addEventListener('beforeinput', ({ inputType }) => {
  if (!/^history|Composition/.test(inputType)) rememberSelection()
})

/** The `stateKey` before the word that the keyboard is composing, and the word's start. */
let beforeWord: [state: string, start: Position] | undefined

document.addEventListener('compositionstart', () => {
  rememberSelection()
  const selection = selectedPositions()
  beforeWord = selection && [stateKey(), selection[0]]
})

// To change the word, the web view is going to select it. The user hasn't.
document.addEventListener('compositionupdate', ({ data }) => {
  if (!beforeWord) return
  const [state, start] = beforeWord
  const end = { characters: start.characters + data.length, others: 0, isStart: false }
  userSelections.delete(selectionKey(state, start, end))
})

// "Undo" also restores selections with which the page or the web view replaced text. The next letter would then delete text, or
// get into another word. So restore what the user had selected.
document.addEventListener('input', (event) => {
  isReplacing = false
  if ((event as InputEvent).inputType !== 'historyUndo') return
  const [start, end] = selectedPositions() ?? []
  const state = stateKey()
  if (!start || !end || userSelections.has(selectionKey(state, start, end))) return
  const latest = latestSelections.get(state)
  if (latest) select(rangeOf(...latest))
  else if (!getSelection()?.isCollapsed) getSelection()?.collapseToStart()
})

/**
 * Runs an editing command. If the command only changes formats, the selection stays as it was. Without this, the web view
 * may move the caret to the start of the line or into another line, because it replaces the elements of a line that becomes
 * a list, for example.
 */
export function keepSelection(command: () => void, isRedo = false) {
  if (!isRedo) rememberSelection()
  const text = () => withoutBreaks(editor.textContent)
  const pictures = () => editor.querySelectorAll('img,video').length
  const [before, textBefore, picturesBefore, linesBefore] = [selectedPositions(), text(), pictures(), countLines()]
  command()
  const [newLines, newPictures] = [countLines() - linesBefore, pictures() - picturesBefore]
  // Leave the caret alone if the content has changed. "Redo" may also add a line break or remove a picture, and a line that
  // was removed may have held the caret.
  const hasChangedContent =
    text() !== textBefore || newPictures > 0 || newLines < 0 || (isRedo && (newPictures || newLines))
  if (!before || hasChangedContent) return
  const after = selectedPositions()
  const isSame = ({ characters, isStart }: Position, index: number) =>
    characters === after?.[index].characters && isStart === after[index].isStart
  if (!before.every(isSame)) select(rangeOf(...before))
}

/** Selects the given word if the caret is in it or right after it. Returns the number of characters before the word. */
export function selectAtCaret(word: string): number | undefined {
  const caret = selectedRange()
  if (!caret?.collapsed) return undefined
  const { characters } = positionOf(caret.startContainer, caret.startOffset)
  const text = withoutBreaks(editor.textContent)
  const isAfterWord = text.slice(0, characters).endsWith(word)
  const start = isAfterWord ? characters - word.length : text.lastIndexOf(word, characters - 1)
  const end = start + word.length
  if (start < 0 || start >= characters || end < characters) return undefined
  // `Infinity` starts the selection after any pictures and empty lines before the word.
  selectToReplace(
    rangeOf({ characters: start, others: Infinity, isStart: true }, { characters: end, others: 0, isStart: false }),
  )
  return start
}

/** Moves the caret to the place that has the given number of characters before it. */
export function moveCaret(characters: number) {
  const position = { characters, others: 0, isStart: false }
  select(rangeOf(position, position))
}
