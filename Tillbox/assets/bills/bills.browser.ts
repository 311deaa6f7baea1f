/*
 * Tests the pages of bills in the browser: redeeming the activation fee, paging and filtering a
 * list, and coins whose data arrives late. The fee tests read the balance from the server before
 * and after, so they check what was really booked and not just what the page displays. The last
 * two tests hold back the coin's answer to create the moments in which a page could show the wrong
 * coin.
 */
import { expect, test, type Phone } from '#tests/phone'

const brix = async (phone: Phone) => Number((await phone.askServer('/user/tsf/info')).result.brixBalance)
/**
 * Changes how the server treats requests from now on, until the next call. Tests must return it to
 * "normal" before a step that needs an answer.
 */
const behave = (phone: Phone, server: string) => phone.askServer('/__phone/world', { server })

test.describe('the activation fee', () => {
  const button = ({ page }: Phone) => page.getByRole('button', { name: 'Redeem Activation Fee' })

  // The first click opens the dialog. `taps` applies to its confirming button only, so 2 means a
  // double tap on "Confirm".
  async function redeem(phone: Phone, taps = 1) {
    await button(phone).click()
    await phone.page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click({ clickCount: taps })
  }

  test.beforeEach(async ({ phone }) => {
    const { result } = await phone.askServer('/gral/brix/brixBillPage', { pageNum: 1, pageSize: 500 })
    // The fee is the bill of type 4. Its id is looked up because the detail page needs it in the
    // address.
    const { id } = result.list.find(({ businessType }: { businessType: number }) => businessType === 4)
    await phone.open('Tillbox', `/bill/detail/1?id=${id}`)
  })

  test('is redeemed once by a double tap, and then no longer offered', async ({ phone }) => {
    const before = await brix(phone)
    await redeem(phone, 2)
    await expect(button(phone)).toBeHidden()
    await expect(phone.page.getByText('- 0.05')).toBeVisible()
    // `toBeCloseTo` allows a difference below 0.005. That absorbs floating-point error, yet still
    // fails if the 0.05 is booked twice or not at all.
    expect(await brix(phone)).toBeCloseTo(before + 0.05)
    expect(phone.events.filter((event) => event === 'GET /gral/brix/active/redemption')).toHaveLength(1)
  })

  test('can be tried again after a refusal, but not after a lost reply', async ({ phone }) => {
    const { page } = phone
    const before = await brix(phone)
    // The page must have loaded before the server starts refusing, so that the refusal hits the
    // redemption and not the loading.
    await expect(button(phone)).toBeVisible()
    await behave(phone, 'refusing')
    await redeem(phone)
    await expect.poll(() => phone.hasShown('being maintained')).toBe(true)
    await expect(page.getByRole('button', { name: 'Reload' })).toBeVisible()
    await behave(phone, 'normal')
    await page.getByRole('button', { name: 'Reload' }).click()
    await expect(button(phone)).toBeEnabled()

    // Here the redemption takes effect but its reply doesn't arrive. The page can't know the
    // outcome, so it must not offer a second try.
    await behave(phone, 'lost')
    await redeem(phone)
    await page.getByRole('button', { name: 'Got it' }).click()
    await expect(button(phone)).toBeHidden()
    const reload = page.getByRole('button', { name: 'Reload' })
    await expect(reload).toBeVisible()
    await behave(phone, 'normal')
    await reload.click()
    await expect(page.getByText('- 0.05')).toBeVisible()
    // Waits until the page has asked again whether a redemption is possible. Otherwise the button
    // might be hidden merely because that question hasn't been sent yet.
    await expect.poll(() => phone.events.at(-1)).toBe('GET /gral/brix/active/redemption/can')
    await expect(button(phone)).toBeHidden()
    // Across both attempts the balance rises by 0.05 once: the refused one booked nothing, the
    // lost one did.
    expect(await brix(phone)).toBeCloseTo(before + 0.05)
  })
})

test('bills load page by page, can be filtered by direction, and open on a tap', async ({ phone }) => {
  const { page } = phone
  await phone.open('Tillbox', '/asset/detail?coinType=2')
  const rows = page.locator('.bill-row')
  await expect(rows).toHaveCount(15)
  // Reaching the end of the page loads the next 15 rows.
  await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
  await expect(rows).toHaveCount(30)

  await page.getByRole('button', { name: 'All' }).click()
  await page.getByRole('button', { name: 'Income', exact: true }).click()
  // A new filter starts again at the first page, so the 30 rows shrink to 15.
  await expect(rows).toHaveCount(15)
  await expect(rows.filter({ hasText: '+ ' })).toHaveCount(15)

  // Bills of other features may be newer than the newest deposit. Scroll until this deposit has loaded.
  const deposit = rows.filter({ hasText: 'USDT Deposit' }).first()
  // Each try scrolls before it counts, so further pages keep loading until the deposit appears.
  // `first()` limits the count to 1.
  await expect
    .poll(() => page.evaluate(() => scrollTo(0, document.body.scrollHeight)).then(() => deposit.count()))
    .toBe(1)
  await deposit.click()
  await expect(page.getByText('BNB Chain')).toBeVisible()
  expect(phone.route().path).toBe('/bill/detail/2')
})

test('Brix bills have their own titles while the coin is still loading', async ({ phone }) => {
  // A handler that neither answers nor continues leaves the request pending for the whole test.
  await phone.page.route('**/user/coin/list', () => {})
  const list = [{ id: 1, coin: 'BRIX', amount: '680', operationType: 0, businessType: 3, createAt: Date.now() }]
  // The pattern matches `brixBillPage`, `bill/page` and `billPage`, so the bill is served
  // whichever endpoint the page asks.
  await phone.page.route(/[bB]ill\/?[pP]age$/, (route) => route.fulfill({ json: { code: 0, result: { list } } }))
  await phone.open('Tillbox', '/asset/detail?coinType=1')
  await expect(phone.page.getByText('BRIX Transfer').first()).toBeVisible()
})

test('an outdated answer about a coin is ignored after the user has chosen another coin', async ({ phone }) => {
  const { page } = phone
  let answerForUsdt = () => {}
  // The executor runs at once, so `answerForUsdt` is the real `resolve` before any request can
  // wait for `pause`.
  const pause = new Promise<void>((resolve) => (answerForUsdt = resolve))
  await page.route('**/user/coin/list', async (route) => {
    // Only the question about USDT waits; those about BRIX and BNB pass straight through and
    // overtake it.
    if (route.request().postDataJSON().coinType === 2) await pause
    await route.continue()
  })
  async function choose(shown: string, name: string) {
    await page.locator('main').getByRole('button', { name: shown }).click()
    await page.getByRole('dialog').getByRole('button', { name }).click()
  }

  await phone.open('Tillbox', '/asset/detail?coinType=1')
  await choose('My BRIX', 'Tether USD')
  await choose('My USDT', 'BNB')
  await expect(page.locator('h1')).toHaveText('My BNB')
  await expect(page.locator('.big-amount')).toHaveText('2.5')
  // Listening starts before the answer is released, as it could otherwise arrive unnoticed. The
  // `?.` is for requests without a body.
  const answered = page.waitForResponse((response) => response.request().postDataJSON()?.coinType === 2)
  answerForUsdt()
  await answered
  await expect(page.getByText('BNB Deposit')).toBeVisible()
  await phone.expectRoute('/asset/detail', { coinType: '3' })
  // The same checks as before the late answer: they fail if USDT's data has replaced BNB's.
  await expect(page.locator('h1')).toHaveText('My BNB')
  await expect(page.locator('.big-amount')).toHaveText('2.5')
})
