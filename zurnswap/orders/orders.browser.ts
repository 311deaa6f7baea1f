/*
 * Drives the order pages on a simulated phone: taking, publishing, relisting and delisting orders,
 * and claiming back expired ones. The tests set the host's answers, replace chosen server replies
 * with `page.route`, tap through the pages, and then check texts, sent requests or balances. A
 * route must be in place before the tap that causes its request. Where a test needs a slightly
 * different reply, it fetches the present one with `askServer` and changes a field. Many expected
 * amounts follow from a reference price of 0.0125 USDT per BRIX and a fee of 0.3%.
 */
import BigNumber from 'bignumber.js'
import { phoneUsers } from '#simulator/people'
import { expect, soon, test, user, type Phone } from '#tests/phone'

/**
 * Without `exact`, Playwright also matches parts of names: "Confirm" would find "Confirm Publish"
 * too, and a click on several matches fails.
 */
const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Found by its place in the footer, so that a test doesn't depend on the label.
 */
const mainButton = ({ page }: Phone) => page.locator('footer').getByRole('button').last()
const sheet = ({ page }: Phone, name: string) => page.getByRole('dialog', { name, exact: true })

const valuesOf = (fields: Element[]) => fields.map((field) => (field as HTMLInputElement).value)

/**
 * The bodies come in the order of sending, so `at(-1)` is the latest. A URL with a query string
 * after `path` doesn't match.
 */
const sent = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())

/** Reads the Brix and USDT balances. Returns a function that resolves to how much they have changed since then. */
async function watchBalances(phone: Phone) {
  // Asks the server and not the page, so the result shows what was really booked.
  const read = async () => (await phone.askServer('/user/tsf/info')).result
  const before = await read()
  return async () => {
    const now = await read()
    // BigNumber avoids the error of binary fractions, and `toFixed` never writes an exponent, so
    // the differences can be compared as plain strings such as "-12.4248". Each call compares with
    // the same starting balances.
    return ['brixBalance', 'usdtBalance'].map((coin) => new BigNumber(now[coin]).minus(before[coin]).toFixed())
  }
}

function openOrder(phone: Phone, id: number) {
  // Must be set before the app opens. It stays set, so a test that later opens the app for
  // something else has to replace it.
  phone.answers.getPageArgs = { goSwapDetail: id }
  return phone.open('zurnswap')
}

async function openForm(phone: Phone, kind: string, brix: string, usdt: string) {
  await phone.open('zurnswap')
  await button(phone, 'Post order').waitFor()
  await phone.navTo(`/postOrder/${kind}`)
  // The price must have loaded before typing starts, since the form works out and checks amounts
  // with it.
  await expect(phone.page.getByText('1 BRIX = 0.0125 USDT')).toBeVisible()
  // Types key by key, as a user does, so the field's input handling sees each intermediate text.
  // An empty string leaves the field untouched.
  await phone.page.getByRole('textbox').nth(0).pressSequentially(brix)
  await phone.page.getByRole('textbox').nth(1).pressSequentially(usdt)
}

/** Changes the balance or the fee of every coin in the server's answers. */
async function changeCoins(phone: Phone, changes: () => object) {
  // The coins are fetched once, but `changes` runs for each reply. A test can therefore change a
  // variable between two requests, and the next reply has the new value.
  const { result } = await phone.askServer('/listing/coin')
  await phone.page.route('**/listing/coin', (route) =>
    route.fulfill({ json: { code: 0, result: result.map((coin: object) => ({ ...coin, ...changes() })) } }),
  )
}

test.beforeEach(({ phone }) => {
  // The user is the first simulated person, so an order taken by `phoneUsers[2]` has gone to
  // somebody else.
  phone.answers.getUserInfo = { ...user, address: phoneUsers[0].address, token: phone.token }
  phone.answers.verify = true
})

test('a double tap takes an order only once, at the price that the sheet showed', async ({ phone }) => {
  const moved = await watchBalances(phone)
  await phone.open('zurnswap')
  await button(phone, 'BRIX price: low to high').click()
  await button(phone, 'Expiring soon').click()
  // The request after both taps has a single `orderByNum`: the second sorting replaces the first.
  await soon(() => sent(phone, '/order/page').at(-1)).toEqual({
    pageNum: 1,
    pageSize: 15,
    orderStatus: 1,
    orderType: 2,
    orderByNum: '2',
  })
  await phone.navTo('/takingOrder', { id: '1001' })
  await button(phone, 'Buy').click()
  await expect(sheet(phone, 'Confirm order')).toContainText(/Total payment\s*12.4248\s*USDT/)
  // Both clicks arrive before the reply can. The single entry for `/listing/trade` and the
  // balances below prove that the second had no effect.
  await button(phone, 'Confirm').dblclick()
  await button(phone, 'Got it').click()
  await expect(phone.page.getByText('Filled', { exact: true })).toBeVisible()
  expect(sent(phone, '/listing/trade')).toEqual([{ id: 1001 }])
  expect(await moved()).toEqual(['1000', '-12.4248'])
})

test('shows the outcome when the reply to taking an order is lost', async ({ phone }) => {
  // `route.fetch` lets the server book the trade, and `abort` then hides the reply from the page.
  // The page sees a network error although the order is filled, so it has to look the order up
  // again to show the outcome.
  await phone.page.route('**/listing/trade', (route) => route.fetch().then(() => route.abort()))
  await openOrder(phone, 1001)
  await button(phone, 'Buy').click()
  await button(phone, 'Confirm').click()
  await expect(phone.page.getByText('Filled', { exact: true })).toBeVisible()
  expect(await phone.hasShown('Operation successful')).toBe(false)
})

test('shows an order as filled when the server refuses because somebody else has taken it', async ({ phone }) => {
  await openOrder(phone, 1001)
  await button(phone, 'Buy').click()
  await expect(sheet(phone, 'Confirm order')).toBeVisible()
  // The changed order is put in place only when the trade request arrives. Until then the page
  // must see a listed order, or the sheet would not open. The detail route must be ready before
  // the refusal is sent, because the page may reload the order at once.
  await phone.page.route('**/listing/trade', async (route) => {
    const { result } = await phone.askServer('/listing/detail/1001')
    const taken = { ...result, orderStatus: 2, trader: phoneUsers[2].address }
    await phone.page.route('**/listing/detail/1001', (detail) => detail.fulfill({ json: { code: 0, result: taken } }))
    await route.fulfill({ json: { code: 170002, message: 'This order is no longer listed' } })
  })
  await button(phone, 'Confirm').click()
  await expect(phone.page.getByText('This order is no longer listed')).toBeVisible()
  await expect(phone.page.getByText('Filled', { exact: true })).toBeVisible()
  await expect(sheet(phone, 'Confirm order')).toBeHidden()
})

test('tells the user when somebody else takes the order while its sheet opens', async ({ phone }) => {
  await openOrder(phone, 1001)
  // An enabled button means that the order has loaded as listed. Only after that may the reply
  // change, so that the tap on "Buy" is what discovers it.
  await expect(button(phone, 'Buy')).toBeEnabled()
  const { result } = await phone.askServer('/listing/detail/1001')
  const taken = { ...result, orderStatus: 2, trader: phoneUsers[2].address }
  await phone.page.route('**/listing/detail/1001', (route) => route.fulfill({ json: { code: 0, result: taken } }))
  await button(phone, 'Buy').click()
  await expect(phone.page.getByText('Something here has changed')).toBeVisible()
  await expect(phone.page.getByText('Filled', { exact: true })).toBeVisible()
  await expect(sheet(phone, 'Confirm order')).toBeHidden()
})

test('closes the confirmation sheet when an earlier attempt for the same order is booked late', async ({ phone }) => {
  // The route below replaces this with the function that releases the held reply.
  let answer = () => {}
  await phone.page.route('**/listing/trade', async (route) => {
    const response = await route.fetch()
    // The server has already booked the trade here, but the page keeps waiting until the test
    // calls `answer`.
    await new Promise<void>((resolve) => (answer = resolve))
    await route.fulfill({ response })
  })
  await openOrder(phone, 1001)
  // Read before the trade is sent, so this copy still has the order as listed.
  const { result: listed } = await phone.askServer('/listing/detail/1001')
  await button(phone, 'Buy').click()
  await button(phone, 'Confirm').click()
  await soon(() => sent(phone, '/listing/trade').length).toBe(1)
  // Makes the order look untaken on the second visit, so that its sheet can open while the first
  // attempt is still pending.
  await phone.page.route('**/listing/detail/1001', (route) => route.fulfill({ json: { code: 0, result: listed } }))
  await phone.navTo('/home')
  await phone.navTo('/takingOrder', { id: '1001' })
  await button(phone, 'Buy').click()
  await expect(sheet(phone, 'Confirm order')).toBeVisible()
  // Has to come before `answer()`. Once the late reply arrives, the page must be able to load the
  // order as filled.
  await phone.page.unroute('**/listing/detail/1001')
  answer()
  await expect(phone.page.getByText('Filled', { exact: true })).toBeVisible()
  await expect(sheet(phone, 'Confirm order')).toBeHidden()
})

test('clears the form and lists the new order when the reply to publishing it is lost', async ({ phone }) => {
  const fields = phone.page.getByRole('textbox')
  // The server creates the order, but the page never gets the reply.
  await phone.page.route('**/listing/publish', (route) => route.fetch().then(() => route.abort()))
  await openForm(phone, 'sell', '1234', '16')
  await mainButton(phone).click()
  await button(phone, 'Confirm Publish').click()
  await button(phone, 'Got it').click()
  // Both amounts are cleared and the price stays: 16 ÷ 1234 = 0.0129659…, cut to six decimals.
  expect(await fields.evaluateAll(valuesOf)).toEqual(['', '', '0.012965'])
  await phone.navTo('/order/index')
  await expect(phone.page.getByText(/1,?234\s*BRIX/).first()).toBeVisible()
})

test('accepts ".5" and "0.50" in each number field, and rejects "12,5"', async ({ phone }) => {
  await openForm(phone, 'sell', '', '')
  for (const field of await phone.page.getByRole('textbox').all()) {
    await field.focus()
    // ".5" gains its leading zero, while "0.50" keeps its last one. The field is emptied each
    // time, so no input builds on the one before.
    for (const [keys, shown] of Object.entries({ '.5': '0.5', '0.50': '0.50', '2.7': '2.7', '12.5': '12.5' })) {
      await field.fill('')
      await field.pressSequentially(keys)
      await expect(field).toHaveValue(shown)
    }
  }
  // The comma must not be dropped silently, since "12,5" would then become 125.
  await openForm(phone, 'sell', '1000', '12,5')
  await expect(phone.page.getByRole('alert')).toBeVisible()
  await expect(mainButton(phone)).toHaveAttribute('aria-disabled', 'true')
})

// A tap also sends touch events, which a mouse click doesn't, so both ways of clearing are tried.
for (const press of ['click', 'tap'] as const) {
  test(`does not compute a price from an amount that a ${press} has cleared`, async ({ phone }) => {
    await openForm(phone, 'sell', '1000', '125')
    await button(phone, 'Clear').last()[press]()
    // The keys go to whichever element has the focus, so this works only if clearing leaves it in
    // the field. 12.5 ÷ 1000 gives 0.0125, whereas the cleared 125 would have given 0.125.
    await phone.page.keyboard.type('12.5')
    expect(await phone.page.getByRole('textbox').evaluateAll(valuesOf)).toEqual(['1000', '12.5', '0.0125'])
  })
}

test('keeps the focus in an amount field after clearing it', async ({ phone }) => {
  await openForm(phone, 'sell', '1000', '12.5')
  await button(phone, 'Clear').first().click()
  // No field is clicked first: the text lands in the Brix field only if that kept the focus. The
  // price follows as 12.5 ÷ 2000 = 0.00625.
  await phone.page.keyboard.type('2000')
  expect(await phone.page.getByRole('textbox').evaluateAll(valuesOf)).toEqual(['2000', '12.5', '0.00625'])
})

test('loads the reference price after an outage, and keeps the amount that was typed', async ({ phone }) => {
  await phone.open('zurnswap')
  await button(phone, 'Post order').waitFor()
  // Blocked only after the start page has loaded, so the form itself is what meets the outage.
  await phone.page.route('**/listing/**', (route) => route.abort())
  await phone.navTo('/postOrder/sell')
  await phone.page.getByRole('textbox').first().fill('1000')
  await button(phone, 'Reload').waitFor()
  await phone.page.unroute('**/listing/**')
  await button(phone, 'Reload').click()
  // Works out the missing amount from the loaded price: 1000 × 0.0125 = 12.5. The typed 1000 must
  // survive the reload.
  await button(phone, 'Fill in').click()
  await expect(button(phone, 'Reload')).toBeHidden()
  expect(await phone.page.getByRole('textbox').evaluateAll(valuesOf)).toEqual(['1000', '12.5', '0.0125'])
})

test('only corrects the amounts on the first tap if the price is out of range', async ({ phone }) => {
  // 20 ÷ 1000 is a price of 0.02, above the upper limit of 0.01375, which is 110% of the reference
  // price.
  await openForm(phone, 'sell', '1000', '20')
  await mainButton(phone).click()
  await expect(phone.page.getByText('Allowed unit price: 0.01125~0.01375')).toBeVisible()
  // The USDT amount stays, the price drops to the limit, and the Brix amount becomes 20 ÷ 0.01375
  // = 1454.5454…, cut to six decimals. The user sees these new figures before a second tap opens
  // the sheet.
  expect(await phone.page.getByRole('textbox').evaluateAll(valuesOf)).toEqual(['1454.545454', '20', '0.01375'])
  await expect(sheet(phone, 'Confirm order')).toBeHidden()
  await mainButton(phone).click()
  await expect(sheet(phone, 'Confirm order')).toContainText('1,454.545454')
  await button(phone, 'Confirm Publish').click()
  await expect(phone.page.getByText('Order created')).toBeVisible()
  expect(sent(phone, '/listing/publish')).toMatchObject([{ amount: '1454.545454', unitPrice: 0.01375 }])
})

test('opens no sheet if the amount changes during the checks, and uses the latest fee in the next sheet', async ({
  phone,
}) => {
  let answer = () => {}
  let tradeFee = '0.003'
  // Holds each ban check until the test releases it, which leaves time to edit the form while the
  // checks run.
  await phone.page.route('**/ban/sub/detail', async (route) => {
    await new Promise<void>((resolve) => (answer = resolve))
    await route.fulfill({ json: { code: 0, result: {} } })
  })
  await changeCoins(phone, () => ({ tradeFee }))
  await openForm(phone, 'sell', '4000', '50')
  // The form has loaded with a fee of 0.3%. From here on, replies have 0.5%.
  tradeFee = '0.005'
  await mainButton(phone).click()
  await expect(mainButton(phone)).toBeDisabled()
  // The checks began with 4000, so their result no longer fits the form, and the sheet must stay
  // closed.
  await phone.page.getByRole('textbox').first().fill('400')
  answer()
  await expect(mainButton(phone)).toBeEnabled()
  await expect(sheet(phone, 'Confirm order')).toBeHidden()
  await phone.page.getByRole('textbox').nth(1).fill('5')
  await mainButton(phone).click()
  await expect(mainButton(phone)).toBeDisabled()
  answer()
  // 400 plus 0.5% is 402. The fee that the form first loaded would give 401.2.
  await expect(sheet(phone, 'Confirm order')).toContainText(/Total payment\s*402\s*BRIX/)
})

test('forgets an expiry that was chosen but not confirmed', async ({ phone }) => {
  const wheels = sheet(phone, 'Customize time')
  const date = wheels.getByRole('tab', { name: /^Date/ })
  await openForm(phone, 'sell', '', '')
  // Shared by both visits, so the second opens the wheels in just the same way as the first.
  const openWheels = async () => {
    await phone.page.getByRole('button', { name: 'Set expiration time' }).click()
    await button(phone, 'Customize').click()
    await date.click()
  }
  await openWheels()
  const today = await date.innerText()
  await wheels.getByRole('listbox', { name: 'Year' }).getByRole('option').nth(1).click()
  // Proves that the wheel has really moved the date. Otherwise the last check would pass even if
  // nothing had been chosen.
  await expect(date).not.toHaveText(today)
  await button(phone, 'Close').click()
  await openWheels()
  await expect(date).toHaveText(today)
})

test('offers only future dates of expiry, and publishes nothing once the chosen one has passed', async ({ phone }) => {
  // Installed before the app opens, so that the page's own timers and `Date.now()` follow the
  // simulated clock.
  await phone.page.clock.install()
  await openForm(phone, 'sell', '1000', '12.5')
  await phone.page.getByRole('button', { name: 'Set expiration time' }).click()
  await button(phone, 'Customize').click()
  await sheet(phone, 'Customize time').getByRole('button', { name: 'Confirm' }).click()
  await mainButton(phone).click()
  await expect(sheet(phone, 'Confirm order')).toBeVisible()
  // Eleven minutes are enough to pass the date that the wheels offer first. The sheet is already
  // open, so the expiry has to be checked again on publishing.
  await phone.page.clock.fastForward('11:00')
  await button(phone, 'Confirm Publish').click()
  await expect(phone.page.getByText('The expiration time has passed')).toBeVisible()
  expect(sent(phone, '/listing/publish')).toEqual([])
})

test('shows "--" for a balance that failed to load, and does not treat it as too low', async ({ phone }) => {
  // A failed request leaves the balance unknown, which is not the same as 0. The tap on "Buy"
  // below can then load it.
  await phone.page.route('**/listing/coin', (route) => route.abort())
  await openOrder(phone, 1001)
  await expect(phone.page.locator('.coin-balance')).toContainText('--')
  await phone.page.unroute('**/listing/coin')
  await button(phone, 'Buy').click()
  await expect(sheet(phone, 'Confirm order')).toBeVisible()
})

test('publishes no order while its fee can’t be loaded, and says so', async ({ phone }) => {
  await openForm(phone, 'sell', '1000', '12.5')
  // The reply counts as a success but has no coins. It starts after the form has loaded, so only
  // the later requests meet it.
  await phone.page.route('**/listing/coin', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await mainButton(phone).click()
  await button(phone, 'Confirm Publish').click()
  await expect(phone.page.getByText('Couldn’t load, please try again later')).toBeVisible()
  expect(sent(phone, '/listing/publish')).toEqual([])
  await phone.page.unroute('**/listing/coin')
  // The sheet is still open after the failure, so the user can try again without filling in the
  // form anew.
  await button(phone, 'Confirm Publish').click()
  await expect(phone.page.getByText('Order created')).toBeVisible()
})

// Three successful replies that lack the balance in different ways. Unlike a failed request, which
// shows "--", they count as 0 and stop the purchase.
for (const [missing, leftOut] of Object.entries({
  balance: (coins: object[]) => coins.map((coin) => ({ ...coin, balance: null })),
  coin: (coins: { coinSymbol: string }[]) => coins.filter(({ coinSymbol }) => coinSymbol !== 'USDT'),
  'list of coins': () => [],
})) {
  test(`treats a missing ${missing} as a balance of 0`, async ({ phone }) => {
    const { result } = await phone.askServer('/listing/coin')
    await phone.page.route('**/listing/coin', (route) => route.fulfill({ json: { code: 0, result: leftOut(result) } }))
    await openOrder(phone, 1001)
    await expect(phone.page.locator('.coin-balance')).toContainText(/^0/)
    await button(phone, 'Buy').click()
    await expect(phone.page.getByText('Insufficient balance')).toBeVisible()
  })
}

test('publishes no order without its total, and offers "Reload" if a coin is missing', async ({ phone }) => {
  await openForm(phone, 'sell', '1000', '12.5')
  // The sheet loads the coins once more when it opens. Without this wait, they could count as fresh later on.
  const coinsLoaded = phone.page.waitForResponse('**/listing/coin')
  await mainButton(phone).click()
  await coinsLoaded
  // 1000 plus the fee of 0.3%.
  await expect(sheet(phone, 'Confirm order')).toContainText(/Total payment\s*1,003\s*BRIX/)
  await phone.page.route('**/listing/coin', (route) => route.fulfill({ json: { code: 0, result: [] } }))
  await phone.page.clock.install()
  // Moves the clock on by a minute, so that the coins loaded for the sheet are too old to be used
  // again and the next tap requests them.
  await phone.page.clock.fastForward('01:00')
  await button(phone, 'Confirm Publish').click()
  // The first tap finds the coin missing and can no longer tell the total. A further tap gives the
  // message, and neither sends an order.
  await expect(sheet(phone, 'Confirm order')).toContainText(/Total payment\s*--\s*BRIX/)
  await button(phone, 'Confirm Publish').click()
  await expect(phone.page.getByText('Couldn’t load, please try again later').first()).toBeVisible()
  await button(phone, 'Close').click()
  await phone.page.unroute('**/listing/coin')
  await button(phone, 'Reload').click()
  await expect(button(phone, 'Reload')).toBeHidden()
  await expect(mainButton(phone)).toHaveAttribute('aria-disabled', 'false')
  expect(sent(phone, '/listing/publish')).toEqual([])
})

test('notices a deposit that the host has not announced, for taking and for publishing', async ({ phone }) => {
  // Read anew for each reply of the coin list, so assigning to it acts as a deposit or a
  // withdrawal.
  let balance = 0
  await changeCoins(phone, () => ({ balance }))
  await openOrder(phone, 1001)
  await button(phone, 'Buy').click()
  await expect(phone.page.getByText('Insufficient balance')).toBeVisible()
  // Nothing tells the page about this. The next tap has to ask the server again, and not rely on
  // the balance that it refused before.
  balance = 5000
  await button(phone, 'Buy').click()
  await expect(sheet(phone, 'Confirm order')).toBeVisible()

  balance = 0
  // Clears the order that `openOrder` has set, so that the app opens on its start page, where
  // `openForm` waits for "Post order".
  phone.answers.getPageArgs = {}
  await openForm(phone, 'sell', '1000', '12.5')
  balance = 5000
  // `force` skips Playwright's wait for an enabled button, so the tap arrives even if the button
  // is marked as disabled.
  await button(phone, 'Insufficient balance').click({ force: true })
  await expect(sheet(phone, 'Confirm order')).toBeVisible()
})

test('shows "Reload", not "Order not found", after a server error', async ({ phone }) => {
  // The order may well exist, so the page must offer another attempt and not call it missing.
  await phone.page.route('**/listing/detail/*', (route) =>
    route.fulfill({ status: 503, json: { code: 503, message: 'Busy' } }),
  )
  await openOrder(phone, 1001)
  await expect(button(phone, 'Reload')).toBeVisible()
  await expect(phone.page.getByText('Order not found')).toBeHidden()
})

test('an order without its price cannot be taken', async ({ phone }) => {
  const { result } = await phone.askServer('/listing/detail/1001')
  // Only the amount to pay is missing. Without it the user could not know what taking the order
  // costs.
  await phone.page.route('**/listing/detail/*', (route) =>
    route.fulfill({ json: { code: 0, result: { ...result, needPayAmount: null } } }),
  )
  await openOrder(phone, 1001)
  await expect(button(phone, 'Buy')).toBeDisabled()
})

test('a user whose address the host doesn’t know can take an order', async ({ phone }) => {
  // `isMine` answers false for a user without an address, so a missing address must not make an
  // order look like the user's own.
  phone.answers.getUserInfo = { ...user, address: undefined, token: phone.token }
  await openOrder(phone, 1001)
  await button(phone, 'Buy').click()
  await expect(sheet(phone, 'Confirm order')).toBeVisible()
})

test('does not take an order whose fee is unknown, and says why', async ({ phone }) => {
  const { result } = await phone.askServer('/listing/detail/1001')
  // Removes the fee rate from the order itself. It isn't taken as 0, because the total shown would
  // then be too low.
  await phone.page.route('**/listing/detail/*', (route) =>
    route.fulfill({ json: { code: 0, result: { ...result, payCoinFeeRate: null } } }),
  )
  await openOrder(phone, 1001)
  await button(phone, 'Buy').click()
  await expect(phone.page.getByText('Couldn’t load, please try again later')).toBeVisible()
  await expect(sheet(phone, 'Confirm order')).toBeHidden()
})

test('shows no message if the server could not count the visit', async ({ phone }) => {
  // The first visit gets a refusal with a message, and the second no reply at all. The loop below
  // looks for the matching words in the same order.
  const replies = ['Not counted', undefined]
  await phone.page.route('**/visit/addLog', (route) => {
    const message = replies.shift()
    return message ? route.fulfill({ json: { code: 9, message } }) : route.abort()
  })
  for (const words of ['Not counted', 'Network error']) {
    await phone.open('zurnswap')
    await soon(() => sent(phone, '/visit/addLog').length).toBe(1)
    await expect(phone.page.locator('.order-card').first()).toBeVisible()
    // A message that should not appear can't be waited for, so this gives it time to show up.
    await phone.page.waitForTimeout(300)
    expect(await phone.hasShown(words)).toBe(false)
  }
})

test('a ban or a missing backup stops the user from taking an order, a refused ban check does not', async ({
  phone,
}) => {
  // The first check reports a ban. The second is refused, which `passesRefusal` in the guards lets
  // through, so only the missing backup can stop that attempt.
  const replies = [{ code: 0, result: { banStatus: true } }, { code: 9 }]
  await phone.page.route('**/ban/sub/detail', (route) => route.fulfill({ json: replies.shift() }))
  phone.answers.getPageArgs = { goSwapDetail: 1001, mpcBackupStatus: '0' }
  await phone.open('zurnswap')
  await button(phone, 'Buy').click()
  await soon(() => phone.count('openBanView')).toBe(1)
  await button(phone, 'Buy').click()
  await button(phone, 'Confirm').click()
  await soon(() => phone.count('backupMpc')).toBe(1)
  expect(sent(phone, '/listing/trade')).toEqual([])
})

test('publishes a private sell order as typed, and delists it', async ({ phone }) => {
  const moved = await watchBalances(phone)
  const taker = phoneUsers[1].address
  // The clipboard gives an error, so "Paste" fills in nothing and the address has to come from the
  // address book.
  Object.assign(phone.answers, { getClipboardValue: { error: 'none' }, getBookAddress: taker })
  await openForm(phone, 'sell', '1000', '12.5')
  await phone.page.getByRole('switch').click()
  await button(phone, 'Paste').click()
  await button(phone, 'Address book').click()
  await phone.page.getByRole('button', { name: 'Set expiration time' }).click()
  await button(phone, '1 day').click()
  await mainButton(phone).click()
  await expect(sheet(phone, 'Confirm order')).toContainText(/Total payment\s*1,003\s*BRIX/)
  await button(phone, 'Confirm Publish').dblclick()
  await button(phone, 'View order').click()
  // The list has one entry although "Confirm Publish" was clicked twice.
  const [order, ...more] = sent(phone, '/listing/publish')
  expect(more).toEqual([])
  expect(order).toMatchObject({
    tradeCoin: 'BRIX',
    payCoin: 'USDT',
    amount: '1000',
    unitPrice: 0.0125,
    orderType: 2,
    chainId: '',
    designatedTrader: taker,
  })
  // The expiry is in milliseconds. One decimal of precision allows a difference of up to 0.05
  // days, or 72 minutes, which covers the running time of the test.
  expect((order.timeOut - Date.now()) / 86_400_000).toBeCloseTo(1, 1)
  // Publishing takes the 1000 BRIX and the fee of 3 at once. The USDT arrives only when the order
  // is filled.
  expect(await moved()).toEqual(['-1003', '0'])

  await button(phone, 'Delist order').click()
  await button(phone, 'Confirm').click()
  await button(phone, 'Got it').click()
  await expect(phone.page.getByText('Delisted at')).toBeVisible()
  // Measured from the same start as above: delisting gives back the fee as well as the amount.
  expect(await moved()).toEqual(['0', '0'])
})

test('limits the price of a buy order, and keeps the form if the server refuses it', async ({ phone }) => {
  const moved = await watchBalances(phone)
  await openForm(phone, 'buy', '1000', '12.5')
  const price = phone.page.getByLabel('Unit price')
  await price.fill('0.02')
  await mainButton(phone).click()
  await expect(phone.page.getByText('Allowed unit price: 0.01125~0.01375')).toBeVisible()
  await button(phone, 'Fill in').click()

  // `times: 1` refuses only the first attempt. The second reaches the server, so its request is at
  // index 1 below.
  await phone.page.route('**/listing/publish', (route) => route.fulfill({ json: { code: 9, message: 'Closed' } }), {
    times: 1,
  })
  await mainButton(phone).click()
  await button(phone, 'Confirm Publish').click()
  await expect(sheet(phone, 'Publish Results')).toContainText('Closed')
  await button(phone, 'Got it').click()
  await mainButton(phone).click()
  await button(phone, 'Confirm Publish').click()
  await expect(phone.page.getByText('Order created')).toBeVisible()
  await expect(phone.page.getByRole('textbox').first()).toHaveValue('1000')
  // A buy order offers USDT, so its amount is 12.5 and its price is in BRIX per USDT: 1000 ÷ 12.5
  // = 80.
  expect(sent(phone, '/listing/publish')[1]).toMatchObject({
    tradeCoin: 'USDT',
    amount: '12.5',
    unitPrice: 80,
    orderType: 1,
  })
  expect(sent(phone, '/listing/publish')[1]).not.toHaveProperty('designatedTrader')
  // The fee is paid in the offered coin: 12.5 plus 0.3% is 12.5375.
  expect(await moved()).toEqual(['0', '-12.5375'])
})

test('relists an order for the same amounts and without a fee', async ({ phone }) => {
  const moved = await watchBalances(phone)
  await openOrder(phone, 1003)
  await button(phone, 'Relist').click()
  await expect(sheet(phone, 'Confirm order')).toContainText(/Pay\s*1,000\s*BRIX\s*Receive when filled\s*12.5\s*USDT/)
  // Goes back and forth between presets and a custom date, to show that the last choice counts and
  // the sheet stays usable.
  await button(phone, '7 days').click()
  await button(phone, 'Customize').click()
  await sheet(phone, 'Customize time').getByRole('button', { name: 'Confirm' }).click()
  await button(phone, 'Customize').click()
  await button(phone, '3 days').click()
  await button(phone, 'Confirm Publish').click()
  await button(phone, 'Got it').click()
  await expect(phone.page.getByText('Now valid until')).toBeVisible()
  // Only the new expiry is sent. The amounts stay as they are in the order, so no balance changes.
  expect(sent(phone, '/listing/reset')).toEqual([{ orderId: 1003, timeOut: expect.any(Number) }])
  expect(await moved()).toEqual(['0', '0'])
})

test('updates the order centre after claiming one order, and after claiming all', async ({ phone }) => {
  const moved = await watchBalances(phone)
  // Looked up afresh at each use, so the same locator finds one order fewer after the first claim
  // and none at the end.
  const waiting = phone.page.getByRole('button', { name: 'Expired, reclaim' })
  await phone.open('zurnswap')
  await button(phone, 'My orders').click()
  await button(phone, 'All').click()
  await button(phone, 'Expired').click()
  await phone.page.getByRole('tab', { name: 'Not reclaimed' }).click()
  // "Expired" gives the status and "Not reclaimed" adds `timeOutReceive: false`, as `filterOf`
  // merges them.
  await soon(() => sent(phone, '/order/page').at(-1)).toEqual({
    pageNum: 1,
    pageSize: 15,
    queryType: 0,
    orderStatus: 3,
    timeOutReceive: false,
  })
  await waiting.first().click()
  await button(phone, 'Reclaim').click()
  await button(phone, 'Confirm').click()
  await button(phone, 'Got it').click()
  await expect(phone.page.getByText('Amount reclaimed')).toBeVisible()
  await phone.backButton.click()
  // The list was kept behind the order's page, so it must have been told of the claim to drop the
  // order.
  await expect(waiting).toHaveCount(1)
  await expect(phone.page.getByText('Orders to reclaim 1')).toBeVisible()

  await button(phone, 'Reclaim all').click()
  await button(phone, 'Confirm').dblclick()
  await button(phone, 'View assets').click()
  await expect(waiting).toHaveCount(0)
  await expect(button(phone, 'Reclaim all')).toBeHidden()
  await soon(() => phone.count('goYaroAssetPage')).toBe(1)
  // The sum of both claims. The double click on "Confirm" must not change it.
  expect(await moved()).toEqual(['1000', '10'])
})

test('counts newly expired orders on the next visit to the order centre', async ({ phone }) => {
  await phone.open('zurnswap')
  await button(phone, 'My orders').click()
  await expect(phone.page.getByText('Orders to reclaim 2')).toBeVisible()
  await phone.backButton.click()
  // The order expires while the user is away from the order centre, so the earlier count of 2 is
  // out of date.
  await phone.askServer('/__phone/operator', 'My oldest order expires')
  await button(phone, 'My orders').click()
  await button(phone, 'Reclaim all').click()
  await expect(sheet(phone, 'Confirm reclaim')).toContainText(/BRIX Amount\s*3,000/)
})

test('does not say "No orders to reclaim" after an empty answer', async ({ phone }) => {
  await phone.open('zurnswap')
  await button(phone, 'My orders').click()
  await button(phone, 'Reclaim all').waitFor()
  // Starts after the overview has loaded with orders to reclaim. The tap reloads it and gets no
  // count, which means unknown, not none.
  await phone.page.route('**/trade/data', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await button(phone, 'Reclaim all').click()
  await expect(phone.page.getByText('Network error, please try again later')).toBeVisible()
  expect(await phone.hasShown('No orders to reclaim')).toBe(false)
})

test('treats a missing fee as 0', async ({ phone }) => {
  // A null fee in the coin list counts as 0, so the total equals the amount. A missing rate in an
  // order that is being taken blocks it instead.
  await changeCoins(phone, () => ({ tradeFee: null }))
  await openForm(phone, 'sell', '1000', '12.5')
  await mainButton(phone).click()
  await expect(sheet(phone, 'Confirm order')).toContainText(/Total payment\s*1,000\s*BRIX.*Transaction fee\s*0 BRIX/)
})

test('loads the chart at each tap on a range, and shows only the latest answer', async ({ phone }) => {
  let answerLate = async () => {}
  await phone.page.route('**/line/chart', async (route) => {
    // The request for a year has no `month`, so it gets 12.
    const { month = 12 } = route.request().postDataJSON()
    // The price equals the number of months, so the figure on the page tells which range it came
    // from.
    const answer = () =>
      route.fulfill({ json: { code: 0, result: [{ tradeDate: '2026-01-05', tradeAvgPrice: month }] } })
    // Keeps the answer for six months back until the test sends it, after the newer ones.
    if (month === 6) answerLate = answer
    else await answer()
  })
  await phone.open('zurnswap')
  await phone.page.getByRole('button', { name: 'BRIX reference price' }).click()
  await phone.page.getByRole('tab', { name: '6M' }).click()
  await phone.page.getByRole('tab', { name: '1Y' }).click()
  await expect(phone.page.locator('.stage[aria-busy=false] canvas')).toBeVisible()
  await phone.page.getByRole('tab', { name: '1Y' }).click()
  // The first request comes from opening the chart. The last two are equal, since a tap on the
  // selected range loads it again.
  await soon(() => sent(phone, '/line/chart')).toEqual([{ month: 3 }, { month: 6 }, { year: 1 }, { year: 1 }])
  // Arrives last but belongs to a range that is no longer selected. If the page used it, the price
  // below would be 6.0000.
  await answerLate()
  await phone.page.getByRole('img', { name: 'Price' }).click()
  await expect(phone.page.getByText('Price: $ 12.0000')).toBeVisible()
})
