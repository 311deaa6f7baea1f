/*
 * Drives the creation pages and the article page as a user would, and checks both what they show
 * and what they send. A test first sets the host's answers or replaces server responses, then
 * opens a page, since later changes would miss what the page asks for while loading. It acts
 * through accessible names and finally reads the requests and host calls that the phone has
 * recorded. These records grow during a test, so an expectation on them covers the earlier steps
 * too.
 */
import { after, expect, never, soon, test, user, type Phone } from '#tests/phone'

/**
 * A string has to match the whole name, so "Envelope" doesn't find "Gift envelope". Playwright
 * ignores `exact` for a regular expression, which may match a part.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Compares the end of the full URL, so a request with a query string would not be found.
 */
const bodiesOf = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())
const payloadsOf = (phone: Phone, name: string) =>
  phone.calls.filter(({ handler }) => handler === name).map(({ payload }) => payload)
/**
 * Answers every request to this path with the same result. Code 0 marks success, so the page sees
 * a normal answer even if the fields in it are null.
 */
const answerWith = ({ page }: Phone, path: string, result: unknown) =>
  page.route(`**/api${path}`, (route) => route.fulfill({ json: { code: 0, result } }))

test.describe('exchange', () => {
  const envelopesOf = async (phone: Phone) => Number((await phone.askServer('/user/git/envelope/info')).result.balance)

  // The name of the last button contains the quote, so the click waits until the quote for 40 has
  // arrived. Every test in this group therefore starts with USDT chosen and a quote loaded.
  test.beforeEach(async ({ phone }) => {
    phone.answers.verify = true
    await phone.open('Tillbox', '/creationCenter/exchange')
    await phone.page.getByRole('textbox').fill('40')
    await button(phone, /USDT 3\.9 Fee 2\.5%/).click()
  })

  test('a double tap makes one exchange, which is paid into the wallet, and the result opens its order', async ({
    phone,
  }) => {
    const before = await envelopesOf(phone)
    await button(phone, 'Exchange').dblclick()
    await button(phone, 'View Order').click()
    await expect(phone.page.getByText('40 pcs')).toBeVisible()
    // The list must have exactly one body: a second one would mean that the second tap was sent
    // too.
    expect(bodiesOf(phone, '/envelope/exchange')).toEqual([{ quantity: '40', coinType: 2 }])
    expect(await envelopesOf(phone)).toBeCloseTo(before - 40)
    const bills = await phone.askServer('/user/wallet/bill/page', { pageNum: 1, pageSize: 20 })
    expect(bills.result.list).toContainEqual(expect.objectContaining({ amount: '3.9', operateType: 1 }))
  })

  test('when USDT is no longer offered, the user has to choose another coin before anything is sent', async ({
    phone,
  }) => {
    // Changes the offer on the server only. The open page still shows USDT until it loads its
    // terms again.
    await phone.askServer('/__phone/operator', 'Gift envelopes for USDT: on or off')
    await button(phone, 'Exchange').click()
    // The chosen coin stays USDT although its offer is gone, so `chosen` is undefined and the
    // button is disabled. The form doesn't switch to Brix by itself.
    await expect(button(phone, /USDT/)).toHaveCount(0)
    await expect(button(phone, 'Exchange')).toBeDisabled()
    await button(phone, /BRIX 320/).click()
    await button(phone, 'Exchange').click()
    await expect(phone.page.getByText('Exchange successful')).toBeVisible()
    // Index 1 is the second request. The first tap, made while USDT was still shown, accounts for
    // the one before it.
    expect(bodiesOf(phone, '/envelope/exchange')[1]).toEqual({ quantity: '40', coinType: 1 })
    // Success empties the field, and the minimum of 10 is filled in once the terms are loaded
    // again.
    await expect(phone.page.locator('input')).toHaveValue('10')
  })

  test('shows a fee that rose while the page was in the background, and needs another tap for it', async ({
    phone,
  }) => {
    const { page } = phone
    // Set after the first quote has arrived, so the page still shows 3.9 and only later quotes
    // have the higher fee. The delay leaves time to tap while the new quote is on its way.
    await page.route('**/envelope/calc', async (route) => {
      const item = { receiveAmount: '2', feeRate: 0.5 }
      await route.fulfill({ json: await after(500, { code: 0, result: { giftEnvelopExchangeCalcUsdt: item } }) })
    })
    // Makes the page believe that it was hidden for 30,000,000 ms, which is 8 hours and 20
    // minutes. The first pass reports it hidden at the real time and then moves the clock; the
    // second reports it visible at the later time. Both passes add to the original clock, so the
    // shift doesn't double, and the clock is restored at the end.
    await page.evaluate(() => {
      const { now } = Date
      for (const value of [true, false]) {
        Object.defineProperty(document, 'hidden', { value, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
        Date.now = () => now() + 30_000_000
      }
      Date.now = now
    })
    await button(phone, 'Exchange').click()
    await expect(button(phone, /USDT 2 Fee 50%/)).toBeVisible()
    await expect(button(phone, 'Exchange')).toBeEnabled()
    // The tap was made at the old terms, so it must not be carried out once the new ones arrive.
    expect(bodiesOf(phone, '/envelope/exchange')).toEqual([])
  })

  test('sends a quantity below the minimum as it is, and raises it only when the user leaves the field', async ({
    phone,
  }) => {
    const field = phone.page.getByRole('textbox')
    await field.fill('5')
    await button(phone, 'Exchange').click()
    await soon(() => bodiesOf(phone, '/envelope/exchange')).toEqual([{ quantity: '5', coinType: 2 }])
    // Waits until the field can be used again, so that its value is checked after the attempt and
    // not during it.
    await expect(field).toBeEnabled()
    await expect(field).toHaveValue('5')
    await field.fill('6')
    // Leaving the field calls `leaveField`, which raises 6 to the minimum of 10.
    await field.blur()
    await expect(field).toHaveValue('10')
  })

  test('neither sends nor replaces a text that is not a number', async ({ phone }) => {
    const field = phone.page.getByRole('textbox')
    await field.fill('1,000')
    await field.blur()
    await expect(field).toHaveValue('1,000')
    await expect(button(phone, 'Exchange')).toBeDisabled()
  })

  test('exchanges nothing if the user declines in the host, or without a quote for the current quantity', async ({
    phone,
  }) => {
    phone.answers.verify = false
    await button(phone, 'Exchange').click()
    // Waits for the host's answer first. Otherwise the next check could pass before the user was
    // even asked.
    await soon(() => phone.events).toContain('verify answered')
    await expect(button(phone, 'Exchange')).toBeEnabled()
    await phone.page.route('**/envelope/calc', (route) => route.abort())
    await button(phone, 'Increase').click()
    await expect(button(phone, 'Reload')).toBeVisible()
    // Neither the quote for 40 may remain beside the new quantity, nor may a missing fee be shown
    // as no fee.
    await expect(phone.page.getByText(/3\.9|No fee/)).toHaveCount(0)
    await expect(button(phone, 'Exchange')).toBeDisabled()
    expect(bodiesOf(phone, '/envelope/exchange')).toEqual([])
  })
})

test('shows neither an amount nor "successful" for an order without any fields', async ({ phone }) => {
  await answerWith(phone, '/user/git/envelope/detail/7', { id: null, coinReceiveAmount: null })
  await phone.open('Tillbox', '/creationCenter/exchangeRecordDetail?id=7')
  await expect(phone.page.getByText(/No data/)).toBeVisible()
  expect(await phone.hasShown('+0')).toBe(false)
})

test('shows "--" for an order whose amount is missing', async ({ phone }) => {
  // Unlike the order above, this one has an id, so the page shows it and only the amount is
  // replaced.
  await answerWith(phone, '/user/git/envelope/detail/7', { id: 7, coinSymbol: 'USDT', coinReceiveAmount: null })
  await phone.open('Tillbox', '/creationCenter/exchangeRecordDetail?id=7')
  await expect(phone.page.locator('.big-amount')).toHaveText('-- USDT')
})

test('leads from the home page to a gift and its sender, even if the host sends no names', async ({ phone }) => {
  phone.answers.getUserInfosUpdate = never
  await phone.open('Tillbox', '/creationCenter')
  await button(phone, 'Earnings details').click()
  await button(phone, 'Gift envelope').click()
  // Several gifts can match, and Playwright refuses to click a locator that finds more than one
  // element.
  await button(phone, /Gift received.*Gift envelope/)
    .first()
    .click()
  await button(phone, 'View details').click()
  // No name has arrived, so the sender's button reads "-". It must still open the user by id.
  await button(phone, '-').click()
  await soon(() => payloadsOf(phone, 'openUser')).toEqual([expect.stringMatching(/^\d{8}$/)])
})

test('loads gifts by direction and coin, with the names of their senders', async ({ phone }) => {
  await phone.open('Tillbox', '/creationCenter/giftRecord')
  await expect(phone.page.getByText(/From User \d+/).first()).toBeVisible()
  await button(phone, 'Gift envelope').click()
  await phone.page.getByRole('tab', { name: 'Sent' }).click()
  await button(phone, 'Envelope').click()
  // Counts first pages only, since scrolling may load more pages of the same list. What remains is
  // one entry for each time a list was started.
  const coinsOf = (path: string) =>
    bodiesOf(phone, path)
      .filter(({ pageNum }) => pageNum === 1)
      .map(({ coinType }) => coinType)
  // The values 0 and -1 are `ENVELOPE` and `GIFT_ENVELOPE`. No -1 appears here, so the coin chosen
  // for received gifts isn't carried over to the sent ones.
  await soon(() => coinsOf('/send/orders')).toEqual(['', 0])
  expect(coinsOf('/received/orders')).toEqual(['', -1])
})

test('shows a record in two lines on a narrow phone, with complete amounts', async ({ phone }) => {
  const order = { id: 7, coinType: 2, coinSymbol: 'USDT', coinReceiveAmount: 1234567.8912, originAmount: 12345678.1234 }
  await answerWith(phone, '/user/git/envelope/page', { list: [{ ...order, createAt: '2024-05-12 20:30:40' }] })
  phone.answers.getUserInfo = { ...user, token: phone.token, i18n: 'ms' }
  await phone.page.setViewportSize({ width: 320, height: 568 })
  await phone.open('Tillbox', '/creationCenter/exchangeRecord')
  const row = button(phone, /\+1,234,567\.8912 USDT.*-12,345,678\.1234/)
  await expect(row).toHaveCSS('height', '68px')
  const [gained, , given] = await row.locator('.num, .aside').all()
  // Text that is cut off by styles is still complete in the document, so the name matched above
  // wouldn't reveal it. Content wider than its element does.
  for (const amount of [gained, given])
    expect(await amount.evaluate((element) => element.scrollWidth <= element.clientWidth)).toBe(true)
})

test('runs no code from an article or its translation, and opens only links to the web', async ({ phone }) => {
  // If this markup ever ran, it would call `openLive` in the host, which is counted at the end.
  const attack = '<img src="data:," onerror="window.WebViewJavascriptBridge.openLive()">'
  const content = `<p>Hello [Smile]</p>${attack}<a href="javascript:alert(1)">bad</a> <a href="https://yaro.example/a">good</a>`
  await answerWith(phone, '/column/article/detail', { id: 7, title: 'Title', content, userId: 1, userAddress: '0x1' })
  await answerWith(phone, '/translator/deepl/batch', [{ content: attack }])
  phone.answers.shareArticle = 2
  await phone.open('Tillbox', '/column/detail?id=1001')
  await phone.page.getByText('bad', { exact: true }).click()
  await button(phone, 'Share').click()
  // The translation consists of the same markup. It has to appear literally, as text.
  await expect(phone.page.getByText(attack)).toBeVisible()
  // The emoji code is left out of the text to translate: "Hello [Smile]" is sent as "Hello ".
  expect(bodiesOf(phone, '/deepl/batch')[0].itemList[0]).toEqual({ content: 'Hello ', resourceId: 7 })
  await phone.page.getByText('good', { exact: true }).click()
  await button(phone, 'Share').click()
  await expect(phone.page.getByText('Hello')).toBeVisible()
  expect(payloadsOf(phone, 'shareArticle')).toMatchObject([{ Deepling: false }, { id: 7, Deepling: true }])
  expect(payloadsOf(phone, 'openUrl')).toEqual(['https://yaro.example/a'])
  expect(phone.count('openLive')).toBe(0)
  await phone.expectRoute('/column/detail', { id: '1001' })
  // The browser reports inline event handlers in the article when it parses them, although they never run. Ignore these
  // reports.
  const reports = phone.problems.filter((problem) => problem.startsWith('Executing inline event handler'))
  // Passes only if those reports are the only problems, and empties the list at the same time.
  expect(phone.problems.splice(0)).toEqual(reports)
})

test('makes black text and white backgrounds in an article readable in the dark theme', async ({ phone }) => {
  const content = `<p style="color: #000">a</p><font color="navy">b</font><p style="background: #fff">c <mark>d</mark></p>`
  await answerWith(phone, '/column/article/detail', { id: 7, title: 'Title', content, userId: 1, userAddress: '0x1' })
  phone.answers.getUserInfo = { ...user, token: phone.token, theme: 1 }
  await phone.open('Tillbox', '/column/detail?id=1001')
  const pieces = phone.page.locator('.html-box *')
  await expect(pieces).toHaveCount(4)
  for (const piece of await pieces.all()) {
    // Asks for three digits in each channel, so at least 100. Black fails with 0, 0, 0 and navy
    // with 0, 0, 128.
    await expect(piece).toHaveCSS('color', /^rgb\(\d{3}, \d{3}, \d{3}\)$/)
    // Includes `mark`, to which browsers give a yellow background even without a style in the
    // article.
    await expect(piece).toHaveCSS('background-color', 'rgba(0, 0, 0, 0)')
  }
})

test('keeps small pictures within their sentence, and nothing is wider than the page except a table, which scrolls', async ({
  phone,
}) => {
  const picture = (size: string) =>
    `<img ${size} src="data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' width='40' height='20'/%3E">`
  const content = `<p>One ${picture('')} two</p><p>${picture('style="width: 900px; height: 450px"')}</p>
    <p style="white-space: nowrap; min-width: 900px">${'word '.repeat(60)}</p>
    <table><tr>${'<td>1,234,567</td>'.repeat(9)}</tr></table>`
  await answerWith(phone, '/column/article/detail', { id: 7, title: 'Title', content, userId: 1, userAddress: '0x1' })
  await phone.open('Tillbox', '/column/detail?id=1001')
  const box = phone.page.locator('.html-box')
  const heightOf = async (index: number) => (await box.locator('p').nth(index).boundingBox())?.height
  // One line of text with the 20 px picture fits into 30 px. A picture on a line of its own would
  // make the paragraph taller.
  await soon(() => heightOf(0)).toBeLessThan(30)
  // The height has to shrink along with the width: 900 by 450 becomes 360 by 180, whereas a fixed
  // height would stay at 450.
  expect(await heightOf(1)).toBeLessThan(200)
  const isWide = (element: HTMLElement) => element.scrollWidth > element.clientWidth
  expect(await box.evaluate(isWide)).toBe(false)
  expect(await box.locator('table').evaluate(isWide)).toBe(true)
})

test('lets a reader follow the author, collect the article and enlarge a picture, until the article is taken down', async ({
  phone,
}) => {
  phone.answers.shareArticle = 1
  await phone.open('Tillbox', '/column/detail?id=1001')
  await button(phone, 'Follow').click()
  await expect(button(phone, 'Following')).toBeVisible()
  // Simulates a server that adds the article to the favorites, but answers with an error. The page has to notice this,
  // since another tap would remove the article again.
  await phone.page.route('**/article/collect', async (route) => {
    // Lets the real server carry out the request, then hides its answer behind an error.
    await route.fetch()
    await route.fulfill({ status: 500, json: { code: 500, message: 'Busy' } })
  })
  await button(phone, 'Add to favorites').click()
  await expect(button(phone, 'Add to favorites')).toHaveAttribute('aria-pressed', 'true')
  await phone.page.getByAltText('Tea hills').click()
  await expect(phone.page.locator('.van-image-preview__index')).toHaveText('1 / 1')
  await phone.page.locator('.van-image-preview__close-icon').click()
  // The open page isn't told. It finds out when the user taps Share.
  await phone.askServer('/__phone/operator', 'Take the articles down, or put them back')
  await button(phone, 'Share').click()
  await expect(button(phone, 'Go to column')).toBeVisible()
})
