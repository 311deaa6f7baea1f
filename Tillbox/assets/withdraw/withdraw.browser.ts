/*
 * Runs the withdrawal pages in a browser and checks three sides of a payment: what the page shows,
 * how often the host was asked, and what the server has booked. The tests play the host through
 * `phone.answers`, which is filled with consenting answers before each test and overridden where a
 * test needs a refusal or a delay. Many tests hold back an answer with a promise, so that a tap, a
 * step back or a newer request surely comes first.
 */
import { after, expect, soon, test, type Phone } from '#tests/phone'

const NETWORK_TEXT = 'Network error, please switch networks and try again'

/**
 * Asks the server directly, so the figure doesn't depend on what the page has loaded or still
 * shows.
 */
const usdtOf = async (phone: Phone) => Number((await phone.askServer('/user/tsf/info')).result.usdtBalance)

const ordersOf = async (phone: Phone, coinType: number) =>
  (await phone.askServer('/withdraw/list', { pageNum: 1, pageSize: 100, coinType })).result.list

/**
 * Returns how much USDT arrives after the fee. The fee comes from the server, since it depends on the fee-free quota.
 */
async function arrivalOf(phone: Phone, amount: number) {
  const { feeAmount } = (await phone.askServer('/withdraw/rule', { coinType: 2, amount })).result
  // Written as the page writes it, because the tests compare text: 2000 with a fee of 0.5 becomes
  // "1,999.5 USDT".
  return `${(amount - feeAmount).toLocaleString('en', { maximumFractionDigits: 8 })} USDT`
}

const amount = ({ page }: Phone) => page.getByRole('textbox')
const apply = ({ page }: Phone) => page.getByRole('button', { name: 'Apply for withdrawal' })
const arrival = ({ page }: Phone) => page.getByText('Actual arrival').locator('..')

/** Types an amount and waits for its fee. */
async function type(phone: Phone, typed: string) {
  await amount(phone).fill(typed)
  // The row has no digit while the fee is loading, nor after a failure, when it reads "-- USDT". A
  // digit therefore means that the terms have arrived.
  await expect(arrival(phone)).toHaveText(/\d/)
}
const sign = ({ page }: Phone) => page.locator('footer').getByRole('button')

/** Opens the withdrawal page, and waits until the balance and the node have loaded. */
async function open(phone: Phone, coinType: number) {
  await phone.open('Tillbox', `/withdraw/${coinType}`)
  // The pattern wants a first digit from 1 to 9, so a balance of 0, or one below 1, fails here and
  // not later in a confusing place.
  await expect(phone.page.getByText(/^Balance: [1-9]/)).toBeVisible()
  // This is the `networkSpeed` that the host answers in `beforeEach`. The page asks for the node
  // of a chain when a rule has loaded, and an unusable node would stop the withdrawal at its first
  // check.
  await expect(phone.page.getByText('80ms')).toBeVisible()
}

test.beforeEach(({ phone }) => {
  Object.assign(phone.answers, {
    getNodeByChain: { url: 'https://node.example', networkSpeed: 80, networkSpeedStatus: 1 },
    checkGas: true,
    verify: true,
    withdrawal: phone.chain('withdrawal'),
  })
})

test('a double tap withdraws once, even before the fee has loaded, and the result links to the order', async ({
  phone,
}) => {
  const before = await usdtOf(phone)
  const known = (await ordersOf(phone, 2)).length
  const arriving = await arrivalOf(phone, 150)
  await open(phone, 2)
  // Added after the page has opened, so the first rule isn't delayed. Its limits stay valid while
  // the next rule loads, which leaves the button enabled, and both taps fall into the second in
  // which the fee for 150 is unknown.
  await phone.page.route('**/withdraw/rule', (route) => after(1000, undefined).then(() => route.continue()))
  await amount(phone).fill('150')
  await apply(phone).dblclick()
  const result = phone.page.getByRole('dialog').filter({ hasText: 'Waiting for block confirmation' })
  await expect(result).toContainText(arriving.replace('USDT', ' USDT'))
  await expect(amount(phone)).toHaveValue('')
  expect(phone.count('withdrawal')).toBe(1)
  expect(phone.calls.find(({ handler }) => handler === 'withdrawal')?.payload).toMatchObject({ coinType: '2' })
  // The balance drops by the requested 150, not by what arrives, since the fee is taken out of the
  // amount.
  expect(await usdtOf(phone)).toBe(before - 150)

  // The newest order is expected first. As many others must remain as there were before, which
  // proves that the double tap has added exactly one.
  const [order, ...others] = await ordersOf(phone, 2)
  expect(others).toHaveLength(known)
  await phone.page.getByRole('button', { name: 'View Order' }).click()
  await phone.expectRoute('/withdraw/detail/2', { id: order.id })
  await expect(phone.page.getByText(`${order.txHash.slice(0, 6)}....`)).toBeVisible()
})

test('a failed withdrawal says why and can be tried again', async ({ phone }) => {
  const before = await usdtOf(phone)
  await open(phone, 2)
  // The rows follow the order of the checks: ban, balance, gas, confirmation, server. Answers and
  // world carry over from row to row, so each row names just what changes. The text 'false' counts
  // as a no, while null means that the host gave no answer, hence another notice. The last row
  // makes the server refuse only once `verify` is asked; set earlier, it would already affect the
  // requests of the checks before it.
  const tries: [typed: string, answers: Record<string, unknown>, world: object, notice: string][] = [
    ['20', {}, { banned: true }, ''],
    ['9999', {}, { banned: false }, 'Insufficient balance'],
    ['20', { checkGas: false }, {}, 'Insufficient gas'],
    ['20', { checkGas: 'false' }, {}, 'Insufficient gas'],
    ['20', { checkGas: null }, {}, 'Failed'],
    ['20', { checkGas: true, verify: false }, {}, 'Failed'],
    ['20', { verify: () => phone.askServer('/__phone/world', { server: 'refusing' }) }, {}, 'being maintained'],
  ]
  for (const [typed, answers, world, notice] of tries) {
    Object.assign(phone.answers, answers)
    await phone.askServer('/__phone/world', world)
    // Forgets the notices of the previous try. Two rows in succession expect "Failed", and the
    // second would otherwise pass on the first one's notice.
    await phone.page.evaluate(() => (window.phoneShown = []))
    await type(phone, typed)
    await apply(phone).click()
    await expect.poll(() => phone.hasShown(notice)).toBe(true)
    await expect(apply(phone)).toBeEnabled()
    await expect(amount(phone)).toHaveValue(typed)
    // Some refusals, such as missing gas, open a dialog, while others show just a passing notice.
    // An open dialog has to go before the next try can use the form.
    const closeDialog = phone.page.getByRole('dialog').getByRole('button', { name: 'Confirm' })
    if (await closeDialog.isVisible()) await closeDialog.click()
  }
  await phone.askServer('/__phone/world', { server: 'normal' })
  // The ban has no notice in the table; it shows in this call to the host. The next line proves
  // that no try got as far as signing.
  expect(phone.count('openBanView')).toBe(1)
  expect(phone.count('withdrawal')).toBe(0)
  expect(await usdtOf(phone)).toBe(before)
})

test('the balance of a coin that the user has never held is 0, though the answers leave it out', async ({ phone }) => {
  const { page } = phone
  await page.route('**/user/balance/list', (route) => route.fulfill({ json: { code: 0, result: [] } }))
  // The page falls back to the balance in the list of coins, so that one has to be removed too.
  // Only when both lists have loaded without a balance does it count as 0 and not as unknown.
  await page.route('**/user/coin/list', async (route) => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({
      json: { code: 0, result: result.map((coin: object) => ({ ...coin, userBalanceInfoVo: null })) },
    })
  })
  await phone.open('Tillbox', '/withdraw/2')
  await expect(page.getByText('Balance: 0 USDT')).toBeVisible()
  await expect(page.getByText('80ms')).toBeVisible()
  await type(phone, '20')
  await apply(phone).click()
  await soon(() => phone.hasShown('Insufficient balance')).toBe(true)

  // The remittance page is expected to show the same notice, so the one from the withdrawal page
  // must be forgotten first.
  await page.evaluate(() => (window.phoneShown = []))
  await phone.navTo('/remittance')
  await expect(page.getByText('Balance: 0USDT')).toBeVisible()
  await amount(phone).fill('100')
  await page.getByRole('button', { name: 'Apply for Remittance' }).click()
  await soon(() => phone.hasShown('Insufficient balance')).toBe(true)
  await phone.navTo('/asset/detail', { coinType: '2' })
  await expect(page.locator('.big-amount')).toHaveText('0.00')
})

test('after a lost reply, the withdrawal shows in the list of current ones', async ({ phone }) => {
  const before = await usdtOf(phone)
  // The server receives and books the order, but its reply is dropped. The page can't tell whether
  // the withdrawal has arrived, so it leads to the list of orders and claims no success.
  await phone.page.route('**/withdraw/tx/submit', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await open(phone, 2)
  await type(phone, '61.25')
  await apply(phone).click()
  await expect(phone.page.getByRole('button', { name: /^Withdrawal \| USDT 61.25/ })).toBeVisible()
  await expect(amount(phone)).toHaveValue('')
  expect(await usdtOf(phone)).toBe(before - 61.25)
  expect(await phone.hasShown('Application successful')).toBe(false)
})

test('a withdrawal that is booked after going back updates the balance, and offers to sign the order', async ({
  phone,
}) => {
  const { page } = phone
  let answer = () => {}
  const pause = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/withdraw/tx/submit', async (route) => {
    await pause
    await route.continue()
  })
  const total = page.locator('.big-amount')
  await phone.open('Tillbox', '/asset/detail?coinType=2')
  await expect(total).toHaveText(/\d/)
  // The page groups thousands, and `Number('1,234.5')` would be NaN.
  const before = (await total.innerText()).replace(/,/g, '')
  await page.getByRole('button', { name: 'Withdraw', exact: true }).click()
  await expect(page.getByText(/^Balance: [1-9]/)).toBeVisible()
  await expect(page.getByText('80ms')).toBeVisible()
  await type(phone, '150')
  await apply(phone).click()
  // The request must be on its way before the user goes back. Leaving earlier, during the checks,
  // would end the withdrawal without an order.
  await expect.poll(() => phone.events).toContain('POST /withdraw/tx/submit')
  await phone.gesture()
  await expect(total).toHaveText(/\d/)
  answer()
  // Polls, because the page beneath first shows the old total and loads the new one after the
  // payment. Three decimals are compared, since the subtraction is done in floating point.
  await expect
    .poll(async () => Number((await total.innerText()).replace(/,/g, '')))
    .toBeCloseTo(Number(before) - 150, 3)
  await page.getByRole('dialog').filter({ hasText: 'until you sign it' }).getByText('View Order').click()
  // Once the user has left, the host isn't asked to sign unprompted. The signature waits for the
  // tap on the order's page.
  expect(phone.count('withdrawal')).toBe(0)
  await sign(phone).click()
  await expect(page.getByText('Waitting')).toBeVisible()
})

test('if the host declines to sign after the user has gone back, the order can still be signed', async ({ phone }) => {
  const { page } = phone
  let refuse = () => {}
  // The answer stays open until `refuse` is called, so that the user can go back while the host is
  // still signing. It is the text 'false', which must count as a refusal just like the boolean.
  phone.answers.withdrawal = new Promise((resolve) => (refuse = () => resolve('false')))
  await phone.open('Tillbox', '/withdraw/record/2')
  await phone.navTo('/withdraw/2')
  await expect(page.getByText('80ms')).toBeVisible()
  await type(phone, '150')
  await apply(phone).click()
  await expect.poll(() => phone.count('withdrawal')).toBe(1)
  await phone.gesture()
  await phone.expectRoute('/withdraw/record/2')
  refuse()
  await page.getByRole('dialog').filter({ hasText: 'until you sign it' }).getByText('View Order').click()
  await expect(sign(phone)).toBeEnabled()
})

test("an order can't be signed again if the host signs it after the timeout", async ({ phone }) => {
  const { page } = phone
  // The clock has to be in place before the page opens, so that the timers of the page run on it.
  await page.clock.install()
  let answer = () => {}
  phone.answers.withdrawal = new Promise((resolve) => (answer = () => resolve(true)))
  const { id } = (await ordersOf(phone, 1)).find(
    ({ withdrawStatus }: { withdrawStatus: number }) => withdrawStatus === 4,
  )
  await phone.open('Tillbox', `/withdraw/detail/1?id=${id}`)
  await sign(phone).click()
  await expect.poll(() => phone.count('withdrawal')).toBe(1)
  // Passes the time limit for the wallet without a real wait of a minute. The page stops waiting,
  // but the request to the host stays open.
  await page.clock.runFor(61_000)
  await page.getByRole('button', { name: 'Got it' }).click()
  await expect(sign(phone)).toBeEnabled()
  // The late yes still reaches `signByHost`, which notes the order as signed. That disables the
  // button, although the payment itself ended with the timeout.
  answer()
  await expect(sign(phone)).toBeDisabled()
})

test('a refusal with an HTTP error keeps the form, and after a gateway’s error page the order is listed', async ({
  phone,
}) => {
  const { page } = phone
  const before = await usdtOf(phone)
  await open(phone, 2)
  await amount(phone).fill('1')
  await expect(page.getByRole('alert')).toContainText('Minimum per withdrawal')
  await expect(apply(phone)).toBeDisabled()
  await type(phone, '61.25')

  // A 400 with a message in JSON is a clear refusal: nothing was booked, so the form keeps its
  // amount, and the server's own words are shown in place of the network text.
  await page.route('**/withdraw/tx/submit', (route) =>
    route.fulfill({ status: 400, json: { code: 100400, message: 'Not to this address' } }),
  )
  await apply(phone).click()
  await expect.poll(() => phone.hasShown('Not to this address')).toBe(true)
  await expect(apply(phone)).toBeEnabled()
  await expect(amount(phone)).toHaveValue('61.25')
  expect(await phone.hasShown(NETWORK_TEXT)).toBe(false)

  // The route added last is the one that answers, so this replaces the refusal above. Here the
  // order is booked before the error page arrives; the outcome is unknown to the page, as after a
  // lost reply.
  await page.route('**/withdraw/tx/submit', async (route) => {
    await route.fetch()
    await route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad gateway</h1>' })
  })
  await apply(phone).click()
  await expect(page.getByRole('button', { name: /^Withdrawal \| USDT 61.25/ })).toBeInViewport()
  expect(await phone.hasShown(NETWORK_TEXT)).toBe(true)
  expect(await phone.hasShown('Bad gateway')).toBe(false)
  expect([phone.count('withdrawal'), await usdtOf(phone)]).toEqual([0, before - 61.25])
})

test('after leaving the page, the user is not asked to confirm', async ({ phone }) => {
  const { page } = phone
  let answerBanCheck = () => {}
  const pause = new Promise<void>((resolve) => (answerBanCheck = resolve))
  await page.route('**/user/ban/sub/detail', async (route) => {
    await pause
    await route.continue()
  })
  await open(phone, 2)
  await type(phone, '20')
  await apply(phone).click()
  await phone.navTo('/withdraw/record/2')
  // Starts listening before the answer is released; otherwise the response could pass unnoticed
  // and the test would hang.
  const answered = page.waitForResponse('**/user/ban/sub/detail')
  answerBanCheck()
  await answered
  // Nothing visible marks that a step was left out, so the test gives the page a moment in which
  // it could wrongly go on to the gas check or the confirmation.
  await page.waitForTimeout(300)
  expect([phone.count('checkGas'), phone.count('verify')]).toEqual([0, 0])
})

test('Brix is withdrawn as the chosen coin, once the user has accepted the conditions', async ({ phone }) => {
  const { page } = phone
  // Would stop the withdrawal if the host were asked. The chosen coin is released month by month
  // and needs no network fee, so the test passes only if the gas check is skipped.
  phone.answers.checkGas = false
  await open(phone, 1)
  await page.getByRole('dialog').getByRole('button', { name: 'VADAv3' }).click()
  await amount(phone).fill('500.12345')
  // Extra decimals are cut off after the fourth, not rounded: 500.12345 would otherwise become
  // 500.1235.
  await expect(amount(phone)).toHaveValue('500.1234')
  await type(phone, '500')
  await apply(phone).click()

  const confirm = page.getByRole('button', { name: 'Confirm withdrawal', exact: true })
  const understood = page.getByRole('checkbox')
  // The box is ticked at first, so this click clears it and the confirmation must be refused. The
  // second click below ticks it again.
  await understood.click()
  await confirm.click()
  await expect.poll(() => phone.hasShown('Please confirm that you have read')).toBe(true)
  expect(phone.count('verify')).toBe(0)

  await understood.click()
  await confirm.dblclick()
  await page.getByRole('button', { name: 'Go to withdraw' }).click()
  await phone.expectRoute('/asset/release')
  expect(phone.count('checkGas')).toBe(0)
  const [order] = await ordersOf(phone, 1)
  expect(order).toMatchObject({ originAmount: '500', toToken: 'VADAv3', orderType: 1, withdrawStatus: 1 })
})

test('the chosen target keeps its fee, even if later rules offer no targets', async ({ phone }) => {
  const { page } = phone
  let answerFirst = () => {}
  const pause = new Promise<void>((resolve) => (answerFirst = resolve))
  const targets = [{ id: '1', toSymbolName: 'VADAv3' }, { toSymbolName: 'BRIX' }]
  // Each rule request waits for the same promise, so both the one for the empty form and the one
  // for 500 are held. The fee is 7 with a target id and 1 without, and targets are offered only to
  // requests without an id.
  await page.route('**/withdraw/rule', async (route) => {
    await pause
    const isStaged = route.request().postDataJSON().toCoinConfigId
    const result = { chainId: 56, feeAmount: isStaged ? 7 : 1, toCoinConfigVOS: isStaged ? [] : targets }
    await route.fulfill({ json: { code: 0, result } })
  })
  await phone.open('Tillbox', '/withdraw/1')
  await amount(phone).fill('500')
  answerFirst()
  // The first answer makes VADAv3 the target, whose id triggers another request. That answer has
  // the fee of 7 and no targets: 500 - 7 = 493. A target lost at this point would give 499.
  await expect(arrival(phone)).toContainText('493 BRIX')
  await page.getByRole('dialog').getByRole('button', { name: 'VADAv3' }).click()
  await apply(phone).click()
  const sent = page.waitForRequest('**/withdraw/tx/submit')
  await page.getByRole('button', { name: 'Confirm withdrawal', exact: true }).click()
  // `toEqual` also rules out extra fields: the name of the target and the expected amount stay in
  // the page.
  expect((await sent).postDataJSON()).toEqual({ amount: '500', coinType: 1, toCoinConfigId: '1' })
})

test('the fee belongs to the current amount, even if an outdated answer comes later', async ({ phone }) => {
  const { page } = phone
  let answerFirst = () => {}
  const pause = new Promise<void>((resolve) => (answerFirst = resolve))
  // Holds the rule for 1000, fails the one for 3000 and lets others through, so one page meets an
  // outdated, a current and a missing answer.
  await page.route('**/withdraw/rule', async (route) => {
    const { amount: asked } = route.request().postDataJSON()
    if (asked === '1000') await pause
    if (asked === '3000') return route.abort()
    await route.continue()
  })
  await open(phone, 2)
  await amount(phone).fill('1000')
  await expect(arrival(phone)).toHaveText('Actual arrival')
  await amount(phone).fill('2000')
  await expect(arrival(phone)).toContainText(await arrivalOf(phone, 2000))
  // Recognises the held request by its body. The quotes belong to the pattern, as the amount is
  // sent as text.
  const late = page.waitForResponse((response) => response.request().postData()?.includes('"1000"') ?? false)
  answerFirst()
  await late
  await expect(arrival(phone)).toContainText(await arrivalOf(phone, 2000))
  await amount(phone).fill('3000')
  // After a failed request the fee is unknown. The row shows dashes, not a result based on the fee
  // for 2000.
  await expect(arrival(phone)).toHaveText('Actual arrival-- USDT')
})

test('an approved withdrawal is signed once', async ({ phone }) => {
  const { page } = phone
  const order = (await ordersOf(phone, 1)).find(
    ({ withdrawStatus }: { withdrawStatus: number }) => withdrawStatus === 4,
  )
  // A locator is looked up anew at each use, so it also finds the row after the return to the
  // list.
  const row = page.getByRole('button', { name: 'Approved' })
  await phone.open('Tillbox', '/withdraw/record/1')
  await row.click()

  // Nothing is signed if the signing data fails to load.
  await page.route('**/withdraw/tx/sign/*', (route) => route.abort())
  await sign(phone).click()
  await expect.poll(() => phone.hasShown(NETWORK_TEXT)).toBe(true)
  await expect(sign(phone)).toBeEnabled()
  // The host was not asked yet, so the user must not be warned that the signature may have gone
  // through.
  expect(await phone.hasShown('may have gone through')).toBe(false)
  await page.unroute('**/withdraw/tx/sign/*')

  // The user can't sign the order again while the host is signing, or before the server knows about the signature.
  let answer: (isSigned: boolean) => void = () => {}
  phone.answers.withdrawal = new Promise((resolve) => (answer = resolve))
  await sign(phone).dblclick()
  await expect.poll(() => phone.count('withdrawal')).toBe(1)
  await phone.gesture()
  await row.click()
  await expect(sign(phone)).toBeDisabled()
  // Opens the withdrawal of another coin while the host is still signing. Both payments share one
  // name and can't run together, so this button is disabled until the host has answered.
  await phone.navTo('/withdraw/2')
  await type(phone, '20')
  await expect(apply(phone)).toBeDisabled()
  answer(true)
  await expect(apply(phone)).toBeEnabled()
  await phone.navTo(`/withdraw/detail/1`, { id: order.id })
  // The id is kept outside the page's component, so a newly opened page knows of the signature
  // too.
  await expect(sign(phone)).toBeDisabled()

  phone.answers.withdrawal = false
  // Reloading starts the app afresh and drops the noted signatures, which makes the button usable
  // again. The host now declines, and a declined order must remain open for another try.
  await page.reload()
  await sign(phone).click()
  await expect.poll(() => phone.count('withdrawal')).toBe(2)
  await expect(sign(phone)).toBeEnabled()

  phone.answers.withdrawal = phone.chain('withdrawal')
  await sign(phone).click()
  await expect(page.getByText('Waitting')).toBeVisible()
  await expect(sign(phone)).toBeHidden()
})
