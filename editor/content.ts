/** The host's document in the editable element, and the selection in it. */

const editor = document.getElementById('editor') as HTMLElement

let savedSelection: Range | undefined

function selectedRange(): Range | undefined {
  const selection = getSelection()
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  return range && editor.contains(range.commonAncestorContainer) ? range : undefined
}

function select(range: Range) {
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
  const isWriting = document.activeElement === editor
  savedSelection = undefined
  // Putting the element in again clears its undo history. With the old document's history, "redo" would write
  // old text into the new document.
  document.body.insertBefore(editor, editor.nextSibling)
  editor.textContent = ''
  editor.appendChild(parse(markup))
  if (isWriting) editor.focus()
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
  if (!saved) return
  const current = selectedRange()
  const isSame =
    current &&
    !current.compareBoundaryPoints(Range.START_TO_START, saved) &&
    !current.compareBoundaryPoints(Range.END_TO_END, saved)
  // Selecting the same place again would lose the formats that were switched on for the next letter.
  if (!isSame) select(saved)
}

/** A place in the text: the characters before it, and whether a piece of text begins there. */
interface Place {
  characters: number
  isStart: boolean
}

function placeOf(node: Node, offset: number): Place {
  const before = document.createRange()
  before.selectNodeContents(editor)
  before.setEnd(node, offset)
  return { characters: before.toString().length, isStart: node instanceof Text && offset === 0 }
}

function find({ characters, isStart }: Place): [Node, number] {
  const texts = document.createTreeWalker(editor, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const length = texts.currentNode.nodeValue?.length ?? 0
    if (isStart ? characters < length : characters <= length) return [texts.currentNode, characters]
    characters -= length
  }
  return [editor, editor.childNodes.length]
}

function selectPlaces(start: Place, end: Place) {
  const range = document.createRange()
  range.setStart(...find(start))
  range.setEnd(...find(end))
  select(range)
}

/**
 * Runs an editing command that leaves the text as it is. Where the web view makes new elements for a line, as for
 * a list, it may put the caret at the line's start; this puts it back.
 */
export function keepSelection(command: () => void) {
  const places = () => {
    const range = selectedRange()
    return range && [placeOf(range.startContainer, range.startOffset), placeOf(range.endContainer, range.endOffset)]
  }
  const before = places()
  command()
  const after = places()
  if (!before || before.every(({ characters }, index) => characters === after?.[index].characters)) return
  selectPlaces(before[0], before[1])
}

/** Selects a word that the caret stands in or behind. */
export function selectAtCaret(word: string) {
  const caret = selectedRange()
  if (!caret?.collapsed) return
  const { characters } = placeOf(caret.startContainer, caret.startOffset)
  const start = editor.textContent.lastIndexOf(word, characters)
  const end = start + word.length
  if (start < 0 || end < characters) return
  selectPlaces({ characters: start, isStart: true }, { characters: end, isStart: false })
}
