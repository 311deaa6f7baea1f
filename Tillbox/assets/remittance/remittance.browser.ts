/*
 * Drives the remittance pages in a browser, from the form and its confirmation sheet to the order
 * list, the receipt and the appeal. Each test prepares the host's answers in `phone.answers` or
 * intercepts requests, then opens the app and acts as the user would. Outcomes are checked on the
 * page and also against the server, whose balance and orders show whether something was really
 * sent, and how often. Answers and routes have to be in place before the step that triggers them.
 */
import { expect, test, type Phone } from '#tests/phone'

/**
 * Asks the server rather than the page, so a balance that the page merely displays can't hide a
 * payment that was sent twice or not at all.
 */
const usdtOf = async (phone: Phone) => Number((await phone.askServer('/user/tsf/info')).result.usdtBalance)

/**
 * Formats like the page does, with grouped thousands and at most four decimals, so 1234.5 becomes
 * "1,234.5".
 */
const shown = (usdt: number) => usdt.toLocaleString('en', { maximumFractionDigits: 4 })

/**
 * Reads a single page of 100 orders, so comparing lengths before and after a test works only while
 * the user has fewer than 100.
 */
const ordersOf = async (phone: Phone) =>
  (await phone.askServer('/remittance/record', { pageNum: 1, pageSize: 100 })).result.list

/** Returns the user's newest remittance whose `applyStatus` is `state`. */
async function orderIn(phone: Phone, state: number) {
  // Takes the first match, which is the newest only because the server lists new orders first.
  // Without a match it gives undefined, and callers that destructure the result fail there.
  return (await ordersOf(phone)).find(({ applyStatus }: { applyStatus: number }) => applyStatus === state)
}

const amount = ({ page }: Phone) => page.getByRole('textbox')
const apply = ({ page }: Phone) => page.getByRole('button', { name: 'Apply for Remittance' })
const confirm = ({ page }: Phone) => page.getByRole('button', { name: 'Confirm Initiation' })
/**
 * Goes from the exact label to its parent element, so that an assertion on the row also sees the
 * value beside the label.
 */
const row = ({ page }: Phone, label: string) => page.getByText(label, { exact: true }).locator('..')

test.beforeEach(({ phone }) => {
  // By default the app opens straight on the remittance form and the host confirms at once. Tests
  // that need another start or a refusal overwrite these answers.
  Object.assign(phone.answers, { getPageArgs: { goRemittancePage: 1 }, verify: true })
})

test('a double tap sends one remittance, and the result links to the order', async ({ phone }) => {
  const before = await usdtOf(phone)
  const known = (await ordersOf(phone)).length
  await phone.open('Tillbox')
  await amount(phone).fill('100')
  // At the rate of 7.1264 this fits a fee of 1%: 100 × 0.99 × 7.1264 = 705.5136.
  await expect(row(phone, 'Estimated Arrival')).toContainText('705.5136 CNY')
  await apply(phone).click()
  await confirm(phone).dblclick()
  await expect(phone.page.getByText('Operation successful')).toBeVisible()
  await expect(amount(phone)).toHaveValue('')
  await expect(row(phone, 'Remaining quota for today')).toContainText('1,400 USDT')
  expect(phone.count('verify')).toBe(1)
  expect(await usdtOf(phone)).toBe(before - 100)

  // The new order comes first, and the remaining ones must be as many as before, so the double tap
  // added exactly one.
  const [order, ...others] = await ordersOf(phone)
  expect(others).toHaveLength(known)
  await phone.page.getByRole('button', { name: 'Check Order' }).click()
  await phone.expectRoute('/remittance/detail', { id: order.id })
  await expect(phone.page.getByText('Pending Review')).toBeVisible()
})

test('a failed remittance says why and can be tried again', async ({ phone }) => {
  const before = await usdtOf(phone)
  await phone.open('Tillbox')
  // An amount above the balance is refused before the sheet opens, unlike the failures below,
  // which happen after confirming.
  await amount(phone).fill('99999')
  await apply(phone).click()
  await expect.poll(() => phone.hasShown('Insufficient balance')).toBe(true)
  await expect(confirm(phone)).toBeHidden()

  await amount(phone).fill('1600')
  await apply(phone).click()
  // Both tries use the same open sheet. First the host refuses the confirmation; then it agrees,
  // and the quota stops the 1600 USDT.
  const tries: [answers: Record<string, unknown>, notice: string][] = [
    [{ verify: false }, 'Failed'],
    [{ verify: true }, 'more than your remaining quota'],
  ]
  for (const [answers, notice] of tries) {
    Object.assign(phone.answers, answers)
    await confirm(phone).click()
    await expect.poll(() => phone.hasShown(notice)).toBe(true)
    // The button has to recover after each failure, or the next try could not start.
    await expect(confirm(phone)).toBeEnabled()
  }
  expect(await usdtOf(phone)).toBe(before)
})

test('after a lost reply, the list of remittances shows the new order', async ({ phone }) => {
  const { page } = phone
  const before = await usdtOf(phone)
  const records = page.getByRole('button', { name: 'Remittance Bill' })
  const newest = page.getByRole('button', { name: /^Remittance / }).first()
  // The request reaches the server and is booked there, but the page gets a network error instead
  // of the reply.
  await page.route('**/remittance/apply', async (route) => {
    await route.fetch()
    await route.abort()
  })
  // The list is opened once before sending because it is kept while other pages show. Only then
  // does the new order appearing later prove that the list was loaded again.
  await phone.open('Tillbox')
  await records.click()
  await expect(newest).not.toContainText('61.25')
  await phone.backButton.click()
  await amount(phone).fill('61.25')
  await apply(phone).click()
  await confirm(phone).click()
  await page.getByRole('button', { name: 'Got it' }).click()
  await expect(page.getByText(`Balance: ${shown(before - 61.25)}USDT`)).toBeVisible()
  await expect(amount(phone)).toHaveValue('')
  await records.click()
  await expect(newest).toContainText('61.25')
  await expect(newest).toContainText('Pending Review')
  // The outcome was unknown to the page, so it must not have claimed success, although the order
  // exists.
  expect(await phone.hasShown('Operation successful')).toBe(false)
  expect(await usdtOf(phone)).toBe(before - 61.25)
})

test('closing the sheet cancels the remittance, even if the host confirms it later', async ({ phone }) => {
  const before = await usdtOf(phone)
  let confirmByHost = () => {}
  // The promise runs its callback immediately, so `confirmByHost` already holds the real resolver
  // here. The host's answer stays pending until the test calls it.
  phone.answers.verify = new Promise<boolean>((resolve) => (confirmByHost = () => resolve(true)))
  await phone.open('Tillbox')
  await amount(phone).fill('50')
  await apply(phone).click()
  await confirm(phone).click()
  await phone.page.getByRole('button', { name: 'Close' }).click()
  await expect(phone.page.getByText('Confirm Remittance')).toBeHidden()
  confirmByHost()
  // The second attempt gets the same promise, now resolved, and is confirmed at once. A balance
  // lower by 20 instead of 70 shows that the first attempt was dropped.
  await amount(phone).fill('20')
  await apply(phone).click()
  await confirm(phone).click()
  await expect(phone.page.getByText('Operation successful')).toBeVisible()
  expect(await usdtOf(phone)).toBe(before - 20)
})

test('a double tap on Apply does not confirm the sheet, and a confirmation after going back sends nothing', async ({
  phone,
}) => {
  const { page } = phone
  const before = await usdtOf(phone)
  let confirmByHost = () => {}
  // Starts outside the remittance page, so that there is an earlier page to go back to.
  phone.answers.getPageArgs = {}
  phone.answers.verify = new Promise<boolean>((resolve) => (confirmByHost = () => resolve(true)))
  await phone.open('Tillbox')
  await expect(page.locator('h1')).toBeVisible()
  await phone.navTo('/remittance')
  await amount(phone).fill('50')
  // The delay holds each press for 100 ms, which gives the sheet time to open under the second
  // tap.
  await apply(phone).dblclick({ delay: 100 })
  await expect(confirm(phone)).toBeEnabled()
  expect(phone.count('verify')).toBe(0)

  await confirm(phone).click()
  // Leaving makes sense only once the host has been asked; otherwise no confirmation would be
  // pending.
  await expect.poll(() => phone.count('verify')).toBe(1)
  await page.goBack()
  await expect(amount(phone)).toBeHidden()
  confirmByHost()
  // Loading the page again gives a wrongly sent request time to appear before its absence is
  // checked.
  await phone.navTo('/remittance')
  await expect(page.getByText(`Balance: ${shown(before)}USDT`)).toBeVisible()
  expect(phone.events).not.toContain('POST /remittance/apply')
})

test('a balance that failed to load shows "--", and loads when the page is opened again', async ({ phone }) => {
  const { page } = phone
  const balance = shown(await usdtOf(phone))
  phone.answers.getPageArgs = {}
  await page.route('**/user/balance/list', (route) => route.abort())
  await phone.open('Tillbox')
  await expect(page.locator('h1')).toBeVisible()
  await phone.navTo('/remittance')
  // Waiting for the rate shows that the page has loaded its terms, so "--" is not just the first
  // moment of loading.
  await expect(row(phone, 'Reference Exchange Rate')).toContainText('7.1264')
  await expect(page.getByText('Balance: --')).toBeVisible()
  await expect(page.getByRole('button', { name: 'All', exact: true })).toBeDisabled()
  await page.unroute('**/user/balance/list')
  await phone.backButton.click()
  await phone.navTo('/remittance')
  await expect(page.getByText(`Balance: ${balance}USDT`)).toBeVisible()
})

test('a slow token list neither delays nor clears the balance', async ({ phone }) => {
  const balance = phone.page.getByText(`Balance: ${shown(await usdtOf(phone))}USDT`)
  let answerTokenList = () => {}
  const pause = new Promise<void>((resolve) => (answerTokenList = resolve))
  await phone.page.route('**/user/coin/list', async (route) => {
    await pause
    await route.fulfill({ json: { code: 0, result: [{ coinType: 2, symbolName: 'USDT' }] } })
  })
  await phone.open('Tillbox')
  await expect(balance).toBeVisible()
  // Starts listening before the answer is released, since a response that arrived earlier would be
  // missed.
  const listed = phone.page.waitForResponse('**/user/coin/list')
  answerTokenList()
  await listed
  await amount(phone).fill('99999')
  await apply(phone).click()
  await expect.poll(() => phone.hasShown('Insufficient balance')).toBe(true)
  await expect(balance).toBeVisible()
})

test('an arrival time of 0 minutes is shown, together with the daily limit', async ({ phone }) => {
  // Zero is a real arrival time here, so the page must tell it apart from a missing one.
  const result = { exchangeRate: 7, dailyLimit: 1500, bankcardArrivalTime: 0, alipayArrivalTime: 0 }
  await phone.page.route('**/remittance/rule', (route) => route.fulfill({ json: { code: 0, result } }))
  await phone.open('Tillbox')
  await expect(phone.page.getByText('in 0 minutes, and the daily limit is 1,500 USDT')).toBeVisible()
})

test('the estimated arrival shows once the terms have loaded, and amounts below the minimum are rejected', async ({
  phone,
}) => {
  let answerTerms = () => {}
  const pause = new Promise<void>((resolve) => (answerTerms = resolve))
  await phone.page.route('**/remittance/rule', async (route) => {
    await pause
    await route.continue()
  })
  await phone.open('Tillbox')
  await amount(phone).fill('100')
  await expect(row(phone, 'Estimated Arrival')).not.toContainText('CNY')
  // Without a rate nothing can be sent, even though the amount itself is fine.
  await expect(apply(phone)).toBeDisabled()
  answerTerms()
  await expect(row(phone, 'Estimated Arrival')).toContainText('705.5136 CNY')
  await expect(apply(phone)).toBeEnabled()
  // The rate is known and the amount is positive, so the minimum is the only term left that
  // `isSendable` can refuse.
  await amount(phone).fill('9.99')
  await expect(apply(phone)).toBeDisabled()
})

test('a receipt that is confirmed on the order page shows in the list of remittances', async ({ phone }) => {
  const { page } = phone
  const { id } = await orderIn(phone, 1)
  await phone.open('Tillbox')
  await page.getByRole('button', { name: 'Remittance Bill' }).click()
  await page.getByRole('button', { name: 'Remittance Confirmed Pending' }).click()
  // The name includes a running countdown, hence the pattern instead of a fixed text.
  await page.getByRole('button', { name: /^I've received the money \(\d\d:\d\d:\d\d\)$/ }).dblclick()
  await expect(page.getByText('Confirmation Time')).toBeVisible()
  expect(phone.events.filter((event) => event === 'POST /remittance/verify')).toHaveLength(1)
  expect(await orderIn(phone, 2)).toMatchObject({ id })
  await phone.backButton.click()
  await expect(page.getByText('Remittance Bill')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Remittance Confirmed Pending' })).toBeHidden()
})

test("a confirmed receipt can't be confirmed again if the order fails to load", async ({ phone }) => {
  const { page } = phone
  const receipt = page.getByRole('button', { name: "I've received the money" })
  phone.answers.getPageArgs = { goRemitPageId: (await orderIn(phone, 1)).id }
  await phone.open('Tillbox')
  await expect(receipt).toBeVisible()
  // Fails just one request, and is set up after the order has shown, so it hits the reload that
  // follows the confirmation. The later Reload gets through.
  await page.route('**/remittance/record/detail', (route) => route.abort(), { times: 1 })
  await receipt.click()
  await expect(page.getByRole('button', { name: 'Reload' })).toBeVisible()
  await expect(receipt).toBeHidden()
  await page.getByRole('button', { name: 'Reload' }).click()
  await expect(page.getByText('Remittance Success')).toBeVisible()
})

/**
 * Builds the picture in memory. Its name matters, because the appeal test finds it again in the
 * stored addresses.
 */
const picture = (name: string) => ({
  name,
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>'),
})

test('a double tap files one appeal, without the picture that was removed', async ({ phone }) => {
  const { page } = phone
  const { id } = await orderIn(phone, 1)
  phone.answers.getPageArgs = { goRemitPageId: id }
  await phone.open('Tillbox')
  await page.getByRole('button', { name: 'Not Received' }).click()
  // Files are chosen one at a time, so the page has to add each to the earlier ones.
  for (const name of ['first.svg', 'second.svg', 'third.svg']) {
    await page.locator('input[type=file]').setInputFiles(picture(name))
  }
  // `nth` counts from 0, so this removes the second picture.
  await page.getByRole('button', { name: 'Clear' }).nth(1).click()
  await page.getByRole('button', { name: 'Confirm submission' }).dblclick()
  await phone.expectRoute('/remittance/detail', { id })
  await page.getByRole('button', { name: 'View details' }).click()
  await expect(page.getByText('Amount not credited')).toBeVisible()
  await expect(page.getByText('Feedback result')).toBeHidden()

  const { appealRecord } = await orderIn(phone, 3)
  // The server keeps the pictures as a JSON array in a string; the two left must be there in their
  // original order.
  expect(JSON.parse(appealRecord.image)).toEqual([expect.stringContaining('first'), expect.stringContaining('third')])
  expect(phone.events.filter((event) => event === 'POST /remittance/appeal')).toHaveLength(1)
})
