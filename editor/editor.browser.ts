/*
 * Runs the built editor page in a browser and checks the markup, the caret, the undo history and
 * the state reports that it produces. A test gets a `Host` from the fixture, acts through the
 * editor's functions, key presses or composed words, and then reads `content()` or `reports()`.
 * Reading the reports empties the list, so tests often read once just to discard what their
 * preparation caused. Tables of cases share one page, and so each case loads its own document
 * first. Many tests type "^" at the end, so that the markup shows where the caret was and whether
 * anything was selected.
 */
import { test as base, expect, type Page } from '@playwright/test'
import type { RichEditor } from './rich_editor'

declare global {
  interface Window {
    /**
     * Filled by the listener that `Host.open` installs and emptied by `Host.reports`. Two tests
     * also push entries of their own, so that they appear in order with the reports.
     */
    reports: string[]
  }
}

/**
 * A function of the editor with its arguments, as plain data that a table can hold and that can be
 * sent into the page. Names with a leading underscore are excluded, so a table can't call
 * internals such as `_stateTimeout`. The types don't check that the arguments suit the function.
 */
type Call = [name: Exclude<keyof RichEditor, `_${string}`>, ...args: (string | number)[]]

/**
 * The host, played by the test. It calls the page's functions, and intercepts the navigations with which the page reports
 * its state.
 */
class Host {
  constructor(readonly page: Page) {}

  async open() {
    // An init script runs before the page's own scripts, so the list and the listener are there
    // before the editor can send anything.
    await this.page.addInitScript(() => {
      window.reports = []
      navigation.addEventListener('navigate', (event) => {
        const [, report] = /^re-state:\/\/(.*)/.exec(event.destination.url) ?? []
        if (report === undefined) return
        event.preventDefault()
        window.reports.push(report)
      })
    })
    // Loads the page from `dist`, so a change to the sources shows up here only once it has been
    // built.
    await this.page.goto(new URL('../dist/editor/editor.html', import.meta.url).href)
  }

  /** Calls one of the page's functions. Resolves after the work that the function puts off until the next moment. */
  async call(...[name, ...args]: Call) {
    await this.page.evaluate(
      async ([name, args]) => {
        // The function runs without `RE` as its `this`, so it must not rely on one.
        Reflect.apply(window.RE[name], undefined, args)
        // Timers that the function has set without a delay were queued before this one, and so
        // have run when it fires. A report takes longer; `reports` waits for that.
        await new Promise((resolve) => setTimeout(resolve))
      },
      [name, args] as const,
    )
  }

  content() {
    return this.page.evaluate(() => window.RE.getContent())
  }

  /** Returns the page's reports since the last call, including those that are still pending. */
  reports() {
    return this.page.evaluate(async () => {
      // Ends after three checks, 15 ms apart, that find no pending report. A pending one sets the
      // count to 0, which the loop raises to 1, so two more clear checks must follow. Waiting
      // before the first check gives events such as a caret move time to start the timer. If
      // `_stateTimeout` stayed set after a report, this would run until the test times out.
      for (let quiet = 0; quiet < 3; quiet++) {
        await new Promise((resolve) => setTimeout(resolve, 15))
        if (window.RE._stateTimeout) quiet = 0
      }
      return window.reports.splice(0)
    })
  }

  async type(text: string) {
    // Keys go to whatever has the focus. Focusing must leave the caret where `load` or an earlier
    // step has put it, since the tests judge the caret by where the typed text lands.
    await this.page.locator('#editor').focus()
    await this.page.keyboard.type(text)
  }

  /**
   * Returns a phone's keyboard. `compose` changes the word being composed. `commit` ends the composition with the given
   * text.
   */
  async keyboard() {
    // Playwright's public keyboard functions can't compose a word, so this talks to the browser
    // over the DevTools protocol. That ties these tests to Chromium.
    const keyboard = await this.page.context().newCDPSession(this.page)
    return {
      // The text replaces the whole word composed so far: "b" and then "be" leave "be", not "bbe".
      // `caret` counts from the start of that word, so `compose('Milk', 2)` puts it after "Mi".
      compose: (text: string, caret = text.length) =>
        keyboard.send('Input.imeSetComposition', { text, selectionStart: caret, selectionEnd: caret }),
      // Without a composition, this simply inserts the text at the caret.
      commit: (text: string) => keyboard.send('Input.insertText', { text }),
    }
  }

  /** Loads a document in which "|" marks the caret. */
  async load(markup: string) {
    await this.call('setContent', markup)
    await this.page.evaluate(() => {
      const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
      while (texts.nextNode()) {
        const text = texts.currentNode as Text
        // Only the first "|" is taken as the caret. Markup without one leaves the selection as
        // `setContent` left it.
        const caret = text.data.indexOf('|')
        if (caret < 0) continue
        text.deleteData(caret, 1)
        getSelection()?.collapse(text, caret)
        // A text node that held more than the mark can hold the caret. In `<li>|<br></li>`,
        // however, the node is now empty. It is removed, so that the document has no stray node,
        // and the caret goes into the `li` at index 0, before the `<br>`.
        if (text.data) return
        // Must come before the removal, as the index can be read only while the node is still in
        // its parent. Removing the node at exactly the caret's offset doesn't move the caret.
        getSelection()?.collapse(text.parentNode, Array.from(text.parentNode!.childNodes).indexOf(text))
        text.remove()
        return
      }
    })
  }
}

/**
 * Playwright gives each test a new page, so focus, caret and reports don't carry over from one
 * test to the next. They do carry over between the steps within a test.
 */
const test = base.extend<{ host: Host }>({
  host: async ({ page }, use) => {
    const host = new Host(page)
    await host.open()
    await use(host)
  },
})

/**
 * Without `report`, the call must not change the reported state, so that neither the call nor its
 * undo or redo may send anything.
 */
type Format = [call: Call, markup: string, report?: string]

const wordFormats: Format[] = [
  [['setBold'], 'Hello <b>world</b>', 'bold,justifyLeft'],
  [['setItalic'], 'Hello <i>world</i>', 'italic,justifyLeft'],
  [['setSubscript'], 'Hello <sub>world</sub>', 'subscript,justifyLeft'],
  [['setSuperscript'], 'Hello <sup>world</sup>', 'superscript,justifyLeft'],
  [['setStrikeThrough'], 'Hello <strike>world</strike>', 'strikeThrough,justifyLeft'],
  [['setUnderline'], 'Hello <u>world</u>', 'underline,justifyLeft'],
  [['setTextColor', '#ff0000'], 'Hello <span style="color: rgb(255, 0, 0);">world</span>'],
  [['setTextBackgroundColor', 'yellow'], 'Hello <span style="background-color: yellow;">world</span>'],
  [['setFontSize', 5], 'Hello <font size="5">world</font>'],
]

/**
 * This style is what tells the blockquote of `setIndent` from the plain one of `setBlockquote`.
 * Both are reported as `blockquote`.
 */
const indent = 'margin: 0 0 0 40px; border: none; padding: 0px;'
/**
 * These change the whole line, although only "world" is selected. Level 0 makes a paragraph, and a
 * heading of level 2 also counts as bold. `setJustifyLeft` changes nothing in a line that is
 * already on the left, but an undo after it must still not take away the typed text.
 */
const lineFormats: Format[] = [
  [['setBullets'], '<ul><li>Hello world</li></ul>', 'unorderedList,justifyLeft'],
  [['setNumbers'], '<ol><li>Hello world</li></ol>', 'orderedList,justifyLeft'],
  [['setHeading', 0], '<p>Hello world</p>', 'justifyLeft,p'],
  [['setHeading', 2], '<h2>Hello world</h2>', 'bold,justifyLeft,h2'],
  [['setIndent'], `<blockquote style="${indent}">Hello world</blockquote>`, 'justifyLeft,blockquote'],
  [['setJustifyLeft'], 'Hello world'],
  [['setJustifyCenter'], '<div style="text-align: center;">Hello world</div>', 'justifyCenter,div'],
  [['setJustifyRight'], '<div style="text-align: right;">Hello world</div>', 'justifyRight,div'],
  [['setBlockquote'], '<blockquote>Hello world</blockquote>', 'justifyLeft,blockquote'],
]

for (const [kind, formats] of Object.entries({ word: wordFormats, line: lineFormats })) {
  test(`each format of a ${kind} is reported once, and can be undone and redone`, async ({ host }) => {
    for (const [call, markup, report] of formats) {
      await test.step(call.join(' '), async () => {
        await host.call('setContent', '')
        await host.type('Hello world')
        // Selects "world", the word before the caret.
        await host.page.keyboard.press('Control+Shift+ArrowLeft')
        // Discards the reports of typing and selecting. The state sent last is then that of the
        // plain line, against which the next change is compared.
        await host.reports()

        await host.call(...call)
        // Comparing the whole list also catches a second report, for example one for the changed
        // selection besides the one for the call.
        expect(await host.reports()).toEqual(report ? [report] : [])
        expect(await host.content()).toBe(markup)

        await host.call('undo')
        expect(await host.reports()).toEqual(report ? ['justifyLeft'] : [])
        expect(await host.content()).toBe('Hello world')

        await host.call('redo')
        expect(await host.reports()).toEqual(report ? [report] : [])
        expect(await host.content()).toBe(markup)
      })
    }
  })
}

// The blockquote must disappear completely, without leaving an element around the text.
test('setOutdent reverses setIndent', async ({ host }) => {
  await host.type('Hello')
  await host.call('setIndent')
  await host.call('setOutdent')
  expect(await host.content()).toBe('Hello')
})

/**
 * Both video functions must give this markup, whatever their second argument. The `&` in the
 * address appears as `&amp;`, since `getContent` returns markup.
 */
const video =
  '<div style="border-radius:8px;overflow:hidden"><video src="v.mp4?a=1&amp;b=2" controls="" playsinline=""' +
  ' webkit-playsinline="" style="width:100%;height:auto;display:block"></video></div><br>'
/**
 * A picture of 2000 by 1000 pixels, in the address itself so that no file is needed. It contains
 * double quotes, so an attribute around it needs single ones.
 */
const square = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="2000" height="1000"/>'
/**
 * Written just as the browser writes it back, so that the same string can serve as input and as
 * expected result.
 */
const smile = '<img class="emoji-item" src="data:," alt="[smile]">'
/**
 * The markup replaces nothing and ends in a `<br>` for some functions only: `insertImageW` and
 * `insertEmoji` leave the caret on the same line. The quotes, "<" and "&" in the first description
 * must stay within the attribute.
 */
const insertions: [Call, markup: string][] = [
  [
    ['insertImage', 'a.png', 'A "big" <b> & more'],
    '<img src="a.png" alt="A &quot;big&quot; &lt;b&gt; &amp; more"><br>',
  ],
  [['insertImageW', 'a.png', 'A', 60], '<img src="a.png" alt="A" width="60">'],
  [['insertImageWH', 'a.png', 'A', 60, 40], '<img src="a.png" alt="A" width="60" height="40"><br>'],
  [['insertVideo', 'v.mp4?a=1&b=2', 'A'], video],
  [['insertVideoW', 'v.mp4?a=1&b=2', 60], video],
  [['insertEmoji', smile], smile],
]

test('each insertion is made at the caret, and can be undone and redone', async ({ host }) => {
  for (const [call, markup] of insertions) {
    await test.step(call[0], async () => {
      await host.call('setContent', '')
      await host.type('Hello')
      // Puts the caret between "Hell" and "o", so that an insertion at the end of the text would
      // fail the test.
      await host.page.keyboard.press('ArrowLeft')
      await host.reports()

      await host.call(...call)
      expect(await host.content()).toBe(`Hell${markup}o`)
      await host.call('undo')
      expect(await host.content()).toBe('Hello')
      await host.call('redo')
      expect(await host.content()).toBe(`Hell${markup}o`)
      // Covers the insertion, the undo and the redo together: none of them changes the formats at
      // the caret.
      expect(await host.reports()).toEqual([])
    })
  }
})

test('inserts an emoji unchanged at the end of a heading', async ({ host }) => {
  await host.load('<h2>Hello|</h2>')
  await host.call('insertEmoji', smile)
  expect(await host.content()).toBe(`<h2>Hello${smile}</h2>`)
})

// Nothing here focuses the editor or sets a caret. The picture must then go after the last block,
// not into it.
test('inserts a picture at the end if the user has not tapped into the text yet', async ({ host }) => {
  await host.call('setContent', '<p>Hello</p>')
  await host.call('insertImageW', 'a.png', 'A', 60)
  expect(await host.content()).toBe('<p>Hello</p><img src="a.png" alt="A" width="60">')
})

test('combines calls in quick succession into one report, 50 ms after the last', async ({ host }) => {
  await host.type('Hello')
  await host.reports()
  // Runs entirely within the page, because the round trips of `host.call` would blur the times.
  const wait = await host.page.evaluate(async () => {
    const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
    window.RE.setBold()
    // Shorter than the 50 ms delay, so the first report is still pending when the second call
    // comes. If that call didn't restart the delay, the report would arrive about 20 ms after it,
    // and the check for 50 would fail.
    await pause(30)
    window.RE.setItalic()
    const last = performance.now()
    while (window.reports.length === 0) await pause(1)
    return performance.now() - last
  })
  expect(wait).toBeGreaterThanOrEqual(50)
  expect(await host.reports()).toEqual(['bold,italic,justifyLeft'])
})

// Without a caret in the text, the state is empty. "Nothing sent yet" must therefore differ from
// "an empty state was sent", or the host would never get a first report.
test('sends the first report even if it is empty, but no unchanged state', async ({ host }) => {
  await host.call('enabledEditingItems')
  expect(await host.reports()).toEqual([''])
  await host.call('enabledEditingItems')
  expect(await host.reports()).toEqual([])
})

test('reports the state when the caret moves', async ({ host }) => {
  await host.load('<p>one|</p><ul><li><b>two</b></li></ul>')
  expect(await host.reports()).toEqual(['justifyLeft,p'])
  // The first press takes the caret to the start of the list item, the second one past the "t".
  // Only one report may come of the two.
  await host.page.keyboard.press('ArrowRight')
  await host.page.keyboard.press('ArrowRight')
  expect(await host.reports()).toEqual(['bold,unorderedList,justifyLeft'])
})

/**
 * "|" marks the caret before the call and "^" the place where the next letter lands. Only the
 * caret's own paragraph becomes a heading.
 */
const headings: [start: string, level: number, result: string][] = [
  // A heading loses its formats and pictures. Text that looks like markup stays text.
  [
    '<p>o|ne <b>two</b> <span style="color:red">&lt;i&gt; &amp;amp;</span></p>',
    2,
    '<h2>o^ne two &lt;i&gt; &amp;amp;</h2>',
  ],
  [`<p>${smile}<b>one</b> two|</p>`, 1, '<h1>one two^</h1>'],
  ['<p>first</p><p>o|ne <b>two</b></p>', 3, '<p>first</p><h3>o^ne two</h3>'],
  // The heading keeps its formats if the caret is inside one of them, and not directly in the heading.
  ['<p>one <b>t|wo</b></p>', 2, '<h2>one <b>t^wo</b></h2>'],
  ['<h2>o|ne</h2>', 0, '<p>o^ne</p>'],
]

test('a heading loses its formats and keeps the caret in place', async ({ host }) => {
  for (const [start, level, result] of headings) {
    await test.step(`${level}: ${start}`, async () => {
      await host.load(start)
      await host.reports()
      await host.call('setHeading', level)
      // The name of the block comes last in a report: level 2 must end in ",h2" and level 0 in
      // ",p". What precedes it varies, since larger headings count as bold, for instance.
      expect(await host.reports()).toEqual([expect.stringMatching(level ? `,h${level}$` : ',p$')])
      // Typed only after the reports have been read, so that it can't add to them.
      await host.type('^')
      expect(await host.content()).toBe(result)
    })
  }
})

test('undoing a heading restores its formats', async ({ host }) => {
  await host.load('<p>o|ne <b>two</b></p>')
  await host.call('setHeading', 2)
  await host.reports()
  // Such a heading takes two steps in the history. The first undo brings back the bold "two"
  // inside the heading, and the second turns the heading back into a paragraph. Redo needs two
  // calls for the same reason.
  await host.call('undo')
  await host.call('undo')
  expect(await host.content()).toBe('<p>one <b>two</b></p>')
  await host.call('redo')
  await host.call('redo')
  expect(await host.content()).toBe('<h2>one two</h2>')
})

test('keeps the caret in place when a line becomes a list', async ({ host }) => {
  for (const written of ['Milk', smile]) {
    // The caret must be right both straight after the command and after its undo and redo, where
    // the browser's history restores the document.
    for (const steps of [[], ['undo', 'redo']] as const) {
      await host.load(`${written}|`)
      await host.call('setBullets')
      for (const step of steps) await host.call(step)
      await host.type(', eggs')
      expect(await host.content()).toBe(`<ul><li>${written}, eggs</li></ul>`)
    }
  }
})

/**
 * The columns: a document, a key that the user presses first, the text with which the keyboard ends the word "be", and the
 * document after "undo" and "Z".
 */
const undoneWords: [start: string, key: string, end: string, result: string][] = [
  ['<p>|alpha</p>', 'Home', 'be', '<p>Zalpha</p>'],
  ['<p>one |alpha</p>', 'Enter', 'be ', '<p>one Zalpha</p>'],
  // The keyboard is still composing the word.
  ['<p>|alpha</p>', 'Home', '', '<p>Zalpha</p>'],
  ['<p>one&nbsp;|</p>', 'End', '', '<p>one Z</p>'],
]

test('typing on after undoing a word from a phone’s keyboard keeps the text around it', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  for (const [start, key, end, result] of undoneWords) {
    await test.step(`${start} ${key} ${end}`, async () => {
      await host.load(start)
      await host.page.locator('#editor').focus()
      // In the case with Enter, the key splits the paragraph. The single undo below takes back the
      // split along with the word, and so "Z" lands in one joined paragraph.
      await host.page.keyboard.press(key)
      await compose('b')
      await compose('be')
      // An empty `end` leaves the composition open, so the undo comes in the middle of it.
      if (end) await commit(end)
      await host.call('undo')
      // Comparing the document right after the undo wouldn't show a wrong selection. If some of
      // "alpha" were still selected, "Z" would replace it.
      await host.type('Z')
      expect(await host.content()).toBe(result)
    })
  }
})

test('undo selects again what the user had selected, even a word from the phone’s keyboard', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  await host.load('<p>|alpha</p>')
  await compose('be')
  await commit('be')
  // Selects "be" letter by letter and deletes it. The undo must bring back the selection along
  // with the word.
  for (const key of ['Shift+ArrowLeft', 'Shift+ArrowLeft', 'Backspace']) await host.page.keyboard.press(key)
  await host.call('undo')
  expect(await host.page.evaluate(() => String(getSelection()))).toBe('be')
  await host.call('undo')
  await host.type('Z')
  expect(await host.content()).toBe('<p>Zalpha</p>')
})

test('undo puts the caret back into its line, even if the text was the same without that line', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  await host.load('<p>one</p><p>|two</p>')
  await host.page.locator('#editor').focus()
  // Joins the two paragraphs into "onetwo". The text up to the caret is "one" both before and
  // after this, so an editor that looked only at the text could restore the caret at the end of
  // the first line instead of the start of the second.
  await host.page.keyboard.press('Backspace')
  await compose('b')
  await compose('be')
  await commit('be')
  await host.call('undo')
  await host.call('undo')
  await host.type('^')
  expect(await host.content()).toBe('<p>one</p><p>^two</p>')
})

test('keeps the caret in a new line after undo and redo', async ({ host }) => {
  await host.load('<p>one|</p>')
  // The new line is empty, so the text before the caret is the same in both lines. Only the
  // position in the document tells them apart.
  await host.page.keyboard.press('Enter')
  await host.call('undo')
  await host.call('redo')
  await host.type('^')
  expect(await host.content()).toBe('<p>one</p><p>^</p>')
})

/**
 * In the first case, the bullet joins the numbered list before it, and the caret has to go along.
 * In the fourth, the heading loses both emoji and ends up empty, but the caret must still be in it
 * and not in the next paragraph.
 */
const caretCases: [start: string, call: Call, result: string][] = [
  // The caret is in a line without text.
  ['<ol><li>one</li></ol><ul><li>|<br></li></ul>', ['setNumbers'], '<ol><li>one</li><li>^</li></ol>'],
  [`<p>${smile}|</p><p>one</p>`, ['setJustifyRight'], `<p style="text-align: right;">${smile}^</p><p>one</p>`],
  [`<p>one</p><p>${smile}|two</p>`, ['setHeading', 2], '<p>one</p><h2>^two</h2>'],
  [`<p>${smile}${smile}|</p><p>one</p>`, ['setHeading', 2], '<div><h2>^</h2></div><p>one</p>'],
  // The markup has line feeds between the blocks.
  [
    '<ul><li>one</li></ul>\n<p>two|</p>\n<p>three</p>',
    ['setBullets'],
    '<ul><li>one</li><li>two^</li></ul>\n\n<p>three</p>',
  ],
  ['<p>one</p>\n|two', ['setJustifyRight'], '<p>one</p><div style="text-align: right;">^two</div>'],
  // The caret is after a picture.
  [
    '<ul><li>one<img src="data:,">|<br></li><li>two</li></ul>',
    ['setNumbers'],
    '<ol><li>one<img src="data:,">^</li></ol><ul><li>two</li></ul>',
  ],
]

test('keeps the caret in its line after a command', async ({ host }) => {
  for (const [start, call, result] of caretCases) {
    await test.step(`${start} ${call.join()}`, async () => {
      await host.load(start)
      await host.call(...call)
      // Used only to wait here: the caret is to be checked after the editor's postponed work as
      // well.
      await host.reports()
      await host.type('^')
      expect(await host.content()).toBe(result)
    })
  }
})

test('colours the saved selection once, then the current one', async ({ host }) => {
  await host.load('<p>one| two</p>')
  await host.page.keyboard.press('Control+Shift+ArrowLeft')
  await host.call('saveSelection')
  // From here on, only the selection saved before can tell the editor that "one" is meant.
  await host.page.evaluate(() => getSelection()?.removeAllRanges())
  await host.call('setTextColor', 'red')
  const red = '<span style="color: red;">one</span>'
  expect(await host.content()).toBe(`<p>${red} two</p>`)

  // Selects "two". If the saved selection were used a second time, "one" would turn blue instead.
  await host.page.keyboard.press('End')
  await host.page.keyboard.press('Control+Shift+ArrowLeft')
  await host.call('setTextColor', 'blue')
  expect(await host.content()).toBe(`<p>${red} <span style="color: blue;">two</span></p>`)
})

test('loading a document clears the undo history', async ({ host }) => {
  await host.type('old')
  await host.call('undo')
  await host.type('text')
  await host.call('setContent', '<p>new</p>')
  // Each direction is tried twice, so that more than one leftover step would show as well.
  for (const step of ['undo', 'undo', 'redo', 'redo'] as const) await host.call(step)
  expect(await host.content()).toBe('<p>new</p>')
})

test('typing, commands and reports still work after loading documents', async ({ host }) => {
  await host.type('first')
  // Loading a document must replace what is in this element, but keep the element's own style. The
  // last line of the test checks that.
  await host.page.evaluate(() => (document.getElementById('editor')!.style.fontSize = '20px'))
  for (const name of ['second', 'third']) {
    await host.call('setContent', `<p>${name}</p>`)
    await host.reports()
    // The user can type without tapping first, since the focus has stayed in the document.
    await host.page.keyboard.type('a ')
    // The typed "a " stands before the loaded name, so this selects just the name.
    await host.page.keyboard.press('Shift+End')
    await host.call('setBold')
    expect(await host.reports()).toEqual(['bold,justifyLeft,p'])
    expect(await host.content()).toBe(`<p>a <b>${name}</b></p>`)
  }
  await expect(host.page.locator('#editor')).toHaveCSS('font-size', '20px')
})

test('runs no script in a loaded document, and keeps everything that the editor itself writes', async ({ host }) => {
  await host.load('<p>o|ne</p>')
  await host.call('setHeading', 2)
  await host.call('setTextColor', 'red')
  await host.call('insertVideo', 'a.mp4?b=1&c=2')
  // The description contains words that look like script or markup. It is plain text in an
  // attribute and must come through unchanged.
  await host.call('insertImageWH', 'a.png', '"on" javascript: <b>', 60, 40)
  await host.call('insertEmoji', smile)
  const written = await host.content()
  // `parent` reaches the same list from the page, where it is the window itself, and from a frame
  // inside it. A script that runs in either place leaves "run" there.
  const run = "parent.reports.push('run')"
  // Covers different ways for markup to start a script: event attributes, script elements, frames,
  // forms and SVG. Browsers ignore the leading space and the line feed in " java\nscript:", so
  // that it still is a script address. The ordinary link must survive.
  await host.call(
    'setContent',
    `${written}<img src="x:" onerror="${run}"><svg onload="${run}"><script>${run}</script></svg><script>${run}</script>` +
      `<iframe srcdoc="<script>${run}</script>"></iframe><iframe src=" java\nscript:${run}"></iframe>` +
      `<details open ontoggle="${run}"></details><a href="https://example.com/">link</a>` +
      `<form action="javascript:${run}"><button formaction="javascript:${run}">go</button></form>` +
      `<svg><a><set attributeName="href" to="javascript:${run}"></set></a></svg>` +
      '<meta http-equiv="refresh" content="0;url=about:blank"><base href="https://example.com/">',
  )
  // Errors of pictures and the loading of frames come later than the call, so a check right away
  // could miss a script.
  await host.page.waitForTimeout(100)
  expect(await host.reports()).not.toContain('run')
  expect(await host.content()).toBe(
    `${written}<img src="x:"><svg><script>${run}</script></svg><script>${run}</script>` +
      '<iframe></iframe><iframe></iframe><details open=""></details><a href="https://example.com/">link</a>' +
      '<form><button>go</button></form><svg><a><set attributeName="href"></set></a></svg>',
  )
})

test('a report doesn’t interrupt a composition', async ({ host }) => {
  const { page } = host
  await host.type('a')
  await host.call('setBold')
  await host.reports()
  await page.evaluate(() => {
    // Goes into the same list as the reports, so that the checks below show whether the
    // composition ended before or after a report.
    document.addEventListener('compositionend', () => window.reports.push('compositionend'))
  })
  const { compose, commit } = await host.keyboard()

  await compose('n')
  await compose('ni')
  await page.evaluate(() => {
    // Makes the editor forget what it sent last. The state hasn't changed, so without this no
    // report would be sent during the composition, and the test would prove nothing.
    window.RE._lastStateSent = undefined
    window.RE.enabledEditingItems()
  })
  // No "compositionend" is in the list: the composition has outlived the navigation that carries
  // the report.
  expect(await host.reports()).toEqual(['bold,justifyLeft'])
  await compose('nihao')
  await commit('你好')
  expect(await host.reports()).toEqual(['compositionend'])
  expect(await host.content()).toBe('a<b>你好</b>')
})

const centre: Call = ['setJustifyCenter']
const bullets: Call = ['setBullets']
const heading: Call = ['setHeading', 2]

/**
 * The columns: the word being composed, the host's calls meanwhile, the texts that the keyboard sends next, and the
 * resulting document. The last of the texts ends the composition.
 */
const compositions: [composed: string, calls: Call[], then: string[], result: string][] = [
  ['Milk', [bullets], ['Milk, '], '<ul><li>one Milk, ^</li></ul>'],
  ['Milk', [['setNumbers'], centre], ['Milks', 'Milks '], '<ol><li style="text-align: center;">one Milks ^</li></ol>'],
  ['Milk', [heading], ['Mil', 'Mild '], '<h2>one Mild ^</h2>'],
  ['Milk', [['setBlockquote']], ['Milk '], '<blockquote>one Milk ^</blockquote>'],
  ['Milk', [['setIndent'], ['setOutdent']], ['Milk '], 'one Milk ^'],
  ['Milk', [bullets, ['undo']], ['Milk '], 'one Milk ^'],
  ['Milk', [['setBold']], ['Milks', 'Milks'], 'one Milk<b>s^</b>'],
  // The keyboard corrects the word.
  ['hte', [centre], ['the '], '<div style="text-align: center;">one the ^</div>'],
  // Chinese keyboards first compose the sounds, and then send the characters.
  ['nihao', [heading], ['你好'], '<h2>one 你好^</h2>'],
  ['ㄋㄧ', [bullets], ['你', '你ㄏㄠ', '你好'], '<ul><li>one 你好^</li></ul>'],
  // Some keyboards notice the command and start a new word.
  ['Milk', [bullets], ['s', 'sh', 'shake'], '<ul><li>one Milkshake^</li></ul>'],
  ['Milk', [bullets], ['M', 'Mi', 'Mi'], '<ul><li>one MilkMi^</li></ul>'],
  ['Milk', [bullets], ['🥛'], '<ul><li>one Milk🥛^</li></ul>'],
]

test('a word being composed appears only once after a command', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  // The editor has to tell whether the keyboard goes on with the word or starts a new one. After
  // "Milk", the text "Milk, " must replace it, or the line would read "MilkMilk, ". "shake",
  // however, must be added to give "Milkshake". Similarly, "Mil" continues the word with one
  // letter deleted, while "M" begins another.
  for (const [composed, calls, then, result] of compositions) {
    await test.step(`${composed}, ${calls.join()}, ${then.join()}`, async () => {
      await host.call('setContent', '')
      await host.type('one ')
      await compose(composed)
      for (const call of calls) await host.call(...call)
      for (const text of then.slice(0, -1)) await compose(text)
      await commit(then[then.length - 1])
      await host.type('^')
      // The browser may write a space at the end of a line as `&nbsp;`. That difference doesn't
      // matter here.
      expect((await host.content()).replace(/&nbsp;/g, ' ')).toBe(result)
    })
  }
})

test('the first word below a picture appears only once after a command', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  // Only the calls of the table are used. Its markup is for a line of text, not for one below a
  // picture.
  for (const [call] of lineFormats) {
    await test.step(call.join(' '), async () => {
      await host.call('setContent', '')
      await host.page.locator('#editor').focus()
      // Ends in a `<br>`, so the caret is then in an empty line below the picture.
      await host.call('insertImage', 'data:,', '')
      await host.call(...call)
      for (const text of ['t', 'tw', 'twelve']) await compose(text)
      await commit('twelve')
      // Removes all tags but the picture's, since each command makes a different block. For
      // example, `<h2>twelve</h2>` becomes "twelve". What counts is that the word comes once,
      // after the picture.
      const lines = (await host.content()).replace(/<(?!img)[^>]*>/g, '')
      expect(lines).toBe('<img src="data:," alt="">twelve')
    })
  }
})

test('text typed below a picture stays above the next line', async ({ host }) => {
  await host.type('one')
  await host.page.keyboard.press('Enter')
  await host.type('two')
  await host.page.keyboard.press('ArrowUp')
  await host.call('insertImageW', square, '', 60)
  // The width is 0 until the picture has loaded, so this waits until its size is known to the
  // layout.
  await host.page.waitForFunction(() => document.images[0].naturalWidth)
  await host.call('setBlockquote')
  await host.type('^')
  expect((await host.content()).replace(/<img[^>]*>/, '[picture]')).toBe(
    'one<blockquote>[picture]^</blockquote><div>two</div>',
  )
})

/**
 * The columns: a document, the word composed in it, the host's call, the texts that the keyboard sends next, and the
 * document after the user has pressed Enter and typed "^".
 */
const neighbours: [start: string, composed: string, call: Call, then: string[], result: string][] = [
  [
    '<p>1:|</p><p>Call Mum</p>',
    'Milk',
    bullets,
    ['Milk'],
    '<div><ul><li>1:Milk</li><li>^</li></ul></div><p>Call Mum</p>',
  ],
  // The text after the caret starts with the same letters as the word.
  ['<p>|milkshake</p><p>mi</p>', 'milk', heading, ['milks '], '<h2>milks </h2><h2>^milkshake</h2><p>mi</p>'],
  [
    '<p>|nana</p><p>ba</p>',
    'bana',
    ['setBlockquote'],
    ['banan', 'bana'],
    '<blockquote>bana</blockquote><blockquote>^nana</blockquote><p>ba</p>',
  ],
  ['<p>a</p><p><br></p><p>|am</p>', 'I', heading, ['I'], '<p>a</p><p><br></p><h2>I</h2><h2>^am</h2>'],
]

test('replacing the composed word after a command doesn’t change the text around it', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  // The word stands next to similar text. "bana" before "nana" reads "bananana", in which "banan"
  // could be found as well. Replacing "bana" with "banan" and then with "bana" again must leave
  // "nana" whole.
  for (const [start, composed, call, then, result] of neighbours) {
    await test.step(`${start} ${composed}, ${call.join()}, ${then.join()}`, async () => {
      await host.load(start)
      await host.page.locator('#editor').focus()
      await compose(composed)
      await host.call(...call)
      for (const text of then.slice(0, -1)) await compose(text)
      await commit(then[then.length - 1])
      // Splits the block at the caret. The text after the caret moves to the new line, so a caret
      // in the wrong place shows in the result.
      await host.page.keyboard.press('Enter')
      await host.type('^')
      expect((await host.content()).replace(/&nbsp;/g, ' ')).toBe(result)
    })
  }
})

test('a command during a composition affects neither caret nor reports nor undo', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  await host.type('one ')
  // Puts the caret in the middle of the word, after "Mi". The "s" that follows belongs there, not
  // at the end.
  await compose('Milk', 2)
  await host.reports()
  await host.call('setBullets')
  expect(await host.reports()).toEqual(['unorderedList,justifyLeft'])
  await compose('Mislk', 3)
  await commit('Mislk')
  // Moving and replacing the word after the command must not reach the host as a change of state.
  expect(await host.reports()).toEqual([])
  expect(await host.content()).toBe('<ul><li>one Mislk</li></ul>')
  // Two undos lead back to the line as it was when the command came, with "Milk" rather than
  // "Mislk", and with the word still there.
  await host.call('undo')
  await host.call('undo')
  expect(await host.content()).toBe('one Milk')
})

const undo: Call = ['undo']
const redo: Call = ['redo']

/**
 * The columns: a document, the host's calls and the keys that the user presses, and the document after the user has typed
 * "^".
 */
const replaced: [start: string, steps: (Call | string)[], result: string][] = [
  ['<p>o|ne <b>two</b></p>', [heading, undo], '<h2>o^ne <b>two</b></h2>'],
  ['<p>o|ne <b>two</b></p>', [heading, undo, redo], '<h2>o^ne two</h2>'],
  ['<p>o|ne <b>two</b></p>', [heading, undo, undo, redo, redo, 'Control+z'], '<h2>o^ne <b>two</b></h2>'],
  [`<p>${smile}|</p>`, [heading, undo], `<div><h2>${smile}^</h2></div>`],
  // The heading contains a picture.
  ['<h2>one|two</h2>', [['insertImageW', 'data:,', '', 60], heading], '<h2>one two^</h2>'],
  // Text that the user has selected stays selected.
  ['<p>o|ne <b>two</b></p>', ['Control+Shift+ArrowRight', heading, undo], '<h2>o^ <b>two</b></h2>'],
  ['<p>o|ne <b>two</b></p>', [heading, 'Control+a', ['setItalic'], undo], '<h2>^</h2>'],
]

test('the next letter replaces only what the user has selected', async ({ host }) => {
  for (const [start, steps, result] of replaced) {
    await test.step(`${start} ${steps.join()}`, async () => {
      await host.load(start)
      await host.page.locator('#editor').focus()
      // A string is a key to press, and a tuple is a call of the editor.
      for (const step of steps) await (typeof step === 'string' ? host.page.keyboard.press(step) : host.call(...step))
      // Replaces whatever is selected. After a heading and its undo, "o|ne" must become "o^ne"; if
      // the undo left the restored text selected, it would vanish. If the user had selected "ne"
      // before, it must be replaced, giving "o^".
      await host.type('^')
      expect(await host.content()).toBe(result)
    })
  }

  const { compose, commit } = await host.keyboard()
  await host.call('setContent', '')
  await host.type('one ')
  await compose('Milk')
  await host.call('setBullets')
  await commit('Milk ')
  // Takes back only the space that came with the last text. The caret must then follow "Milk",
  // with the word neither selected nor doubled.
  await host.call('undo')
  await host.type('^')
  expect(await host.content()).toBe('<ul><li>one Milk^</li></ul>')
})

test('a word that the keyboard composes again appears only once after a command', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  await host.load('<p>one two|</p>')
  await host.call('setHeading', 2)
  // The keyboard takes up "two", which is already in the document, and sends it again with more
  // letters. The result must not be "twotwofold".
  await compose('twof')
  await commit('twofold')
  expect(await host.content()).toBe('<h2>one twofold</h2>')

  await host.load('<p>to|</p>')
  await host.call('setHeading', 2)
  // The opposite case: an ordinary key press, not a composition. Although "to" also starts with
  // "t", the letter is added and replaces nothing.
  await host.type('t')
  expect(await host.content()).toBe('<h2>tot</h2>')
})

test('a word stays unchanged after the user has tapped elsewhere', async ({ host }) => {
  const { compose, commit } = await host.keyboard()
  await host.load('<p>1:|</p><p>Milk</p>')
  await host.page.locator('#editor').focus()
  await compose('Milk')
  await host.call('setBullets')
  // Hits the second paragraph, as the composed word is in the first block. The keyboard's next
  // text belongs here, and the same word beside it must not be mistaken for the one composed
  // before.
  await host.page.getByText('Milk').last().click()
  await host.page.keyboard.press('End')
  await commit('bread')
  expect(await host.content()).toContain('<p>Milkbread</p>')
})

test('keeps pasted text when the keyboard then adds the same text', async ({ host }) => {
  const { commit } = await host.keyboard()
  await host.type('Milk')
  // Cuts the whole text and pastes it again. The pasted "Milk" is not a word in progress, so the
  // same text from the keyboard must be added to it.
  for (const key of ['a', 'x', 'v']) await host.page.keyboard.press(`Control+${key}`)
  await commit('Milk')
  expect(await host.content()).toBe('MilkMilk')
})

/**
 * Each row has a document and then the calls in order. The alignment is set before, between or
 * after changes of the block's kind, because each change could lose it.
 */
const alignedBlocks: [start: string, ...calls: Call[]][] = [
  ['one|', centre, bullets],
  ['<p>one|</p>', centre, bullets],
  ['<p>one|</p>', centre, ['setNumbers'], ['setIndent']],
  ['<p>one|</p>', centre, bullets, ['setBlockquote']],
  ['<p>one|</p>', centre, heading, ['setHeading', 0]],
  ['<p>one|</p>', centre, heading, bullets, ['setHeading', 3]],
  ['<p>one|</p>', bullets, centre, ['setHeading', 0]],
  ['<p>one|</p>', centre, ['setBlockquote'], ['setIndent']],
  ['<ul><li>one|</li></ul>', ['setHeading', 0], centre],
]

test('a centred line stays centred when its markup is loaded again', async ({ host }) => {
  const alignment = () =>
    host.page.evaluate(() => {
      const texts = document.createTreeWalker(document.getElementById('editor')!, NodeFilter.SHOW_TEXT)
      // The computed style counts an alignment inherited from any block around the text, so it
      // doesn't matter which element carries it.
      return getComputedStyle(texts.nextNode()!.parentElement!).textAlign
    })
  for (const [start, ...calls] of alignedBlocks) {
    await test.step(`${start} ${calls.join()}`, async () => {
      await host.load(start)
      for (const call of calls) await host.call(...call)
      expect(await alignment()).toBe('center')
      // Loads the editor's own markup. An alignment that depended on anything not written there
      // would be lost now.
      await host.call('setContent', await host.content())
      expect(await alignment()).toBe('center')
    })
  }
})

test('puts spaces between several lines that become one heading', async ({ host }) => {
  await host.load('<p>one|</p><p>two</p>')
  await host.page.keyboard.press('Control+a')
  // Without the space, the end of one paragraph and the start of the next would run together as
  // "onetwo".
  await host.call('setHeading', 2)
  await host.reports()
  expect(await host.content()).toBe('<h2>one two</h2>')
})

test('fits wide pictures to the screen, and shows emoji in the line of text', async ({ host }) => {
  await host.type('a')
  // The address needs single quotes, because it contains double ones.
  await host.call('insertEmoji', `<img class="emoji-item" src='${square}'>`)
  await host.call('insertImage', square, '')
  const emoji = await host.page.locator('.emoji-item').boundingBox()
  expect(emoji).toMatchObject({ width: 18, height: 18 })
  // An emoji on a line of its own would start at the left edge. Being further right shows that it
  // follows the "a".
  expect(emoji!.x).toBeGreaterThan(16)
  const picture = await host.page.locator('img').last().boundingBox()
  // The picture is 2000 by 1000 pixels, so shrinking it must keep the width at twice the height.
  expect(picture!.width).toBe(2 * picture!.height)
  expect(picture!.x + picture!.width).toBeLessThan(host.page.viewportSize()!.width)
})
