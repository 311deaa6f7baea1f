/*
 * Drives the Brix pages in a simulated phone and checks what the user sees against what was really
 * sent. The tests share the `phone` fixture: `page` is the browser, `answers` sets what the host
 * app replies, and the recorded requests and calls show what reached the server and the host.
 * Playwright routes replace single server answers with failures, delays or outdated data. Their
 * order matters: a route must be in place before the step whose request it should catch, and gone
 * before the step that needs the server's real state.
 */
import { expect, never, soon, test, user, type Phone } from '#tests/phone'

/**
 * Collects the parsed bodies of the requests whose URL ends with the path, in the order in which
 * they were recorded. The match is on the end of the URL, so `/pledge/` with its last slash finds
 * new stakes but not `/pledge/config`. Comparing the whole array with `toEqual` therefore proves
 * both the content and the number of requests.
 */
const sentTo = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())

/**
 * With a string, `exact` demands the whole name in the same case, so 'Confirm' doesn't find
 * 'Confirm Participation'. Playwright ignores `exact` for a regular expression, which is why
 * labels with changing text are matched by their beginning.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Searches only in the open dialog. The page behind it can have a button of the same name, such as
 * 'Confirm' or 'Claim rewards', and a click on a name that matches two buttons fails.
 */
const inSheet = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true })

/** The user's available Brix, and the Brix that the frozen-assets page lists as staked. */
async function brixOf(phone: Phone) {
  // Asks the server directly, past the page, so the result doesn't depend on what the app shows.
  // The amounts become floating-point numbers, so callers round the differences or compare them
  // with a tolerance.
  const { result } = await phone.askServer('/user/balance/list', { coinTypes: [1] })
  return { available: Number(result[0].balance), staked: Number(result[0].currentPledge.pledgeAmount) }
}

/**
 * Simulates a server that returns outdated data after a change: from now on, a request under this path that is sent
 * again gets the same answer as the first time.
 */
async function repeatFirstAnswers({ page }: Phone, path: string) {
  // The memory belongs to one call of this function. Calling it again after `unroute` starts with
  // an empty map, so the then current state becomes the answer that is repeated.
  const answers = new Map<string, string>()
  await page.route(`**${path}`, async (route) => {
    // URL and body together identify a question, so page 1 and page 2 of a list, or two orders
    // under the same path, keep separate answers.
    const question = `${route.request().url()} ${route.request().postData()}`
    // Only a question without a stored answer goes to the server. Changes sent under other paths
    // still take effect there, and the page just doesn't learn of them from this path.
    const answer = answers.get(question) ?? (await (await route.fetch()).text())
    answers.set(question, answer)
    await route.fulfill({ contentType: 'application/json', body: answer })
  })
}

// Lets the host confirm each `verify` call by default. Tests that expect a `verify` count of 0
// thus show that the app didn't ask at all, not that the host refused.
test.beforeEach(({ phone }) => {
  phone.answers.verify = true
})

test.describe('stakes', () => {
  // Follows one stake from typing to its order page. The term of 3601 days is refused because the
  // limit is 3600, then 400 is accepted, and the double click must still leave a single entry in
  // the list of sent stakes.
  test('a double tap makes one stake, in the package shown, and the result opens its order', async ({ phone }) => {
    const { page } = phone
    const before = await brixOf(phone)
    await phone.open('Tillbox', '/engagement/join')
    const amount = page.getByLabel('Participation Amount')
    await button(phone, /^3 mths/).click()
    // Types key by key, as the fraction is the point here. If the field merely swallowed the dot,
    // the 5 would follow and make 10005. The expected 24.993 is the reward that the test of the
    // changed rate also sees for a plain 1000.
    await amount.pressSequentially('1000.5')
    await expect(page.getByText('24.993 BRIX')).toBeVisible()

    await button(phone, /^Custom/).click()
    await page.getByRole('textbox', { name: 'Custom Participation Days' }).fill('3601')
    await button(phone, 'Participate').click()
    await expect(page.getByText("can't be longer than 3600 days")).toBeVisible()
    await page.getByRole('textbox', { name: 'Custom Participation Days' }).fill('400')
    await button(phone, 'Participate').click()
    await inSheet(phone, 'Confirm Participation').dblclick()
    await expect(page.getByText('Participation Successful!')).toBeVisible()

    // The typed 1000.5 arrives as 1000, and the custom package is sent as type 5 with its term in
    // days. The package of 3 months that was chosen first leaves no trace.
    expect(sentTo(phone, '/brix/pledge/')).toEqual([{ amount: 1000, pledgeType: 5, pledgeDay: 400 }])
    const now = await brixOf(phone)
    // Checks that the same 1000 left the available balance and joined the staked one. Rounding
    // removes the tiny errors of subtracting floating-point numbers.
    expect([before.available - now.available, now.staked - before.staked].map(Math.round)).toEqual([1000, 1000])
    // The button shows whole Brix with grouping commas, so the expected text is rounded down and
    // formatted in the same way.
    await expect(button(phone, /^Available balance/)).toContainText(Math.floor(now.available).toLocaleString('en'))
    await expect(amount).toHaveValue('')
    await inSheet(phone, 'View Records').click()
    await expect(page.locator('.order-card')).toContainText('400 days')
  })

  test('accepts a custom term after the rule has failed to load once', async ({ phone }) => {
    // `times: 1` drops only the first request for the rule. The first tap on Participate reports
    // the error, and the second must load the rule again instead of staying stuck on the failure.
    await phone.page.route('**/pledge/rule', (route) => route.abort(), { times: 1 })
    await phone.open('Tillbox', '/engagement/join')
    await button(phone, /^Custom/).click()
    await phone.page.getByLabel('Participation Amount').fill('1000')
    await button(phone, 'Participate').click()
    await expect(phone.page.getByText('Network error')).toBeVisible()
    await button(phone, 'Participate').click()
    await expect(inSheet(phone, 'Confirm Participation')).toBeVisible()

    // The same single failure on the page of an order. No error is expected this time: one tap on
    // Confirm has to get as far as the warning about the lower rate.
    await phone.page.route('**/pledge/rule', (route) => route.abort(), { times: 1 })
    await phone.open('Tillbox', '/pledge/detail?id=5008')
    await button(phone, 'Upgrade').click()
    await inSheet(phone, /^Custom/).click()
    await inSheet(phone, 'Confirm').click()
    await expect(phone.page.getByRole('dialog', { name: 'Lower APY' })).toBeVisible()
  })

  test('keeps the field for the days visible above the keyboard of a small phone', async ({ phone }) => {
    const { page } = phone
    // A height of 300 pixels imitates the space that an open keyboard leaves, since the test
    // browser shows no keyboard of its own.
    await page.setViewportSize({ width: 320, height: 300 })
    await phone.open('Tillbox', '/pledge/detail?id=5008')
    await button(phone, 'Upgrade').click()
    await inSheet(phone, /^Custom/).click()
    const days = page.getByRole('textbox', { name: 'Custom Participation Days' })
    await days.focus()
    // A ratio of 1 means that the whole field must be visible. By default, Playwright is content
    // with any visible part.
    await expect(days).toBeInViewport({ ratio: 1 })
  })

  test('disables the buttons of a redeemed order while it loads again', async ({ phone }) => {
    await phone.open('Tillbox', '/pledge/detail?id=5005')
    await button(phone, 'Redemption').click()
    // Leaves the request for the order unanswered from here on. The route is set after the page
    // has loaded, so only the reload after the redemption hangs, and the buttons must stay
    // disabled on the strength of the old data.
    await phone.page.route('**/pledge/detail', () => never)
    await inSheet(phone, 'Redeem now').click()
    await inSheet(phone, 'Got It').click()
    await expect(button(phone, 'Redemption')).toBeDisabled()
    await expect(button(phone, 'Continue Earning')).toBeDisabled()
  })

  test('clears the amount after a lost reply, but keeps the custom term', async ({ phone }) => {
    const { page } = phone
    // The `$` limits the route to the request that makes the stake, so the packages under
    // `/pledge/config` still load. A 504 doesn't tell the app whether the stake was made, so a
    // kept amount would invite the user to stake it twice.
    await page.route(/\/pledge\/$/, (route) => route.fulfill({ status: 504 }))
    await phone.open('Tillbox', '/engagement/join')
    await button(phone, /^Custom/).click()
    const days = page.getByRole('textbox', { name: 'Custom Participation Days' })
    await days.fill('400')
    await page.getByLabel('Participation Amount').fill('1000')
    await button(phone, 'Participate').click()
    // Requests from before this point stay in the list, so the later check compares with this
    // count instead of expecting a fixed number.
    const countBefore = sentTo(phone, '/pledge/config').length
    await inSheet(phone, 'Confirm Participation').click()
    await inSheet(phone, 'Got it').click()
    await soon(() => sentTo(phone, '/pledge/config').length).toBeGreaterThan(countBefore)
    await expect(page.getByLabel('Participation Amount')).toHaveValue('')
    await expect(days).toHaveValue('400')
  })

  test('shows an empty list to a user without stakes', async ({ phone }) => {
    // The answer is a success, but its result has no list at all. The page must treat that like an
    // empty list, and the check below shows that it doesn't ask for the records either.
    await phone.page.route('**/pledge/current', (route) => route.fulfill({ json: { code: 0, result: {} } }))
    await phone.open('Tillbox', '/engagement/overview')
    await expect(phone.page.getByText('No Data Available', { exact: true })).toBeVisible()
    expect(sentTo(phone, '/pledge/record')).toEqual([])
  })

  test('refuses an upgrade during the settlement, and warns of a lower rate after it', async ({ phone }) => {
    const { page } = phone
    // The same command opens and closes the settlement window, so it must be sent twice. After the
    // second call upgrades are possible again, although the notice is still on the screen.
    await phone.askServer('/__phone/operator', 'Open or close the settlement window')
    await phone.open('Tillbox', '/pledge/detail?id=5008&showUp=1')
    await expect(page.getByText('Rewards are being settled')).toBeVisible()
    await phone.askServer('/__phone/operator', 'Open or close the settlement window')
    await inSheet(phone, 'I know').click()
    await button(phone, 'Upgrade').click()
    await inSheet(phone, /^Custom/).click()
    const days = page.getByRole('textbox', { name: 'Custom Participation Days' })
    // 200 days are too few for this order. The first Confirm only raises the field to 721 and
    // opens no second dialog, so the user sees the corrected term before confirming it. The next
    // Confirm leads to the warning.
    await days.fill('200')
    await inSheet(phone, 'Confirm').click()
    await expect(days).toHaveValue('721')
    await expect(page.getByRole('dialog')).toHaveCount(1)
    await inSheet(phone, 'Confirm').click()
    const warning = page.getByRole('dialog', { name: 'Lower APY' })
    await expect(warning).toContainText('13.5%')
    // At this point the user has confirmed the term but not yet the lower rate, so the host must
    // not have been asked to verify anything.
    expect(phone.count('verify')).toBe(0)
    await warning.getByRole('button', { name: 'Confirm' }).click()
    await inSheet(phone, 'View Records').click()
    await expect(page.locator('.order-card')).toContainText('721 days')
    await expect(button(phone, 'Upgrade')).toBeDisabled()
    // One entry proves that neither the refused attempt during the settlement nor the corrected
    // 200 days reached the server.
    expect(sentTo(phone, '/upgrade')).toEqual([{ pledgeType: 5, pledgeDay: 721, recordId: '5008' }])
  })

  test('sends no stake if the rate has changed, but shows the new rate', async ({ phone }) => {
    const { page } = phone
    await phone.open('Tillbox', '/engagement/join')
    await page.getByLabel('Participation Amount').fill('1000')
    await expect(page.getByText('24.993 BRIX')).toBeVisible()
    // Does nothing until the route below replaces it with the function that releases the held
    // answer.
    let answer = () => {}
    // Set after the first reward is visible, so the page has already worked with the old rate. The
    // route keeps the server's other fields, but leaves one package with a rate of 0.01.
    await page.route('**/pledge/config', async (route) => {
      const response = await route.fetch()
      const { result } = await response.json()
      // Holds the new rate back until the test calls `answer`, so the user confirms while the old
      // reward is still shown.
      await new Promise<void>((resolve) => (answer = resolve))
      await route.fulfill({ json: { code: 0, result: { ...result, list: [{ ...result.list[0], rate: 0.01 }] } } })
    })
    await button(phone, 'Participate').click()
    await inSheet(phone, 'Confirm Participation').click()
    answer()
    // The reward falls from 24.993 to 2.493, and the dialog stays open with its button enabled.
    // The user has to agree to the new figure with another tap, and until then no stake is sent.
    await expect(page.getByRole('dialog')).toContainText('2.493 BRIX')
    await expect(inSheet(phone, 'Confirm Participation')).toBeEnabled()
    expect(sentTo(phone, '/brix/pledge/')).toEqual([])
  })

  test('re-invests only once the packages are loaded, and not for a term above the limit', async ({ phone }) => {
    const { page } = phone
    // The packages fail to load once. Without them there is no valid term to send, so Confirm
    // stays disabled until Reload succeeds.
    await page.route('**/brix/pledge/config', (route) => route.abort(), { times: 1 })
    await phone.open('Tillbox', '/pledge/detail?id=5005')
    await button(phone, 'Continue Earning').click()
    await expect(inSheet(phone, 'Confirm')).toBeDisabled()
    await inSheet(phone, 'Reload').click()
    await inSheet(phone, /^Custom/).click()
    await page.getByRole('textbox', { name: 'Custom Participation Days' }).fill('3601')
    await inSheet(phone, 'Confirm').click()
    await expect(page.getByText("can't be longer than 3600 days")).toBeVisible()
    await inSheet(phone, /^12 mths/).click()
    await inSheet(phone, 'Confirm').click()
    await inSheet(phone, 'Got It').click()
    await expect(page.locator('.order-card')).toContainText('Re-invested')
    // A package of 12 months is sent as type 3 with `pledgeDay` 12, so for this package the field
    // doesn't hold days. The refused 3601 days don't appear.
    expect(sentTo(phone, '/rerun')).toEqual([{ pledgeType: 3, pledgeDay: 12, recordId: '5005' }])
  })

  test('lists that are kept alive show no buttons for an order that was changed on another page', async ({ phone }) => {
    const { page } = phone
    await phone.open('Tillbox', '/pledge/record')
    await expect(page.getByRole('article').first()).toBeVisible()
    await page.getByRole('tab', { name: 'Matured' }).click()
    // Two matured orders are the starting point. One is re-invested on its own page and the other
    // redeemed in the list, and after the first step a single row must remain when the user comes
    // back.
    await expect(button(phone, 'Continue Earning')).toHaveCount(2)
    await button(phone, /^Participation Type/)
      .first()
      .click()
    await page.locator('.order-card').getByRole('button', { name: 'Continue Earning' }).click()
    await inSheet(phone, 'Confirm').click()
    await inSheet(phone, 'Got It').click()
    await phone.backButton.click()
    await expect(page.getByRole('article')).toHaveCount(1)

    await page.getByRole('tab', { name: 'All', exact: true }).first().click()
    await expect(page.getByRole('article')).toHaveCount(15)
    await page.getByRole('tab', { name: 'Matured' }).click()
    // This name must match exactly one button, or the click fails. It works because only one
    // matured order is left in the visible list.
    await button(phone, 'Redemption').click()
    await inSheet(phone, 'Redeem now').click()
    await inSheet(phone, 'Got It').click()
    // Cuts off the earlier requests, so the check sees only what the return to 'All' causes: one
    // request, for the first page, without a filter. The tab must not show the list that it kept
    // from before the redemption.
    const countBefore = sentTo(phone, '/pledge/record').length
    await page.getByRole('tab', { name: 'All', exact: true }).first().click()
    await soon(() => sentTo(phone, '/pledge/record').slice(countBefore)).toEqual([{ pageNum: 1, pageSize: 15 }])
  })

  test('an outdated answer does not bring back the buttons of an order that has ended', async ({ phone }) => {
    const { page } = phone
    // From here on the list and the order page keep getting the state from before the changes.
    // What the user has done since must show all the same.
    await repeatFirstAnswers(phone, '/pledge/record')
    await repeatFirstAnswers(phone, '/pledge/detail')
    // Refuses the first re-investment with an error code inside a normal HTTP answer. The order
    // hasn't changed then, so its button must become usable again.
    await page.route('**/pledge/rerun', (route) => route.fulfill({ json: { code: 500, message: 'Not now' } }), {
      times: 1,
    })
    await phone.open('Tillbox', '/pledge/record?type=2')
    // Locators search anew at each use. `first` and `second` therefore mean the rows at these
    // positions at that moment, not two fixed orders.
    const [first, second] = [0, 1].map((index) => page.getByRole('article').nth(index))
    await first.getByRole('button', { name: 'Continue Earning' }).click()
    await inSheet(phone, 'Confirm').click()
    await expect(page.getByText('Not now')).toBeVisible()
    await inSheet(phone, 'Close').click()
    await expect(first.getByRole('button', { name: 'Continue Earning' })).toBeEnabled()

    await first.getByRole('button', { name: 'Continue Earning' }).click()
    await inSheet(phone, 'Confirm').click()
    await expect(first).toContainText('Re-invested')
    // Lets the real list through before the dialog is closed. The re-invested order then drops
    // out, and `second` finds nothing because one row is left. The answers for the order page are
    // still repeated, which the redemption below relies on.
    await page.unroute('**/pledge/record')
    await inSheet(phone, 'Got It').click()
    await expect(second).toHaveCount(0)

    await button(phone, /^Participation Type/).click()
    const order = page.locator('.order-card')
    await order.getByRole('button', { name: 'Redemption' }).click()
    await inSheet(phone, 'Redeem now').click()
    await inSheet(phone, 'Got It').click()
    await expect(order).toContainText('Redeeming')
  })

  test('redeems one order while the re-investment of another is in flight', async ({ phone }) => {
    const { page } = phone
    // The re-investment never gets its reply. Closing the dialog doesn't end it, so the buttons of
    // that order must stay blocked while those of the other order work.
    await page.route('**/pledge/rerun', () => never)
    await phone.open('Tillbox', '/pledge/record?type=2')
    const [first, second] = [0, 1].map((index) => page.getByRole('article').nth(index))
    await first.getByRole('button', { name: 'Continue Earning' }).click()
    await inSheet(phone, 'Confirm').click()
    await soon(() => sentTo(phone, '/rerun')).toHaveLength(1)
    await inSheet(phone, 'Close').click()
    await expect(first.getByRole('button', { name: 'Redemption' })).toBeDisabled()
    await second.getByRole('button', { name: 'Redemption' }).click()
    await inSheet(phone, 'Redeem now').click()
    await expect(second).toContainText('Redeeming')
  })

  test('redeems matured orders from the list and from their page, and credits them a day later', async ({ phone }) => {
    const { page } = phone
    await phone.open('Tillbox', '/engagement/overview')
    await button(phone, 'To Redeem 2').click()
    const rows = page.getByRole('article')
    await rows.first().getByRole('button', { name: 'Redemption' }).click()
    await inSheet(phone, 'Redeem now').click()
    await inSheet(phone, 'Got It').click()
    await expect(rows.first()).toContainText('Redeeming')

    await rows.last().getByRole('button', { name: 'Participation Type' }).click()
    await page.locator('.order-card').getByRole('button', { name: /^Rede/ }).click()
    await inSheet(phone, 'Redeem now').click()
    await inSheet(phone, 'Got It').click()
    await phone.backButton.click()
    await expect(page.getByText('No Data Available', { exact: true })).toBeVisible()
    await expect(page.getByRole('tab', { name: 'Matured' })).toHaveAttribute('aria-selected', 'true')
    // The ids show that each tap redeemed its own order: 5006 from the first row of the list, then
    // 5005 from its page. Neither asked the host to verify.
    expect(sentTo(phone, '/redeem')).toEqual([{ id: '5006' }, { id: '5005' }])
    expect(phone.count('verify')).toBe(0)

    // Read after both redemptions, when the orders still count as staked. Only the passing day
    // releases them, and the staked amount falls by 1900 in all.
    const before = await brixOf(phone)
    await phone.askServer('/__phone/operator', 'Let a day pass')
    // The last 300 Brix are from an order that was being redeemed before the test.
    expect(before.staked - (await brixOf(phone)).staked).toBe(400 + 1200 + 300)
  })
})

test.describe('dividends', () => {
  test('redeems the pledge only once its quote is loaded, and can cancel the redemption', async ({ phone }) => {
    const { page } = phone
    // The first request for the quote fails. The user must not agree to a redemption whose fee is
    // unknown, so Confirm waits for a successful Reload.
    await page.route('**/calculateRedemptionCommissionFee', (route) => route.abort(), { times: 1 })
    await phone.open('Tillbox', '/record')
    await button(phone, 'Redemption').click()
    await inSheet(phone, 'Redeem now').click()
    await expect(inSheet(phone, 'Confirm')).toBeDisabled()
    await inSheet(phone, 'Reload').click()
    await inSheet(phone, 'Confirm').click()

    await button(phone, 'Cancel redemption').click()
    await inSheet(phone, 'Confirm').click()
    await expect(button(phone, 'Redemption')).toBeVisible()
    expect(sentTo(phone, '/submitExchangeRedemption')).toHaveLength(1)
  })

  test('an outdated answer brings back neither the redemption nor its cancellation', async ({ phone }) => {
    const { page } = phone
    // The statistic keeps saying that nothing is being redeemed. The button for cancelling must
    // appear anyway, as the server has accepted the redemption.
    await repeatFirstAnswers(phone, '/brixExchangeStatistic')
    await phone.open('Tillbox', '/record')
    await button(phone, 'Redemption').click()
    await inSheet(phone, 'Redeem now').click()
    await inSheet(phone, 'Confirm').click()
    await expect(button(phone, 'Cancel redemption')).toBeVisible()

    // Starts a new memory. Its first answer comes from after the redemption, so from now on the
    // outdated state is the opposite one: a redemption that is still running.
    await page.unroute('**/brixExchangeStatistic')
    await repeatFirstAnswers(phone, '/brixExchangeStatistic')
    const tooLate = { code: 150013, message: 'Completed already' }
    // Refuses only the first cancellation. The second one reaches the server, while the statistic
    // still repeats that the redemption is running.
    await page.route('**/cancelExchangeRedemption', (route) => route.fulfill({ json: tooLate }), { times: 1 })
    await button(phone, 'Cancel redemption').click()
    await inSheet(phone, 'Confirm').click()
    await expect(page.getByText('Completed already')).toBeVisible()
    const countBefore = sentTo(phone, '/brixExchangeStatistic').length
    await inSheet(phone, 'Got It').click()
    // Waits for the reload that follows the refusal. At the latest, this request stores the answer
    // with the running redemption, which the page must not believe after the successful
    // cancellation.
    await soon(() => sentTo(phone, '/brixExchangeStatistic').length).toBeGreaterThan(countBefore)

    await button(phone, 'Cancel redemption').click()
    await inSheet(phone, 'Confirm').click()
    await expect(button(phone, 'Redemption')).toBeVisible()
  })

  test('shows the deposit as redeemed only if the server says so', async ({ phone }) => {
    const { page } = phone
    await page.route('**/redemption/can', (route) => route.fulfill({ json: { code: 500, message: 'Not now' } }))
    await phone.open('Tillbox', '/record')
    await expect(button(phone, 'Redemption')).toBeVisible()
    // The text is checked only after both requests have gone out. A failed check must not be taken
    // for a deposit that has already been redeemed.
    await soon(() => sentTo(phone, '/redemption/can')).toHaveLength(2)
    expect(await phone.hasShown('activation fee redeemed')).toBe(false)

    await page.unrouteAll()
    // Stores the answer from before the redemption. The route is removed before the dialog is
    // closed, so that the success text can come from a fresh answer of the server.
    await repeatFirstAnswers(phone, '/redemption/can')
    await phone.open('Tillbox', '/record')
    await button(phone, 'Redeem Activation Fee').click()
    await inSheet(phone, 'Confirm').click()
    await expect(inSheet(phone, 'Close')).toBeVisible()
    await page.unroute('**/redemption/can')
    await inSheet(phone, 'Close').click()
    await expect(page.getByText('activation fee redeemed')).toBeVisible()
  })
})

test.describe('the exchange between chains', () => {
  test.beforeEach(({ phone }) => {
    // Connects the wallet calls of the host to the simulated chain. An entry in `answers` can be a
    // fixed value or a function of the payload, and the tests below replace single entries with
    // either.
    for (const name of ['getuserAddress', 'getBalance', 'exchangeToken']) phone.answers[name] = phone.chain(name)
    phone.answers.getRPC = `${phone.server}/node/1`
  })

  test('asks the host for an exchange only if the fee of the chain is known', async ({ phone }) => {
    const { page } = phone
    // `0x` is a hexadecimal number without digits, so the node's first reply gives no usable fee.
    // The exchange must stop there, before the host is asked to verify.
    await page.route('**/node/1', (route) => route.fulfill({ json: { result: '0x' } }), { times: 1 })
    await phone.open('Tillbox', '/exchange')
    await expect(page.getByText('Balance: 340')).toBeVisible()
    await page.getByLabel('From').fill('120.5')
    await button(phone, 'Confirm').click()
    await expect(page.getByText('Network error')).toBeVisible()
    expect(phone.count('verify')).toBe(0)

    // The host refuses with the text 'false', not the boolean. A plain truth test would take this
    // non-empty string for success and clear the amount.
    phone.answers.exchangeToken = 'false'
    await button(phone, 'Confirm').click()
    await expect(page.getByText('didn’t work')).toBeVisible()
    await expect(page.getByLabel('From')).toHaveValue('120.5')
    phone.answers.exchangeToken = phone.chain('exchangeToken')
    // Empties the recorded calls in place, so the check below sees only the successful attempt and
    // not the refused one.
    phone.calls.length = 0
    await button(phone, 'Confirm').click()
    await inSheet(phone, 'Got It').click()
    await expect(page.getByLabel('From')).toHaveValue('')
    // 340 less the exchanged 120.5 leaves 219.5.
    await expect(page.getByText('Balance: 219.5')).toBeVisible()
    expect(phone.calls.filter(({ handler }) => handler === 'exchangeToken').map(({ payload }) => payload)).toEqual([
      {
        amount: '120.5',
        address: user.address.toLowerCase(),
        fromAddr: `0x${'3'.repeat(40)}`,
        toAddr: `0x${'4'.repeat(40)}`,
        contractAddress: `0x${'5'.repeat(40)}`,
        chainId: 1,
        fee: '210000000000000',
      },
    ])
    await button(phone, 'Exchange History').click()
    await expect(page.locator('.order').first()).toContainText('120.5 BRIX')

    await phone.backButton.click()
    await button(phone, /^Wallet/).click()
    await inSheet(phone, /^Savings/).click()
    await button(phone, 'Maximum').click()
    // The amount has 22 significant digits, more than a JavaScript number can hold. It must stay
    // text or a big integer on the way to the field, or the last digits would change.
    await expect(page.getByLabel('From')).toHaveValue('2750.123456789012345678')
    await button(phone, 'Exchange History').click()
    await expect(page.getByText('No data available')).toBeVisible()
  })

  test('needs the settings and the balance on Ethereum, but not the balance on the other chain', async ({ phone }) => {
    const { page } = phone
    // Removes both balances and the settings, then gives them back one at a time. Each attempt
    // must fail for what is still missing, until only the balance on the other chain is unknown.
    phone.answers.getBalance = null
    await page.route('**/transfer/addition', (route) => route.fulfill({ json: { code: 0, result: null } }))
    await phone.open('Tillbox', '/exchange')
    await expect(page.getByText('Balance: --')).toHaveCount(2)
    await page.getByLabel('From').fill('120')
    await button(phone, 'Confirm').click()
    await expect(page.getByText('Couldn’t load')).toBeVisible()
    await page.unroute('**/transfer/addition')
    await button(phone, 'Confirm').click()
    await expect(page.getByText('didn’t work')).toBeVisible()

    const balance = phone.chain('getBalance')
    // Answers for chain 1 and gives nothing for other chains. This exchange goes through, and the
    // count of 1 shows that the two failed attempts never reached the host.
    phone.answers.getBalance = (asked: { chainId: number }) => (Number(asked.chainId) === 1 ? balance(asked) : null)
    await button(phone, 'Confirm').click()
    await inSheet(phone, 'Got It').click()
    expect(phone.count('exchangeToken')).toBe(1)
  })

  for (const isBack of [true, false])
    test(`allows no second exchange while the host signs, and shows the result ${isBack ? 'after' : 'before'} the user's return`, async ({
      phone,
    }) => {
      let sign = () => {}
      // Keeps the host's signature open until `sign` is called. The test first waits for the call
      // to arrive, because `sign` does nothing before that.
      phone.answers.exchangeToken = () => new Promise((resolve) => (sign = () => resolve(true)))
      await phone.open('Tillbox', '/exchange')
      await expect(phone.page.getByText('Balance: 340')).toBeVisible()
      await button(phone, 'Confirm').click()
      await soon(() => phone.count('exchangeToken')).toBe(1)
      await button(phone, 'Exchange History').click()
      await expect(phone.page.locator('.order').first()).toBeVisible()
      if (isBack) {
        // The exchange page must remember the open signature while the user is elsewhere, or its
        // button would allow a second exchange on return.
        await phone.backButton.click()
        await expect(button(phone, 'Confirm')).toBeDisabled()
      }
      sign()
      await inSheet(phone, 'Got It').click()
      if (!isBack) await phone.backButton.click()
      await expect(button(phone, 'Confirm')).toBeEnabled()
      // The result was already closed, on either page, and must not appear a second time.
      await expect(phone.page.getByRole('dialog')).toHaveCount(0)
    })
})

test.describe('invites', () => {
  test('shows only the owner of the entered code, and binds that code', async ({ phone }) => {
    const { page } = phone
    // Puts another user id into the token, so the app and the server treat this user as a
    // different one, who can still bind a code.
    const token = phone.token.replace(user.uid, '10120008')
    Object.assign(phone.answers, { getToken: token, getUserInfo: { ...user, token }, getPageArgs: { goInvitePage: 1 } })
    // The lookup of the shortened code never ends. Until it does, the sheet must neither keep the
    // owner of the previous code nor allow binding.
    await page.route('**/user/query/YR7110', () => never)
    // The question about the user's inviter keeps its answer from before the binding. 'Invite
    // friends' must work nonetheless and lead to one poster.
    await repeatFirstAnswers(phone, '/inviter/query')
    await phone.open('Tillbox', '/invite?inviteCode=YR71102')
    const sheet = page.getByRole('dialog')
    await expect(sheet).toContainText('Chen Wei-Ting')
    await sheet.getByRole('textbox').fill('YR7110')
    await expect(sheet).not.toContainText('Chen Wei-Ting')
    await expect(inSheet(phone, 'Bind')).toBeDisabled()
    await sheet.getByRole('textbox').fill('YR71844')
    await expect(sheet).toContainText('Sofía Herrera')
    await inSheet(phone, 'Bind').click()
    await button(phone, 'Invite friends').click()
    await soon(() => phone.count('invitationPoster')).toBe(1)
    expect(sentTo(phone, '/user/bind/inviter')).toEqual([{ inviterCode: 'YR71844' }])
  })

  test('receives each reward once, and opens its bill', async ({ phone }) => {
    const { page } = phone
    const before = await brixOf(phone)
    await phone.open('Tillbox', '/invite')
    await button(phone, 'Beginner tasks').click()
    await inSheet(phone, 'Claim rewards').click()
    const reward = page.getByRole('dialog', { name: 'Congratulations' })
    await expect(reward).toContainText('+88')
    await expect(reward).not.toContainText('VEMM')
    // The 88 Brix must be on the server's balance by the time the dialog shows them. `toBeCloseTo`
    // allows for floating-point errors in the sum.
    expect((await brixOf(phone)).available).toBeCloseTo(before.available + 88)
    await reward.getByRole('button', { name: 'View details' }).click()
    await expect(page.getByText('Invitation reward').first()).toBeVisible()

    await phone.backButton.click()
    await button(phone, 'Claim rewards').click()
    await expect(reward).toContainText('VEMM')
    await inSheet(phone, 'Close').click()
    await button(phone, 'Claim rewards').click()
    await expect(page.getByText('Nothing to claim yet')).toBeVisible()
    // The second tap on 'Claim rewards' finds nothing left and sends no further request, so the
    // list still holds only the first claim.
    expect(sentTo(phone, '/receive/all')).toHaveLength(1)
  })

  test('an outdated answer does not bring back a received reward', async ({ phone }) => {
    const reward = phone.page.getByRole('dialog', { name: 'Congratulations' })
    // Covers the paths below `/beginner/`, so the task list keeps describing the reward as
    // unclaimed. After the claim the sheet must show the countdown instead of the button.
    await repeatFirstAnswers(phone, '/beginner/**')
    await phone.open('Tillbox', '/invite')
    await button(phone, 'Beginner tasks').click()
    await inSheet(phone, 'Claim rewards').click()
    await reward.getByRole('button', { name: 'Close' }).click()
    await button(phone, 'Beginner tasks').click()
    await expect(phone.page.getByText('Task countdown')).toBeVisible()
    await expect(inSheet(phone, 'Claim rewards')).toHaveCount(0)
    await inSheet(phone, 'Close').click()
    await button(phone, 'Claim rewards').click()
    await reward.getByRole('button', { name: 'Close' }).click()
    await button(phone, 'Claim rewards').click()
    await expect(phone.page.getByText('Nothing to claim yet')).toBeVisible()
  })
})

test('with empty records from the server, each page can be left and shows no "undefined", "null" or "NaN"', async ({
  phone,
}) => {
  // Triples the time limit, since one test opens all the routes in turn.
  test.slow()
  // Each server request succeeds with a list of one record without fields. This is harder than an
  // empty list, because the pages really have to render a record with nothing in it.
  await phone.page.route(`${phone.server}/**`, (route) => route.fulfill({ json: { code: 0, result: { list: [{}] } } }))
  Object.assign(phone.answers, { getuserAddress: null, getBalance: 'none' })
  const routes = `/engagement/join /engagement/overview /engagement/level/9 /pledge/detail?id=1 /pledge/record /finance
    /record /record/detail?id=1 /redemption/records/detail?id=1 /exchange /exchange/record?address=1 /invite`
  for (const route of routes.split(/\s+/)) {
    await phone.open('Tillbox', route)
    await expect(phone.backButton).toBeVisible()
    await expect(phone.page.locator('.skeleton-bar, .loading-notice')).toHaveCount(0)
    // Missing values that slip into the text show up as one of these words. The route is passed as
    // the message, so a failure names the page.
    for (const slip of ['undefined', 'null', 'NaN', 'Invalid']) expect(await phone.hasShown(slip), route).toBe(false)
    await phone.backButton.click()
    await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
  }
})
