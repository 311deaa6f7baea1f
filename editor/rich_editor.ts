import './style.css'
import {
  getContent,
  insertMarkup,
  keepSelection,
  rememberSelection,
  restoreSelection,
  saveSelection,
  setContent,
} from './content'
import { flattenHeading } from './heading'
import { image, video } from './markup'
import { forgetComposedWord } from './composition'

const REPORT_DELAY_MS = 50

/**
 * The formats that the page reports to the host, in this order. Each has the name that the host uses, and the editing
 * command that knows whether the format is active.
 */
const formats = [
  ['bold', 'bold'],
  ['italic', 'italic'],
  ['subscript', 'subscript'],
  ['superscript', 'superscript'],
  ['strikeThrough', 'strikeThrough'],
  ['underline', 'underline'],
  ['orderedList', 'insertOrderedList'],
  ['unorderedList', 'insertUnorderedList'],
  ['justifyCenter', 'justifyCenter'],
  ['justifyFull', 'justifyFull'],
  ['justifyLeft', 'justifyLeft'],
  ['justifyRight', 'justifyRight'],
  ['horizontalRule', 'insertHorizontalRule'],
]

function activeFormats(): string {
  const names = formats.filter(([, command]) => document.queryCommandState(command)).map(([name]) => name)
  const block = document.queryCommandValue('formatBlock')
  return (block ? [...names, block.toLowerCase()] : names).join()
}

function format(command: string, value?: string) {
  keepSelection(() => document.execCommand(command, false, value), command === 'redo')
  setTimeout(RE.enabledEditingItems)
}

function colour(command: 'foreColor' | 'hiliteColor', value: string) {
  restoreSelection()
  rememberSelection()
  document.execCommand('styleWithCSS', false, 'true')
  document.execCommand(command, false, value)
  document.execCommand('styleWithCSS', false, 'false')
  setTimeout(RE.enabledEditingItems)
}

/** The functions that the host calls. */
const RE = {
  _stateTimeout: undefined as number | undefined,
  _lastStateSent: undefined as string | undefined,

  getContent,
  setContent(markup: string) {
    setContent(markup)
    forgetComposedWord()
  },
  saveSelection,
  restoreSelection,
  insertMarkup,

  undo() {
    document.execCommand('undo')
    setTimeout(RE.enabledEditingItems)
  },
  redo: () => format('redo'),
  setBold: () => format('bold'),
  setItalic: () => format('italic'),
  setSubscript: () => format('subscript'),
  setSuperscript: () => format('superscript'),
  setStrikeThrough: () => format('strikeThrough'),
  setUnderline: () => format('underline'),
  setBullets: () => format('insertUnorderedList'),
  setNumbers: () => format('insertOrderedList'),
  setTextColor: (value: string) => colour('foreColor', value),
  setTextBackgroundColor: (value: string) => colour('hiliteColor', value),
  setFontSize: (size: string | number) => format('fontSize', String(size)),
  setIndent: () => format('indent'),
  setOutdent: () => format('outdent'),
  setJustifyLeft: () => format('justifyLeft'),
  setJustifyCenter: () => format('justifyCenter'),
  setJustifyRight: () => format('justifyRight'),
  setBlockquote: () => format('formatBlock', '<blockquote>'),

  /** 0 makes a paragraph, 1 to 6 a heading. */
  setHeading(level: number) {
    for (const command of ['italic', 'strikeThrough', 'underline']) {
      if (document.queryCommandState(command)) document.execCommand(command)
    }
    keepSelection(() => document.execCommand('formatBlock', false, level === 0 ? 'p' : `h${level}`))
    setTimeout(flattenHeading)
    setTimeout(RE.enabledEditingItems)
  },

  insertImage: (url: string, alt: string) => insertMarkup(image({ src: url, alt }) + '<br>'),
  insertImageW: (url: string, alt: string, width: string | number) => insertMarkup(image({ src: url, alt, width })),
  insertImageWH: (url: string, alt: string, width: string | number, height: string | number) =>
    insertMarkup(image({ src: url, alt, width, height }) + '<br>'),
  // The host also passes an alt text or a width, which videos don't need.
  insertVideo: (url: string) => insertMarkup(video(url)),
  insertVideoW: (url: string) => insertMarkup(video(url)),
  insertEmoji: (markup: string) => insertMarkup(markup),

  /**
   * Reports the active formats to the host by a navigation to `re-state://`, which the host intercepts. Calls in quick succession
   * are combined into one report, and an unchanged state is not reported again.
   */
  enabledEditingItems() {
    clearTimeout(RE._stateTimeout)
    RE._stateTimeout = window.setTimeout(() => {
      RE._stateTimeout = undefined
      const state = activeFormats()
      if (state === RE._lastStateSent) return
      RE._lastStateSent = state
      location.href = 're-state://' + encodeURI(state)
    }, REPORT_DELAY_MS)
  },
}

export type RichEditor = typeof RE

declare global {
  interface Window {
    RE: RichEditor
  }
}

window.RE = RE
document.addEventListener('selectionchange', RE.enabledEditingItems)
document.addEventListener('input', RE.enabledEditingItems)
