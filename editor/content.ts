/** The host's document in the editable element, and the selection in it. */

export const editor = document.getElementById('editor') as HTMLElement

let savedSelection: Range | undefined

export function selectedRange(): Range | undefined {
  const selection = getSelection()
  const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  return range && editor.contains(range.commonAncestorContainer) ? range : undefined
}

function select(range: Range) {
  const selection = getSelection()
  selection?.removeAllRanges()
  selection?.addRange(range)
}

export function getContent(): string {
  return editor.innerHTML
}

export function setContent(markup: string) {
  // Taking the element out of the page for a moment clears its undo history. With the old document's
  // history, "redo" would write old text into the new document.
  editor.parentNode?.insertBefore(editor, editor.nextSibling)
  savedSelection = undefined
  editor.innerHTML = markup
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
  // Selecting the same place again would lose the formats that were switched on for the next letter.
  if (
    current &&
    !current.compareBoundaryPoints(Range.START_TO_START, saved) &&
    !current.compareBoundaryPoints(Range.END_TO_END, saved)
  ) {
    return
  }
  select(saved)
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
