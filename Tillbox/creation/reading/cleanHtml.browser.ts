/*
 * Runs `cleanHtml` inside a real page, because it needs the browser's HTML parser and
 * `document.baseURI`. The helper `clean` opens the app, imports the module there and returns one
 * result per input, in the same order. The tests compare those strings with expected markup,
 * addresses and text counts.
 */
import { expect, test, type Page } from '@playwright/test'

async function clean(page: Page, markup: string[]) {
  // Requests to the sample host get an empty answer, so the samples need no network.
  await page.route('https://yaro.example/**', (route) => route.fulfill({ body: '' }))
  await page.goto('/Tillbox/index.html')
  return page.evaluate(async (texts) => {
    // The callback runs in the page and sees no variables of this file. With the path in a
    // variable, TypeScript doesn't try to resolve the import.
    const address = '/Tillbox/creation/reading/cleanHtml.ts'
    const { cleanHtml } = (await import(address)) as { cleanHtml: (html: string) => string }
    return texts.map(cleanHtml)
  }, markup)
}

const RICH_TEXT = `<p style="color: red"><b>Hi</b> [Smile] <a href="https://yaro.example">link</a>
  <a href="javascript:alert(1)">bad</a><img src="https://yaro.example/a.png" onerror="alert(1)"><script>alert(1)</script>
  <video controls="controls" autoplay></video><dialog open id="host" role="tab" data-repeat>text</dialog>`

test('keeps formatting, links, pictures and emoji, and removes everything that could run code', async ({ page }) => {
  const [html] = await clean(page, [RICH_TEXT])
  expect(html).toContain('<b>Hi</b>')
  expect(html).toContain('<a href="https://yaro.example/">link</a>')
  expect(html).toContain('src="https://yaro.example/a.png"')
  expect(html).toContain('/Tillbox/emoji/Smile.png')
  // The parser ends the open paragraph at `<dialog>`, hence the `</p>`. The dialog tag is dropped,
  // but its text stays.
  expect(html).toContain('<video controls="controls"></video></p>text')
  expect(html).not.toMatch(/javascript:|onerror|<script/)
})

test('completes links like the browser, and keeps only those to the web', async ({ page, baseURL }) => {
  // The keys are raw attribute markup: the parser decodes `&#10;` and `&colon;` before the address
  // is checked.
  const addresses = {
    '//yaro.example/a': 'http://yaro.example/a',
    '/a?b=1': `${baseURL}/a?b=1`,
    'a.html': `${baseURL}/Tillbox/a.html`,
    ' JavaScript:alert(1)': undefined,
    'java&#10;script&colon;alert(1)': undefined,
    'data:text/html,a': undefined,
    'yaro://pay': undefined,
    'https://[': undefined,
    '#top': undefined,
    '': undefined,
  }
  const links = await clean(
    page,
    Object.keys(addresses).map((address) => `<a href="${address}">a</a>`),
  )
  expect(links).toEqual(
    Object.values(addresses).map((address) => (address ? `<a href="${address}">a</a>` : '<a>a</a>')),
  )
})

test('handles thousands of nested tags in time, without losing text', async ({ page }) => {
  // Browsers repeat at most three identical formatting elements, so each tag gets a different
  // class.
  const bolds = Array.from({ length: 500 }, (_, index) => `<b class="${index}">`).join('')
  // In the third pile, removing `<i>` without a replacement would join "<" and "b>" into a new
  // tag.
  const piles = [`<p>${bolds}${'<p>x'.repeat(9000)}`, '<object>x'.repeat(9000), '<div><<i>b>x'.repeat(9000)]
  const start = Date.now()
  const texts = (await clean(page, piles)).map((html) => html.replace(/<[^>]*>/g, '').replace(/[^x]/g, '').length)
  expect(texts).toEqual([9000, 9000, 9000])
  expect(Date.now() - start).toBeLessThan(20_000)
})
