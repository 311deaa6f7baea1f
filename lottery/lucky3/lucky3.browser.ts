/*
 * Drives the lottery pages in a browser through the `phone` fixture, which supplies the page, the
 * answers of the host and the requests sent so far. A typical test opens a betting page, picks an
 * option with `join`, confirms, and then compares what the user sees with what the server
 * received. Balances are read from the server first and compared as differences, so the tests
 * don't depend on a fixed amount. Routes, host answers and the fake clock have to be in place
 * before the step that they affect.
 */
import type { Route } from '@playwright/test'
import { flawsOf } from '#tests/flaws'
import { expect, soon, test, type Phone } from '#tests/phone'

const button = (phone: Phone, name: string | RegExp) => phone.page.getByRole('button', { name })
const dialog = (phone: Phone, name: string) => phone.page.getByRole('dialog', { name, exact: true })
/**
 * The command goes to the server by its text. The page is not clicked, so it has to find out about
 * the change by itself.
 */
const press = (phone: Phone, text: string) => phone.askServer('/__phone/operator', text)
/**
 * Asks the server and not the page, so the number shows what was really booked. A `null` amount
 * would count as 0.
 */
const held = async (phone: Phone, path: string) => Number((await phone.askServer(path)).result.residualEnvelope)
const envelopes = (phone: Phone) => held(phone, '/user/envelope/balance')
const luckyEnvelopes = (phone: Phone) => held(phone, '/lucky/yaro/info')
/**
 * Compares the end of the URL: '/batch/receive' finds '/lucky/yaro/bet/win/batch/receive', but
 * '/win/receive' does not.
 */
const sent = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())

/** Bets on red as many times as `joins` says, and opens the confirmation. */
async function join(phone: Phone, joins: number) {
  await button(phone, /14-27/).click()
  // Taps near the left edge and types real keys instead of using `fill`, so the field's own
  // handling of focus and input takes part. Typing 10 has to result in 10 bets, whatever the field
  // held before.
  await phone.page.getByRole('textbox').tap({ position: { x: 4, y: 10 } })
  await phone.page.keyboard.type(String(joins))
  await button(phone, /^Participate in guess/).click()
}

test('places a bet, shows the win and claims it, even if the phone’s clock is an hour ahead', async ({ phone }) => {
  await phone.page.addInitScript(() => {
    // The real function is kept first, since a replacement that called `Date.now` by name would
    // call itself without end. The script runs before those of the page, so the page sees a clock
    // that is 3,600,000 ms, or one hour, ahead from the start.
    const { now } = Date
    Date.now = () => now() + 3_600_000
  })
  // Claims the wins that are still open before the balances are read. Otherwise the claim at the
  // end could bring more than the 19 of this bet.
  await phone.askServer('/lucky/yaro/bet/win/batch/receive')
  const before = [await envelopes(phone), await luckyEnvelopes(phone)]
  phone.answers.getPageArgs = { goLucky3Page: 1 }
  await phone.open('lottery')
  await expect(phone.page.getByText('In Progress')).toBeVisible()
  await button(phone, 'Red and Blue Challenge').click()

  await join(phone, 10)
  await button(phone, /Use$/).click()
  // 4 of the 10 are paid with lucky envelopes, so the confirmation must ask for 10 - 4 = 6
  // envelopes.
  await dialog(phone, 'Lucky Envelope').getByRole('textbox').fill('4')
  await dialog(phone, 'Lucky Envelope').getByRole('button', { name: 'Confirm' }).click()
  await expect(dialog(phone, 'Participate in guess')).toContainText(/Pay envelope\s*6/)
  // The second click must not place a second bet: the list of sent bets below has exactly one
  // entry.
  await button(phone, 'Confirm participation').dblclick()
  await expect(dialog(phone, "You're In!")).toContainText(/Red\s*10/)
  expect(sent(phone, '/bet/round')).toEqual([
    {
      betType: 1,
      deductLuckyYaroAmount: 4,
      betPeriod: expect.stringMatching(/^\d{8}$/),
      betPeriodRound: 1,
      betRoundItemReqs: [{ betType: 1, betValue: '14-27', betRewardOdds: '1.9', betTimes: 10 }],
    },
  ])
  expect([await envelopes(phone), await luckyEnvelopes(phone)]).toEqual([before[0] - 6, before[1] - 4])

  await button(phone, 'Back to Home').click()
  await phone.expectRoute('/lucky3/home')
  // The page must be subscribed before the round ends, or it could miss the message about the
  // draw.
  await soon(() => phone.subscriptions()).toContainEqual(expect.stringContaining('/queue/bet/round/draw'))
  // The win has to be arranged before the next command ends the round. 10 bets at odds of 1.9 then
  // give 19.
  await press(phone, 'Let the user win the next lucky3 draw')
  await press(phone, 'End the lucky3 round now')
  await expect(dialog(phone, 'You Won!')).toContainText(/Red\s*x10\s*19/)
  expect(await flawsOf(phone.page)).toEqual([])
  await button(phone, 'I understand').click()

  await phone.page.locator('footer').getByRole('button', { name: 'Claim' }).click()
  await expect(dialog(phone, 'Successfully received')).toContainText('19')
  await expect(phone.page.locator('footer')).toBeHidden()
  // 4 lucky envelopes were used and 19 were won, so the balance ends 15 higher than it began.
  expect(await luckyEnvelopes(phone)).toBe(before[1] + 15)

  await button(phone, 'View Winning Records').click()
  await expect(button(phone, /#1\b.*\+19.*Received/)).toBeVisible()
  await soon(() => phone.subscriptions()).toEqual([])
})

test('offers to buy envelopes for the full price if the user has never had any', async ({ phone }) => {
  // A result of `null` counts as a balance of zero, so the host is asked for 7 - 0 = 7 envelopes.
  await phone.page.route('**/user/envelope/balance', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 7)
  await button(phone, 'Confirm participation').click()
  await soon(() => phone.calls).toContainEqual({ handler: 'showBuyEnvelopes', payload: '7' })
})

test('sends the bet only after the user has bought the missing envelopes', async ({ phone }) => {
  // Two more bets than the balance covers, so the sale must be for 2, whatever the balance is.
  const joins = (await envelopes(phone)) + 2
  phone.answers.showBuyEnvelopes = false
  await phone.open('lottery', '/lucky3/1')
  await join(phone, joins)
  await button(phone, 'Confirm participation').click()
  await soon(() => phone.calls).toContainEqual({ handler: 'showBuyEnvelopes', payload: '2' })
  // The button is enabled again once the attempt has ended. Checking the sent bets earlier would
  // pass even if a bet were still to come.
  await expect(button(phone, 'Confirm participation')).toBeEnabled()
  expect(sent(phone, '/bet/round')).toEqual([])

  phone.answers.showBuyEnvelopes = phone.chain('showBuyEnvelopes')
  await button(phone, 'Confirm participation').click()
  await expect(dialog(phone, "You're In!")).toContainText(String(joins))
  expect(sent(phone, '/bet/round')).toHaveLength(1)
})

test('needs a new confirmation if the price changes during the envelope sale, and allows one if the host does not answer', async ({
  phone,
}) => {
  const { page } = phone
  const joins = (await envelopes(phone)) + 2
  // The clock is replaced before the page opens, so that the page's timers run on it.
  await page.clock.install()
  await phone.open('lottery', '/lucky3/1')
  await join(phone, joins)
  const confirm = button(phone, 'Confirm participation')
  await confirm.click()
  await soon(() => phone.count('showBuyEnvelopes')).toBe(1)
  // No answer is set for the sale, so the first attempt waits for the host. After 9 seconds on the
  // page's clock it must have given up and freed the button.
  await page.clock.runFor(9000)
  await expect(confirm).toBeEnabled()

  phone.answers.showBuyEnvelopes = phone.chain('showBuyEnvelopes')
  // The route is added when the first price has already been shown. The doubled price thus arrives
  // with the reload after the purchase, while the user has confirmed the old one.
  await page.route('**/bet/price', async (route) => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({ json: { code: 0, result: { ...result, payYaroAmount: joins * 2 } } })
  })
  await confirm.click()
  await expect(dialog(phone, 'Participate in guess')).toContainText(`Pay envelope${joins * 2}`)
  await soon(() => phone.hasShown('has changed')).toBe(true)
  // Two sales and no bet: the purchase alone must not carry the order through at a price that the
  // user has not seen.
  expect([phone.count('showBuyEnvelopes'), sent(phone, '/bet/round')]).toEqual([2, []])
})

test('does not offer envelopes again if the balance fails to load after a purchase', async ({ phone }) => {
  const joins = (await envelopes(phone)) + 12
  phone.answers.showBuyEnvelopes = false
  await phone.open('lottery', '/lucky3/1')
  await join(phone, joins)
  await expect(button(phone, 'Confirm participation')).toBeEnabled()
  // Added after the first balance has arrived, so it is the reload after the sale that fails.
  await phone.page.route('**/user/envelope/balance', (route) => route.abort())
  // This button opens the sale directly, with the default of '1' and not with the 12 that are
  // missing.
  await dialog(phone, 'Participate in guess').getByRole('button', { name: 'Get' }).click()
  await soon(() => phone.calls).toContainEqual({ handler: 'showBuyEnvelopes', payload: '1' })
  await button(phone, 'Confirm participation').click()
  await soon(() => phone.hasShown('Network')).toBe(true)
  await expect(button(phone, 'Confirm participation')).toBeEnabled()
  // The count stays at 1: with an unknown balance, the second step must report the network error
  // and not sell again.
  expect([phone.count('showBuyEnvelopes'), sent(phone, '/bet/round')]).toEqual([1, []])
})

test('clears the joins of an option when its field is emptied', async ({ phone }) => {
  await phone.open('lottery', '/lucky3/1')
  const field = phone.page.getByRole('textbox')
  await button(phone, /14-27/).click()
  await field.fill('50')
  // An emptied field must count as zero bets. If the 50 stayed, the order below would have a
  // second item, and the comparison of the arrays would fail.
  await field.fill('')
  await button(phone, /0-13/).click()
  await field.fill('5')
  await button(phone, /^Participate in guess/).click()
  await button(phone, 'Confirm participation').click()
  await expect(dialog(phone, "You're In!")).toBeVisible()
  expect(sent(phone, '/bet/round')).toMatchObject([{ betRoundItemReqs: [{ betValue: '0-13', betTimes: 5 }] }])
})

test('closes the confirmation when the round ends, and places no bet after a late envelope sale', async ({ phone }) => {
  // The promise hands its `resolve` to `sell` at once, so the test decides when the host's sale
  // ends.
  let sell: (bought: boolean) => void = () => {}
  phone.answers.showBuyEnvelopes = new Promise((resolve) => (sell = resolve))
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 5000)
  await button(phone, 'Confirm participation').click()
  await soon(() => phone.count('showBuyEnvelopes')).toBe(1)
  // Waits for the live channel, since the end of the round has to reach the page through a message
  // here.
  await soon(() => phone.subscriptions()).toHaveLength(1)

  await press(phone, 'End the lucky3 round now')
  await expect(dialog(phone, 'Participate in guess')).toBeHidden()
  expect(await phone.hasShown('This round has ended')).toBe(true)
  sell(true)
  // The bets went with the old round, so the page must now complain about a total of 0, and the
  // late purchase has nothing left to send.
  await button(phone, /^Participate in guess/).click()
  await soon(() => phone.hasShown('Total participation times cannot be 0')).toBe(true)
  expect(sent(phone, '/bet/round')).toEqual([])
})

/** Hides the page, as if another screen of the phone covered it, or shows it again. */
const cover = (phone: Phone, hidden: boolean) =>
  phone.page.evaluate((value) => {
    // An own property hides the getter that `document` inherits. It must be `configurable`, since
    // a second call defines it again to show the page.
    Object.defineProperty(document, 'hidden', { value, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, hidden)

test('places no bet if the round is locked during the envelope sale, even though the page was hidden', async ({
  phone,
}) => {
  let sell: (bought: boolean) => void = () => {}
  phone.answers.showBuyEnvelopes = new Promise((resolve) => (sell = resolve))
  // The handler neither answers nor aborts, so the live channel stays pending and the page has to
  // rely on its countdown.
  await phone.page.route('**/stream/**', () => {})
  await phone.page.clock.install()
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 5000)
  await button(phone, 'Confirm participation').click()
  await soon(() => phone.count('showBuyEnvelopes')).toBe(1)
  await cover(phone, true)
  // The round gets locked while the page is hidden and the sale is open. The lock must be noticed
  // after the sale, although no countdown has ticked in between.
  await phone.page.clock.fastForward(60_000)
  sell(true)
  await expect(dialog(phone, 'Locked')).toBeVisible()
  expect(sent(phone, '/bet/round')).toEqual([])
})

test('keeps the round when the phone’s clock is set, and closes the confirmation when its round ends', async ({
  phone,
}) => {
  await phone.page.route('**/stream/**', () => {})
  await phone.page.clock.install()
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 3)
  // The first pass changes the clock while the page is visible, the second while it is hidden.
  // `Date.now()` is the test's own clock, so the page goes to one hour ahead and then to two.
  for (const away of [false, true]) {
    await cover(phone, away)
    await phone.page.clock.setSystemTime(Date.now() + (away ? 2 : 1) * 3_600_000)
    await cover(phone, false)
    await phone.page.clock.runFor(2000)
    await expect(button(phone, 'Confirm participation')).toBeEnabled()
  }
  // A changed clock must not look like the end of a round.
  expect(await phone.hasShown('This round has ended')).toBe(false)

  await press(phone, 'End the lucky3 round now')
  // Without the live channel, the countdown has to run out before the page asks for the next
  // round.
  await phone.page.clock.fastForward(70_000)
  await expect(phone.page.getByText('#2 Countdown')).toBeVisible()
  await expect(dialog(phone, 'Participate in guess')).toBeHidden()
  await button(phone, /^Participate in guess/).click()
  await soon(() => phone.hasShown('Total participation times cannot be 0')).toBe(true)
  expect(sent(phone, '/bet/round')).toEqual([])
})

test('closes the confirmation if its round ended while the connection was down', async ({ phone }) => {
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 3)
  await expect(button(phone, 'Confirm participation')).toBeEnabled()
  await soon(() => phone.subscriptions()).toHaveLength(1)
  // The round ends while the page is cut off, so it must find round 2 after the loss of the
  // connection and drop the confirmation for round 1.
  await press(phone, 'Drop the connection')
  await press(phone, 'End the lucky3 round now')
  await expect(phone.page.getByText('#2 Countdown')).toBeVisible()
  await expect(dialog(phone, 'Participate in guess')).toBeHidden()
})

test('locks and ends a round by its countdown, and loads the next one without the live channel', async ({ phone }) => {
  await phone.page.route('**/stream/**', () => {})
  await phone.page.clock.install()
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 3)
  await expect(button(phone, 'Confirm participation')).toBeEnabled()
  // After one minute the round is locked but not over: the confirmation is still there, and
  // pressing it must show the lock instead of sending the bet.
  await phone.page.clock.fastForward(60_000)
  await button(phone, 'Confirm participation').click()
  await expect(dialog(phone, 'Locked')).toBeVisible()
  expect(sent(phone, '/bet/round')).toEqual([])

  // Fails one request for the next round, so the page has to try again by itself.
  await phone.page.route('**/current/bet/type', (route) => route.abort(), { times: 1 })
  // The wait begins before the clock moves, or the failure could pass unnoticed. It is awaited
  // after the move.
  const failed = phone.page.waitForEvent('requestfailed', (request) => request.url().endsWith('/current/bet/type'))
  await phone.page.clock.fastForward(10_000)
  await failed
  await expect(phone.page.getByRole('timer')).toHaveText('Drawing')
  await press(phone, 'End the lucky3 round now')
  await phone.page.clock.fastForward(30_000)
  await expect(phone.page.getByText('#2 Countdown')).toBeVisible()
})

test('opens no confirmation without a price, and shows no success if the reply to a bet is lost', async ({ phone }) => {
  const before = await envelopes(phone)
  await phone.open('lottery', '/lucky3/1')
  // Applies once, so the first review fails for lack of a price and the later one gets a real
  // answer.
  await phone.page.route('**/bet/price', (route) => route.fulfill({ json: { code: 7, message: 'No price' } }), {
    times: 1,
  })
  await join(phone, 5)
  await soon(() => phone.hasShown('No price')).toBe(true)
  await expect(dialog(phone, 'Participate in guess')).toBeHidden()

  // The request is let through first and the reply is dropped afterwards. The server has thus
  // booked the bet, but the page can't know it.
  await phone.page.route('**/bet/round', (route) => route.fetch().then(() => route.abort()))
  await button(phone, /^Participate in guess/).click()
  await button(phone, 'Confirm participation').click()
  await button(phone, 'Got it').click()
  await expect(dialog(phone, 'Participate in guess')).toBeHidden()
  // The page must show the balance after the booked bet, and the bets must be cleared so that they
  // are not placed twice. A success is still not claimed.
  await expect(phone.page.locator('main').getByRole('button', { name: `${before - 5} Get` })).toBeVisible()
  await expect(button(phone, /14-27/)).toContainText('1.9x0')
  expect(await phone.hasShown("You're In!")).toBe(false)
})

/** Delays the answers to a request until the returned function is called. */
async function hold(phone: Phone, path: string) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await phone.page.route(`**${path}`, async (route) => {
    // The server handles the request at once; just its reply is held back. The bet is therefore
    // booked before `release` is called.
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
  })
  return release
}

test('closes a reopened confirmation when the bet in flight succeeds', async ({ phone }) => {
  const answer = await hold(phone, '/bet/round')
  await phone.page.clock.install()
  await phone.open('lottery', '/lucky3/1')
  await join(phone, 5)
  await button(phone, 'Confirm participation').click()
  await soon(() => sent(phone, '/bet/round').length).toBe(1)
  // After 10.5 seconds on the page's clock, the confirmation can be closed although the reply to
  // the bet is still open.
  await phone.page.clock.runFor(10_500)
  await dialog(phone, 'Participate in guess').getByRole('button', { name: 'Close' }).click()
  await phone.page.clock.runFor(1000)
  await button(phone, /^Participate in guess/).click()
  await expect(dialog(phone, 'Participate in guess')).toBeVisible()
  // Waits until the reopened confirmation shows its price, so that the late success meets a
  // complete dialog.
  await expect(dialog(phone, 'Participate in guess').getByText('Pay envelope')).toBeVisible()
  answer()
  await expect(dialog(phone, "You're In!")).toContainText(/Red\s*5/)
  await expect(dialog(phone, 'Participate in guess')).toBeHidden()
  // The late success also clears the bets, so the field goes back to 0.
  await expect(phone.page.getByRole('textbox')).toHaveValue('0')
})

test('updates the balance but not the next bet when a bet succeeds after the user has left', async ({ phone }) => {
  const before = await envelopes(phone)
  const answer = await hold(phone, '/bet/round')
  await phone.open('lottery', '/lucky3/home')
  await phone.navTo('/lucky3/1')
  await join(phone, 12)
  await button(phone, 'Confirm participation').click()
  await soon(() => sent(phone, '/bet/round').length).toBe(1)
  await phone.gesture()
  await phone.navTo('/lucky3/2')
  // Starts a bet of another type while the first is open. Its 5 must survive the late success,
  // which would otherwise clear the bets of the current page.
  await button(phone, /6-10/).click()
  await button(phone, /^\+5/).click()
  answer()
  // The balance must still fall by 12, since it belongs to the user and not to the page that was
  // left.
  await expect(button(phone, `${before - 12} Get`)).toBeVisible()
  await expect(phone.page.getByRole('textbox')).toHaveValue('5')
  expect(await phone.hasShown("You're In!")).toBe(false)
})

test('opens a win from the record of its bet, and claims it only once on a double tap', async ({ phone }) => {
  const before = await luckyEnvelopes(phone)
  await phone.open('lottery', '/lucky3/mine/1')
  await button(phone, 'Range').click()
  await phone.page.getByRole('tab', { name: 'View Winners Only' }).click()
  // The filter for wins is part of the request, so the server picks the rows. The first request,
  // before the tab was chosen, has no `winStatus` at all.
  await soon(() => sent(phone, '/bet/records')).toContainEqual({
    pageNum: 1,
    pageSize: 10,
    betType: 2,
    winStatus: true,
  })
  expect(sent(phone, '/bet/records')[0]).toEqual({ pageNum: 1, pageSize: 10, betType: 1 })
  await button(phone, /#18/).click()
  await button(phone, /View Details/).click()

  await button(phone, 'Receiving Rewards').dblclick()
  // The amount is read from the dialog, as the win in this record is not fixed. The balance must
  // rise by the same number.
  const total = await dialog(phone, 'You Won!').locator('.big-amount').innerText()
  await expect(phone.page.getByText('Claim Time')).toBeVisible()
  expect(sent(phone, '/win/receive')).toHaveLength(1)
  expect(await luckyEnvelopes(phone)).toBeCloseTo(before + Number(total))
})

test('offers no claim unless the server confirms that there is one', async ({ phone }) => {
  // An empty result confirms nothing, so the page must take back its offer and send no claim.
  await phone.page.route('**/receive/check', (route) => route.fulfill({ json: { code: 0, result: {} } }))
  await phone.open('lottery', '/lucky3/home')
  await button(phone, 'Claim').last().click()
  await soon(() => phone.hasShown('No rewards to claim')).toBe(true)
  await expect(phone.page.locator('footer')).toBeHidden()
  expect(sent(phone, '/batch/receive')).toEqual([])
})

test('says that there are no rewards if the server answers a claim without any', async ({ phone }) => {
  // The pattern is tied to the end of the URL. It covers the single and the batch claim but not
  // '/receive/check', so a reward is still offered and the claim itself comes back empty.
  await phone.page.route(/receive$/, (route) => route.fulfill({ json: { code: 0, result: null } }))
  await phone.open('lottery', '/lucky3/home')
  await button(phone, 'Claim').last().click()
  await soon(() => phone.hasShown('No rewards to claim')).toBe(true)

  await phone.open('lottery', '/lucky3/mine/1?tabType=1')
  await button(phone, /To be received/)
    .first()
    .click()
  await button(phone, 'Receiving Rewards').click()
  await soon(() => phone.hasShown('No rewards to claim')).toBe(true)
  await expect(phone.page.getByRole('dialog')).toHaveCount(0)
})

test('does not offer a claimed reward again when the server’s reads lag behind', async ({ phone }) => {
  const { page } = phone
  // Keeps the first reply to each URL and repeats it. Every later read then still says that the
  // reward is open, as if the claim had not reached the reads yet.
  const answers = new Map<string, string>()
  await page.route(/receive\/check$|win\/detail$/, async (route) => {
    const url = route.request().url()
    if (!answers.has(url)) answers.set(url, await (await route.fetch()).text())
    await route.fulfill({ body: answers.get(url), contentType: 'application/json' })
  })
  await phone.open('lottery', '/lucky3/mine/1?tabType=1')
  await button(phone, /To be received/)
    .first()
    .click()
  await button(phone, 'Receiving Rewards').click()
  await expect(dialog(phone, 'You Won!')).toBeVisible()
  // Gives an outdated answer time to bring the button back. Without the pause, the check could
  // pass just before that happens.
  await page.waitForTimeout(500)
  await expect(button(phone, 'Receiving Rewards')).toBeHidden()

  await phone.open('lottery', '/lucky3/home')
  await page.locator('footer').getByRole('button', { name: 'Claim' }).click()
  await expect(dialog(phone, 'Successfully received')).toBeVisible()
  await page.waitForTimeout(500)
  await expect(page.locator('footer')).toBeHidden()
})

test('shows every page without errors if the server sends empty or incomplete replies', async ({ phone }) => {
  // Two kinds of trouble on seven pages make 14 page loads, so the test gets three times the usual
  // time.
  test.slow()
  // Each list has one entry without fields, and the round ended long ago, so the pages have to
  // cope with gaps inside the data and not just with empty lists.
  const incomplete = { list: [{}], roundEndTime: 1, betConfigs: [{}], betDetails: [{}], winRecords: [{}] }
  const troubles: ((route: Route) => unknown)[] = [
    (route) => route.fulfill({ status: 401, json: {} }),
    (route) =>
      route.fulfill({ json: { code: 0, result: /draw\/|users/.test(route.request().url()) ? [{}] : incomplete } }),
  ]
  for (const trouble of troubles) {
    // Playwright asks the newest matching route first, so the second trouble takes the place of
    // the first without removing it.
    await phone.page.route(`${phone.server}/lucky/**`, trouble)
    // In the `winDetail` address, %23 stands for '#', so the period reads 1#2, the form that
    // `roundKey` builds. A plain '#' would cut off the query.
    for (const page of [
      'home',
      '2',
      'mine/9',
      'mine/1?tabType=1',
      'joinDetail/7?id=1',
      'winDetail?period=1%232',
      'pastIssue',
    ]) {
      await phone.open('lottery', `/lucky3/${page}`)
      // Waits for a first request to the server. Before that, a page without skeleton bars could
      // simply be one that has not begun to load.
      await soon(() => phone.events.some((event) => event.includes('/lucky/yaro/'))).toBe(true)
      await expect(phone.page.locator('.skeleton-bar'), page).toHaveCount(0)
      expect(await phone.page.locator('main').innerText(), page).not.toMatch(/undefined|null|NaN|Invalid/)
    }
  }
})
