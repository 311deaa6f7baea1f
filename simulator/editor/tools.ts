/*
 * Describes the editor's toolbar as data. A tool either runs a command on the editor directly or
 * offers a menu of choices that do so. The lists above `tools` map levels, sizes, colours and
 * pictures to such choices, and `tools` combines them with the plain commands. Every command
 * receives the `RichEditor` as an argument, so nothing here holds on to an editor.
 */
import {
  ALargeSmall,
  Baseline,
  Bold,
  Heading,
  Highlighter,
  Italic,
  List,
  ListIndentDecrease,
  ListIndentIncrease,
  ListOrdered,
  Smile,
  Strikethrough,
  Subscript,
  Superscript,
  TextAlignCenter,
  TextAlignEnd,
  TextAlignStart,
  TextQuote,
  Underline,
  type LucideIcon,
} from '@lucide/vue'
import heart from '@twemoji/svg/2764.svg'
import rocket from '@twemoji/svg/1f680.svg'
import smile from '@twemoji/svg/1f604.svg'
import tada from '@twemoji/svg/1f389.svg'
import thumb from '@twemoji/svg/1f44d.svg'
import wink from '@twemoji/svg/1f609.svg'
import type { RichEditor } from '../../editor/rich_editor'

interface Command {
  label: string
  run: (editor: RichEditor) => void
  /**
   * The name of the format that the button sets. The button is highlighted while the editor page reports this format.
   */
  state?: string
}

/** An entry in a tool's menu. It is shown as its colour, its picture or, without these, its label. */
export type Choice = Command & { colour?: string; picture?: string }
/**
 * The presence of `choices` tells the two kinds apart. A tool with a menu has no `run` or `state`
 * of its own; these belong to its choices.
 */
export type Tool = { icon: LucideIcon } & (Command | { label: string; choices: Choice[] })

/**
 * Level 3 gives the label `H3`, the state `h3` and the call `setHeading(3)`. Level 0 isn't in this
 * list: the Heading menu adds it as `Text`, with the state `p`.
 */
const headings = [1, 2, 3, 4, 5, 6].map((level): Choice => ({
  label: `H${level}`,
  state: `h${level}`,
  run: (editor) => editor.setHeading(level),
}))

/**
 * The sizes have no `state`, so the menu can't highlight the current one.
 */
const sizes = [2, 3, 4, 5, 6].map((size): Choice => ({ label: `${size}`, run: (editor) => editor.setFontSize(size) }))

/**
 * Makes a choice of each name and colour, in the order written. `run` decides what the colour
 * applies to, so the text and background menus share this function: there, Red stands for
 * `#dc2626` and `#fecaca`.
 */
const colours = (names: Record<string, string>, run: (editor: RichEditor, colour: string) => void) =>
  Object.entries(names).map(([label, colour]): Choice => ({ label, colour, run: (editor) => run(editor, colour) }))

/**
 * The property names become the labels and also end up in the inserted HTML: `smile` gives the
 * alternative text `[smile]`. Renaming one changes both.
 */
const emoji = Object.entries({ smile, wink, heart, thumb, tada, rocket }).map(([label, picture]): Choice => ({
  label,
  picture,
  run: (editor) => editor.insertEmoji(`<img class="emoji-item" src="${picture}" alt="[${label}]">`),
}))

export const tools: Tool[] = [
  {
    icon: Heading,
    label: 'Heading',
    choices: [{ label: 'Text', state: 'p', run: (editor) => editor.setHeading(0) }, ...headings],
  },
  { icon: Bold, label: 'Bold', state: 'bold', run: (editor) => editor.setBold() },
  { icon: Italic, label: 'Italic', state: 'italic', run: (editor) => editor.setItalic() },
  { icon: Underline, label: 'Underline', state: 'underline', run: (editor) => editor.setUnderline() },
  { icon: Smile, label: 'Emoji', choices: emoji },
  {
    icon: Baseline,
    label: 'Text colour',
    choices: colours(
      { Ink: '#0f172a', Grey: '#5b6678', Red: '#dc2626', Orange: '#d97706', Green: '#16a34a', Blue: '#0284c7' },
      (editor, colour) => editor.setTextColor(colour),
    ),
  },
  {
    icon: Highlighter,
    label: 'Background colour',
    choices: colours(
      { None: 'transparent', Yellow: '#fef08a', Green: '#bbf7d0', Blue: '#bae6fd', Red: '#fecaca' },
      (editor, colour) => editor.setTextBackgroundColor(colour),
    ),
  },
  { icon: ALargeSmall, label: 'Size', choices: sizes },
  { icon: List, label: 'Bullets', state: 'unorderedList', run: (editor) => editor.setBullets() },
  { icon: ListOrdered, label: 'Numbers', state: 'orderedList', run: (editor) => editor.setNumbers() },
  { icon: TextQuote, label: 'Quote', state: 'blockquote', run: (editor) => editor.setBlockquote() },
  { icon: TextAlignStart, label: 'Left', state: 'justifyLeft', run: (editor) => editor.setJustifyLeft() },
  { icon: TextAlignCenter, label: 'Centre', state: 'justifyCenter', run: (editor) => editor.setJustifyCenter() },
  { icon: TextAlignEnd, label: 'Right', state: 'justifyRight', run: (editor) => editor.setJustifyRight() },
  { icon: ListIndentIncrease, label: 'Indent', run: (editor) => editor.setIndent() },
  { icon: ListIndentDecrease, label: 'Outdent', run: (editor) => editor.setOutdent() },
  { icon: Strikethrough, label: 'Strike through', state: 'strikeThrough', run: (editor) => editor.setStrikeThrough() },
  { icon: Subscript, label: 'Subscript', state: 'subscript', run: (editor) => editor.setSubscript() },
  { icon: Superscript, label: 'Superscript', state: 'superscript', run: (editor) => editor.setSuperscript() },
]
