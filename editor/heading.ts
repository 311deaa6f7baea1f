import { escape } from './markup'

type Place = [Node, number]

/**
 * Reduces the heading at the caret to its plain text. The caret or selection keeps its place in the text.
 *
 * The text is written by an editing command, not straight into the page: the web view's undo history holds on
 * to the elements that it knows, and "redo" would write the text a second time.
 */
export function flattenHeading() {
  const selection = getSelection()
  if (!selection?.rangeCount) return
  let node = selection.anchorNode
  while (node instanceof Text) node = node.parentNode
  if (!(node instanceof HTMLHeadingElement)) return
  const heading = node
  // Plain text already, or an empty line with the break that holds it open.
  if (!heading.firstElementChild || heading.innerHTML === '<br>') return

  const anchor = placeInText(heading, selection.anchorNode, selection.anchorOffset)
  const focus = placeInText(heading, selection.focusNode, selection.focusOffset)
  selection.selectAllChildren(heading)
  document.execCommand('insertHTML', false, escape(heading.textContent))
  selection.setBaseAndExtent(...anchor(), ...focus())
}

/** Remembers a place by the characters before it; the answer finds it again once the heading is plain text. */
function placeInText(heading: Node, node: Node | null, offset: number): () => Place {
  if (!node || !heading.contains(node)) return () => [node ?? heading, offset]
  const before = document.createRange()
  before.selectNodeContents(heading)
  before.setEnd(node, offset)
  const characters = before.toString().length
  return () => {
    const text = heading.firstChild
    return text instanceof Text ? [text, Math.min(characters, text.length)] : [heading, 0]
  }
}
