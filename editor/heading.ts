import { keepSelection, selectToReplace } from './content'
import { escape } from './markup'

/**
 * Reduces the heading at the caret to its plain text.
 *
 * The text is written by an editing command, not straight into the page: the web view's undo history holds on to
 * the elements that it knows, and "redo" would write the text a second time.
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

  const write = (text: string) => {
    const whole = document.createRange()
    whole.selectNodeContents(heading)
    selectToReplace(whole)
    document.execCommand('insertHTML', false, escape(text))
  }
  // Only pictures: what is written next belongs in the empty line.
  if (!heading.textContent) return write('')
  const lines = heading.innerText.split('\n').filter((line) => line.trim())
  if (lines.length < 2) return keepSelection(() => write(heading.textContent))
  // Several selected lines have become one heading, or a picture has parted its text.
  const isCaret = selection.isCollapsed
  write(lines.join(' '))
  if (!isCaret) selection.selectAllChildren(heading)
}
