/*
 * Runs the HTML cleaner in a real browser page on rich text that mixes wanted formatting with
 * scripts and event handlers.
 */
import { expect, test } from '@playwright/test'

const RICH_TEXT = `<p style="color: red"><b>Hi</b> [Smile] <a href="https://yaro.example">link</a>
  <a href="javascript:alert(1)">bad</a><img src="https://yaro.example/a.png" onerror="alert(1)"><script>alert(1)</script>
  <video controls="controls" autoplay></video><dialog open id="host" role="tab" data-repeat>text</dialog>`

test('rich text keeps formatting, links, pictures and emoji, and loses whatever could run', async ({ page }) => {
  // Requests for the sample picture get an empty answer, so the test needs no network.
  await page.route('https://yaro.example/**', (route) => route.fulfill({ body: '' }))
  await page.goto('/Tillbox/index.html')
  // This function runs inside the page and can't see the test's variables, so the text is passed
  // in.
  const html = await page.evaluate(async (text) => {
    const address = '/Tillbox/shell/emoji/formatHtmlContent.ts'
    const { cleanHtml } = (await import(address)) as { cleanHtml: (html: string) => string }
    return cleanHtml(text)
  }, RICH_TEXT)
  expect(html).toContain('<b>Hi</b>')
  expect(html).toContain('<a href="https://yaro.example">link</a>')
  expect(html).toContain('src="https://yaro.example/a.png"')
  expect(html).toContain('/Tillbox/emoji/Smile.png')
  // Autoplay is gone, and the dialog's tag is dropped while its text stays.
  expect(html).toContain('<video controls="controls"></video></p>text')
  expect(html).not.toMatch(/javascript:|onerror|<script/)
})
