import { keepSelection, selectToReplace } from './content'
import { escape } from './markup'

/**
 * Reduces the heading that contains the caret to its plain text.
 *
 * The text is replaced by an editing command. If the page changed the elements directly, the undo history would still refer
 * to the old elements, and "redo" would insert the text a second time.
 */
export function flattenHeading() {
  const selection = getSelection()
  if (!selection?.rangeCount) return
  let node = selection.anchorNode
  while (node instanceof Text) node = node.parentNode
  if (!(node instanceof HTMLHeadingElement)) return
  const heading = node
  // The heading is already plain text, or is an empty line, which holds only a `<br>`.
  if (!heading.firstElementChild || heading.innerHTML === '<br>') return

  const replaceBy = (text: string) => {
    const whole = document.createRange()
    whole.selectNodeContents(heading)
    selectToReplace(whole)
    document.execCommand('insertHTML', false, escape(text))
  }
  // The heading contains only pictures. Once they are removed, the caret belongs in the empty line.
  if (!heading.textContent) return replaceBy('')
  const lines = heading.innerText.split('\n').filter((line) => line.trim())
  if (lines.length < 2) return keepSelection(() => replaceBy(heading.textContent))
  // The heading consists of several lines: the user had selected several, or pictures have split it. Join the lines.
  const isCaret = selection.isCollapsed
  replaceBy(lines.join(' '))
  if (!isCaret) selection.selectAllChildren(heading)
}
