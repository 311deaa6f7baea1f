/** The host's document in the editable element, and the selection in it. */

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
  // Selecting the same place again would lose the formats that were switched on for the next letter.
  if (isSame) return
  const selection = getSelection()
  selection?.removeAllRanges()
  selection?.addRange(range)
}

/** What begins a block: a reader of markup ends the open paragraph there. */
const blocks = 'p,div,ul,ol,blockquote,h1,h2,h3,h4,h5,h6,hr,pre,table'

/**
 * The document's markup. Editing commands put lists and quotations into the paragraph that they were made of, and a
 * heading into another. Whoever reads that ends the outer one there, and its alignment with it. So such a paragraph is
 * written as a `<div>`, and the inner heading has the alignment, too.
 */
export function getContent(): string {
  // In a document of its own, where pictures and videos don't load once more.
  const written = document.implementation.createHTMLDocument('').importNode(editor, true)
  for (const paragraph of Array.from(written.querySelectorAll('p'))) {
    if (!paragraph.querySelector(blocks)) continue
    const block = written.ownerDocument.createElement('div')
    for (const { name, value } of Array.from(paragraph.attributes)) block.setAttribute(name, value)
    while (paragraph.firstChild) block.appendChild(paragraph.firstChild)
    paragraph.parentNode?.replaceChild(block, paragraph)
  }
  for (const heading of Array.from(written.querySelectorAll('h1,h2,h3,h4,h5,h6'))) {
    const outer = heading.parentNode
    if (!(heading instanceof HTMLHeadingElement && outer instanceof HTMLHeadingElement)) continue
    heading.style.textAlign = heading.style.textAlign || outer.style.textAlign
  }
  return written.innerHTML
}

/** An address that runs a script. Browsers read past blanks in it, and past control characters before it. */
const SCRIPT = /(^|;)\W*javascript:/i

/** Where addresses stand, also those that a drawing's animation gives to a link. */
const ADDRESS = /^(src|data|(xlink:)?href|(form)?action|to|from|by|values)$/i

const runsScript = ({ name, value }: Attr) =>
  /^(on|srcdoc$)/i.test(name) || (ADDRESS.test(name) && SCRIPT.test(value.replace(/\s/g, '')))

/** Reads markup where nothing of it runs, and leaves out what would run in the page. All else stays as it is. */
function parse(markup: string): DocumentFragment {
  const { body } = document.implementation.createHTMLDocument('')
  body.innerHTML = markup
  for (const element of Array.from(body.querySelectorAll('*'))) {
    for (const attribute of Array.from(element.attributes).filter(runsScript)) element.removeAttributeNode(attribute)
  }
  const content = document.createDocumentFragment()
  while (body.firstChild) content.appendChild(body.firstChild)
  return content
}

export function setContent(markup: string) {
  savedSelection = undefined
  authorSelections.clear()
  // A new element, since the undo history belongs to the old one: "undo" and "redo" would write its text into the new
  // document. It takes the focus over before the old one goes, so that the keyboard stays.
  const old = editor
  editor = old.cloneNode(false) as HTMLElement
  editor.appendChild(parse(markup))
  old.parentNode?.insertBefore(editor, old)
  if (document.activeElement === old) editor.focus()
  old.parentNode?.removeChild(old)
}

/** Inserts at the caret, or at the end while the user has not tapped into the text yet. */
export function insertMarkup(markup: string) {
  if (!selectedRange()) {
    const end = document.createRange()
    end.selectNodeContents(editor)
    end.collapse(false)
    select(end)
  }
  // The style sheet evens out the headings' font for the moment: the web view would write the difference between
  // it and the page's font into the style of every element that it inserts there.
  editor.className = 'inserting'
  document.execCommand('insertHTML', false, markup)
  editor.removeAttribute('class')
}

export function saveSelection() {
  savedSelection = selectedRange()?.cloneRange()
}

/** Puts the saved selection back, once: where the user has gone since then counts more than an old place. */
export function restoreSelection() {
  const saved = savedSelection
  savedSelection = undefined
  if (saved) select(saved)
}

/**
 * A place in the document: the characters before it, the pictures and line breaks between the last of these and the
 * place, and whether it belongs to what comes next, not to what came last.
 */
interface Place {
  characters: number
  others: number
  isStart: boolean
}

/** The breaks between the lines of loaded markup don't count, nor what indents these: commands drop some of it. */
const withoutBreaks = (text: string) => text.replace(/\n[ \t]*/g, '')

/** The texts, pictures and line breaks, in their order. */
function pieces(): Node[] {
  const found: Node[] = []
  const nodes = document.createTreeWalker(editor, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT)
  while (nodes.nextNode()) {
    const node = nodes.currentNode
    if (node instanceof Element ? node.matches('img,br') : withoutBreaks(node.nodeValue ?? '')) found.push(node)
  }
  return found
}

/** A picture fills its line, where an emoji stands in the text. */
const picture = 'img:not(.emoji-item)'
const lineFillers = `br,${picture}`

const matches = (node: Node, selectors: string) => node instanceof Element && node.matches(selectors)

/** The lines of the document, empty ones among them. */
function countLines(): number {
  const blockOf = (piece: Node) => piece.parentElement?.closest(`#editor,li,${blocks}`)
  const beginsLine = (piece: Node, index: number, all: Node[]) => {
    const last = all[index - 1]
    return !last || matches(last, lineFillers) || matches(piece, picture) || blockOf(last) !== blockOf(piece)
  }
  return pieces().filter(beginsLine).length
}

function placeOf(node: Node, offset: number): Place {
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
  // Behind a picture the caret belongs to it, unless an empty line or another picture follows.
  const lineEnds = next && matches(next, lineFillers) ? lineFillers : 'br'
  const isLineStart = last ? matches(last, `${lineEnds},${blocks}`) : node.hasChildNodes()
  return {
    characters: withoutBreaks(before.toString()).length,
    others,
    isStart: node instanceof Text ? !withoutBreaks(node.data.slice(0, offset)) : isLineStart,
  }
}

function find({ characters, others, isStart }: Place): [Node, number] {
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

function rangeOf(start: Place, end: Place): Range {
  const range = document.createRange()
  range.setStart(...find(start))
  range.setEnd(...find(end))
  return range
}

function selectedPlaces(): [Place, Place] | undefined {
  const range = selectedRange()
  return range && [placeOf(range.startContainer, range.startOffset), placeOf(range.endContainer, range.endOffset)]
}

/** Names the selected text by the characters before its start and its end. Empty for a caret. */
function selectionKey(): string {
  const places = getSelection()?.isCollapsed ? undefined : selectedPlaces()
  return places ? places.map(({ characters }) => characters).join() : ''
}

/** The author's selections before each `selectToReplace`, by the key of the text that this selected. */
const authorSelections = new Map<string, [Place, Place]>()

/** Selects a text that the page is about to replace. */
export function selectToReplace(range: Range) {
  const author = selectedPlaces()
  select(range)
  if (author) authorSelections.set(selectionKey(), author)
}

let keyBeforeUndo = ''

/** Notes the author's selection. `RE.undo` calls this, since Chromium fires no `beforeinput` for commands. */
export function beforeUndo() {
  keyBeforeUndo = selectionKey()
}

document.addEventListener('beforeinput', ({ inputType }) => {
  if (inputType === 'historyUndo') beforeUndo()
})

// "Undo" also restores what the page had selected to replace it, and the next letter would delete that text. So the
// author's own selection is restored instead.
document.addEventListener('input', (event) => {
  if ((event as InputEvent).inputType !== 'historyUndo') return
  const key = selectionKey()
  const author = key === keyBeforeUndo ? undefined : authorSelections.get(key)
  if (author) select(rangeOf(...author))
})

/**
 * Runs an editing command. Where that writes nothing, the caret stays where it was: the web view makes new elements for
 * a line, as for a list, and may put the caret at the line's start or into another line.
 */
export function keepSelection(command: () => void, isRedo = false) {
  const text = () => withoutBreaks(editor.textContent)
  const pictures = () => editor.querySelectorAll('img,video').length
  const [before, textBefore, picturesBefore, linesBefore] = [selectedPlaces(), text(), pictures(), countLines()]
  command()
  const [newLines, newPictures] = [countLines() - linesBefore, pictures() - picturesBefore]
  // "Redo" may also bring back a line break, or the loss of a picture. A line that is gone may have been the caret's.
  const hasWritten = text() !== textBefore || newPictures > 0 || newLines < 0 || (isRedo && (newPictures || newLines))
  if (!before || hasWritten) return
  const after = selectedPlaces()
  const isSame = ({ characters, isStart }: Place, index: number) =>
    characters === after?.[index].characters && isStart === after[index].isStart
  if (!before.every(isSame)) select(rangeOf(...before))
}

/** Selects a word that the caret stands in or behind. Returns the number of characters before it. */
export function selectAtCaret(word: string): number | undefined {
  const caret = selectedRange()
  if (!caret?.collapsed) return undefined
  const { characters } = placeOf(caret.startContainer, caret.startOffset)
  const text = withoutBreaks(editor.textContent)
  const isBehind = text.slice(0, characters).endsWith(word)
  const start = isBehind ? characters - word.length : text.lastIndexOf(word, characters - 1)
  const end = start + word.length
  if (start < 0 || start >= characters || end < characters) return undefined
  // No picture or empty line before the word belongs to it.
  selectToReplace(
    rangeOf({ characters: start, others: Infinity, isStart: true }, { characters: end, others: 0, isStart: false }),
  )
  return start
}

/** Puts the caret behind so many characters. */
export function moveCaret(characters: number) {
  const place = { characters, others: 0, isStart: false }
  select(rangeOf(place, place))
}
