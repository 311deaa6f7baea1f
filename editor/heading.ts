import { keepSelection, selectToReplace } from './content'
import { escape } from './markup'

/**
 * Reduces the heading at the caret to its plain text.
 *
 * This takes an editing command. If the page changed the elements directly, the undo history would still refer to the old
 * ones, and "redo" would insert the text a second time.
 */
export function flattenHeading() {
  const selection = getSelection()
  if (!selection?.rangeCount) return
  let node = selection.anchorNode
  while (node instanceof Text) node = node.parentNode
  if (!(node instanceof HTMLHeadingElement)) return
  const heading = node
  // Already plain text, or an empty line, which holds only a `<br>`.
  if (!heading.firstElementChild || heading.innerHTML === '<br>') return

  const replaceBy = (text: string) => {
    const whole = document.createRange()
    whole.selectNodeContents(heading)
    selectToReplace(whole)
    document.execCommand('insertHTML', false, escape(text))
  }
  // Only pictures. The caret belongs in the line that is now empty.
  if (!heading.textContent) return replaceBy('')
  const lines = heading.innerText.split('\n').filter((line) => line.trim())
  if (lines.length < 2) return keepSelection(() => replaceBy(heading.textContent))
  // Several selected lines have become one heading, or pictures have split it into lines.
  const isCaret = selection.isCollapsed
  replaceBy(lines.join(' '))
  if (!isCaret) selection.selectAllChildren(heading)
}
