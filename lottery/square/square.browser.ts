/*
 * Drives the lottery pages in a browser and checks what the user sees, what the page sends to the
 * server and what it passes to the host. The helpers at the top find buttons and dialogs by name
 * and read the requests and host calls recorded by the `phone` fixture. Tests shape replies by
 * intercepting routes, which must be set up before the page sends the request in question. Several
 * tests hold a reply behind a promise, act on the page meanwhile and then release it, to fix an
 * order of events that would otherwise depend on timing.
 */
import { cachesFailedFiles, expect, never, soon, test, type Phone } from '#tests/phone'

/**
 * Without `exact`, 'Draw' would also match '10x Draw', and 'All' would match 'Claim All'.
 */
const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })
const dialog = ({ page }: Phone, name: string) => page.getByRole('dialog', { name, exact: true })
/**
 * Searches every open dialog. If two of them have a button of this name, a click fails because the
 * locator is ambiguous, so such tests start from `dialog` with a title instead.
 */
const inDialog = ({ page }: Phone, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true })

/**
 * Compares the whole URL, so '/lottery/donate' leaves out '/lottery/donate/price' and
 * '/lottery/donate/use'. The bodies come in the order of the requests, which lets tests check both
 * the number of requests and their content.
 */
const sent = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url() === phone.server + path).map((request) => request.postDataJSON())
/**
 * Finds the first call of a handler, and gives undefined until there is one, so it can be polled
 * with `soon`.
 */
const payloadOf = (phone: Phone, handler: string) => phone.calls.find((call) => call.handler === handler)?.payload
const result = async (phone: Phone, path: string, body?: object) => (await phone.askServer(path, body)).result
/**
 * Asks the server itself instead of reading the page, so that tests can check that money has moved
 * and not just that the page says so.
 */
const balance = async (phone: Phone, coinType: number) =>
  Number((await result(phone, '/user/balance/list', { coinTypes: [coinType] }))[0].balance)

/** For tests that move the clock: the live channel would lose its connection then, which the browser logs as an error. */
const stopLiveChannel = ({ page }: Phone) => page.route('**/stream/**', () => {})

test.beforeEach(async ({ phone }) => {
  phone.answers.verify = true
  // The gacha test turns motion back on, because it has to see the machine play.
  await phone.page.emulateMedia({ reducedMotion: 'reduce' })
})

test('claims a task that was completed in the host, and a win after the draw', async ({ phone }) => {
  phone.answers.lotteryTask = phone.chain('lotteryTask')
  await phone.open('lottery')
  const task = phone.page.getByRole('listitem').filter({ hasText: 'Buy envelopes' })
  await task.getByRole('button', { name: 'Complete' }).click()
  await task.getByRole('button', { name: 'Claim Tickets' }).click()
  await expect(dialog(phone, 'Good Luck!')).toContainText('Tickets Earned: 2')
  await inDialog(phone, 'Close').click()
  // The account starts with 2 tickets for today, and the task adds 2.
  await expect(phone.page.getByText('Tickets Today: 4')).toBeVisible()

  const before = await balance(phone, 1)
  await phone.askServer('/__phone/operator', 'Draw today’s lottery, with a win')
  await phone.page.locator('.today').getByRole('button', { name: 'Claim' }).click()
  await expect(dialog(phone, 'You Won!')).toContainText('2,760')
  await expect(button(phone, 'Claimed')).toBeDisabled()
  // The claim names the period, which limits it to the wins of that draw. An empty claim would
  // collect all wins.
  expect(sent(phone, '/lottery/receive/prize')).toEqual([{ lotteryPeriods: 2034 }])
  // The difference of two floating-point balances can come out slightly below 2760, so a cent of
  // tolerance is left.
  expect((await balance(phone, 1)) - before).toBeGreaterThanOrEqual(2759.99)
})

test('shows the next period with its tickets and tasks if the home page stays open overnight', async ({ phone }) => {
  const { page } = phone
  await stopLiveChannel(phone)
  // The clock must be replaced before the page opens, so that the timers set by the page run on
  // it.
  await page.clock.install()
  await phone.open('lottery')
  await expect(page.getByText('Tickets Today: 2')).toBeVisible()
  await phone.askServer('/__phone/operator', 'Draw today’s lottery, with a win')
  await page.clock.runFor(5000)
  await expect(page.getByText('Already Opened')).toBeVisible()
  // The server's day and the page's clock are separate. The server moves first, so that whatever
  // the page loads after the jump already belongs to the next day.
  await phone.askServer('/__phone/operator', 'Let a day pass')
  await page.clock.fastForward('08:00:00')
  await expect(page.getByText('In Progress').last()).toBeVisible()
  // The pattern has no number, so a count left over from the day before would fail the test too.
  await expect(page.getByText(/Tickets Today/)).toBeHidden()
  await expect(page.getByRole('listitem').filter({ hasText: 'Daily check-in' })).toContainText('(0/1)')
})

test('claims nothing based on the data of the day before if the home page stays open overnight', async ({ phone }) => {
  const { page } = phone
  await stopLiveChannel(phone)
  await page.clock.install()
  await phone.open('lottery')
  const yesterday = page.locator('.yesterday')
  // Claims what is there at the start, so that the card is empty before the day changes. This is
  // the first of the two ticket requests counted at the end.
  await yesterday.getByRole('button').click()
  await inDialog(phone, 'Close').click()
  await expect(yesterday).toContainText('0 sheet')
  // Completes the check-in without claiming its tickets. After the day has passed, they are the
  // ones left to claim for yesterday.
  await phone.chain('lotteryTask')({ taskCode: 'LOTTERY_DAILY_SIGN' })
  await phone.askServer('/__phone/operator', 'Draw today’s lottery, with a win')
  await page.clock.runFor(5000)
  const claim = page.locator('.today').getByRole('button', { name: 'Claim' })
  await expect(claim).toBeEnabled()

  // The executor of a promise runs at once, so `answer` is the real resolver before anything can
  // call it. The empty function is there to give the variable its type and a first value.
  let answer = () => {}
  const isTapped = new Promise<void>((resolve) => (answer = resolve))
  // Holds back the tickets and tasks of the new day. The routes are added after the first load,
  // which therefore is not delayed.
  for (const path of ['today/ticket', 'task'])
    await page.route(`**/lottery/${path}`, (route) => isTapped.then(() => route.continue()))
  await phone.askServer('/__phone/operator', 'Let a day pass')
  await page.clock.fastForward('08:00:00')
  await expect(page.getByText('In Progress').last()).toBeVisible()
  // The win belongs to the day before, so its button has to go even while the tickets and tasks
  // are still on their way.
  await expect(claim).toBeHidden()
  // The tap comes before the replies are released, at the moment when the page can still hold
  // yesterday's data.
  await yesterday.getByRole('button').click()
  answer()
  await soon(() => sent(phone, '/lottery/receive/ticket')).toHaveLength(2)
  // Index 0 is the claim made at the start of the test. The one sent after midnight has to ask for
  // yesterday's tickets.
  expect(sent(phone, '/lottery/receive/ticket')[1]).toEqual({ receiveYesterday: true })
})

test('lets the user claim a task after completing it on a screen of the host', async ({ phone }) => {
  let isFinished = false
  // The task gets done, but the page receives no answer from the host. It therefore has to find
  // out by loading the tasks again when it becomes visible.
  phone.answers.lotteryTask = async (task: unknown) => {
    await phone.chain('lotteryTask')(task)
    isFinished = true
    return never
  }
  await phone.open('lottery')
  const task = phone.page.getByRole('listitem').filter({ hasText: 'Buy envelopes' })
  await task.getByRole('button', { name: 'Complete' }).click()
  // Coming back before the task is done would make the page reload too early and still find it
  // open.
  await soon(() => isFinished).toBe(true)
  await phone.page.evaluate(() => {
    // Imitates leaving the page and returning. The property must be configurable, or the second
    // round could not define it again.
    for (const value of [true, false]) {
      Object.defineProperty(document, 'hidden', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
  await expect(task.getByRole('button', { name: 'Claim Tickets' })).toBeVisible()
})

test('shows claimed tickets and reloads the tasks even if the user has changed the tab meanwhile', async ({
  phone,
}) => {
  // The claim is held until the other tab is open, so its reply arrives when the list of tasks
  // that started it is no longer selected.
  let answer = () => {}
  const switched = new Promise<void>((resolve) => (answer = resolve))
  await phone.page.route('**/lottery/receive/ticket', (route) => switched.then(() => route.continue()))
  await phone.open('lottery')
  await button(phone, 'Claim Tickets').first().click()
  await phone.page.getByRole('tab', { name: 'Earn Luck Points' }).click()
  answer()
  await expect(dialog(phone, 'Good Luck!')).toBeVisible()
  // One request comes from opening the page and the other from the reload after the claim.
  await soon(() => sent(phone, '/lottery/task').length).toBe(2)
})

test('encodes a redeem code in the path, and keeps a refused one with the reason', async ({ phone }) => {
  await phone.open('lottery')
  await button(phone, 'All').first().click()
  await inDialog(phone, 'Redeem Code').click()
  const field = phone.page.getByRole('textbox')
  await field.fill('nope')
  await inDialog(phone, 'Confirm').click()
  await expect(dialog(phone, 'Redeem Code')).toContainText('This code does not exist')
  // The slash would split an unencoded code into two path segments.
  await field.fill('VIP/8')
  const refusal = { code: 5, message: 'Codes are closed today' }
  // A single * in a route pattern does not match a slash, so this reply is reached only if the
  // code was encoded. With `times: 1`, the next request is no longer caught here.
  await phone.page.route('**/lottery/exchange/*', (route) => route.fulfill({ json: refusal }), { times: 1 })
  await inDialog(phone, 'Confirm').click()
  await soon(() => phone.hasShown(refusal.message)).toBe(true)
  await expect(dialog(phone, 'Redeem Code')).toContainText('Enter a valid code')
  // A gateway error with an HTML body says nothing about the code, unlike the refusals above. Here
  // the popup for entering it closes after the notice.
  await phone.page.route('**/lottery/exchange/*', (route) => route.fulfill({ status: 502, body: '<html>' }), {
    times: 1,
  })
  await inDialog(phone, 'Confirm').click()
  await inDialog(phone, 'Got it').click()
  await expect(field).toBeHidden()
  await button(phone, 'All').first().click()
  await inDialog(phone, 'Redeem Code').click()
  // The code typed before the failure must survive the closing of the popup, so that the user can
  // just confirm again.
  await expect(field).toHaveValue('VIP/8')
  await inDialog(phone, 'Confirm').click()
  await expect(dialog(phone, 'Exchange Successful')).toContainText('Exclusive Envelope * 8')
})

test('opens a popup on the next tap if its code failed to load, and confirms a claim with a toast', async ({
  phone,
}) => {
  // Make the next two taps fail to load their popups. Each tap requests the popup's file twice, so abort four requests.
  const popups = /FunctionPop|LuckValuePopup/
  await phone.page.route(popups, (route) => route.abort(), { times: 4 })
  await phone.open('lottery', '/home?activeTaskTab=2')
  await button(phone, 'Claim All').click()
  // The claim itself succeeds although its popup cannot load, so the user must still be told by a
  // toast.
  await soon(() => phone.hasShown('Successfully received')).toBe(true)
  await button(phone, 'All').first().click()
  // Some browsers remember a failed import until the page is reloaded, so the page has to offer a
  // reload there. In the others a message is enough, because the next tap loads the file again.
  if (cachesFailedFiles(phone.page)) {
    // Aborts that have not been used up would otherwise hit the popup after the reload as well.
    await phone.page.unroute(popups)
    await inDialog(phone, 'Reload').click()
  } else await soon(() => phone.hasShown('Network error')).toBe(true)
  await button(phone, 'All').first().click()
  await expect(dialog(phone, 'All')).toBeVisible()
  // Taking the problems out of the list accounts for the load errors caused on purpose. Any other
  // problem still fails the test here.
  expect(phone.problems.splice(0).filter((problem) => !problem.startsWith('Failed to load'))).toEqual([])
})

test('shows no toast over the offline overlay, and removes it when the network is back', async ({ phone }) => {
  await phone.page.route('**/stream/**', () => {})
  await phone.open('lottery')
  await expect(button(phone, 'View Full List')).toBeVisible()
  // Waits until this file has been fetched, because it could not be loaded any more once the
  // network is off.
  await phone.page.waitForFunction(() => performance.getEntries().some(({ name }) => name.includes('/connect-')))
  await phone.page.context().setOffline(true)
  await expect(phone.page.locator('.offline-state')).toBeVisible()
  // The wait starts when the overlay is already visible, so a load must fail underneath it.
  // Without such a failure, the missing toast would prove nothing.
  await phone.page.waitForEvent('requestfailed', (request) => request.url().endsWith('/lottery/current/info'))
  await phone.page.context().setOffline(false)
  await expect(phone.page.locator('.offline-state')).toBeHidden()
  // `count` looks once. An assertion that retries would also pass if a toast had been there and
  // then faded.
  expect(await phone.page.locator('.toast').count()).toBe(0)
})

test('shows the top of the home page after going back, and then builds the rest', async ({ phone }) => {
  await phone.open('lottery')
  await button(phone, 'View Full List').click()
  await inDialog(phone, 'Close').click()
  await phone.backButton.click()
  await expect(button(phone, 'View Full List')).toBeVisible()
  await soon(() => phone.page.evaluate(() => scrollY)).toBe(0)
})

test('says what is missing if the user has never had any of it', async ({ phone }) => {
  // Replies with code 0, so that the page sees a successful request whose value is missing, not a
  // failed one.
  const replyWith = (path: string, result: unknown) =>
    phone.page.route(phone.server + path, (route) => route.fulfill({ json: { code: 0, result } }))
  // A user who has never had an envelope gets null here. It has to count as 0 and lead to the
  // notice, not to an error. The replies below do the same for the other pages, each set up before
  // its page opens.
  await replyWith('/user/envelope/balance', { residualEnvelope: null })
  await phone.open('lottery', '/envelope')
  await button(phone, '10x Draw').click()
  await expect(dialog(phone, 'Not Enough Envelopes')).toBeVisible()

  await replyWith('/lottery/toy/balance', null)
  await phone.navTo('/gacha')
  await button(phone, 'Draw').click()
  await expect(dialog(phone, 'No Gacha Attempts Available')).toBeVisible()

  await replyWith('/user/balance/list', [{ coinType: 2, balance: null }])
  await phone.navTo('/my-donation', { type: '1' })
  await inDialog(phone, 'Boost').click()
  await soon(() => phone.hasShown('Low Balance')).toBe(true)

  await replyWith('/lucky/yaro/info', { residualEnvelope: null })
  await phone.navTo('/exchange-lucky-yaro')
  await button(phone, 'Exchange').click()
  await soon(() => phone.hasShown('Insufficient lucky envelopes')).toBe(true)

  // A successful claim can return no wins at all. The empty list must give a message, not a popup
  // without prizes.
  await replyWith('/lottery/receive/prize', [])
  await phone.navTo('/my-lottery')
  await button(phone, 'Receiving Rewards').click()
  await soon(() => phone.hasShown('No Rewards to Receive')).toBe(true)
  expect(await phone.hasShown('You Won!')).toBe(false)
})

test('does not treat a balance that failed to load, or a missing fee, as 0', async ({ phone }) => {
  // Unlike the null in the test before, an error code means that the balance is unknown, so
  // nothing may be concluded from it.
  await phone.page.route('**/user/envelope/balance', (route) => route.fulfill({ json: { code: 7, message: 'Busy' } }))
  await phone.open('lottery', '/envelope')
  await button(phone, '10x Draw').click()
  // The first request comes from opening the page. The tap has to ask again, since there is no
  // balance to compare with.
  await soon(() => sent(phone, '/user/envelope/balance').length).toBe(2)
  await soon(() => phone.hasShown('Busy')).toBe(true)
  expect(await phone.hasShown('Not Enough Envelopes')).toBe(false)

  await phone.page.route('**/exchange/config', (route) => {
    // One fee is null and the other is left out. Read as 0, they would promise the user a result
    // without a fee, so the page shows dashes and keeps the exchange disabled.
    const result = { limit: 10, utPrice: 0.1, brix2UsdtRate: 0.0125, brixFeeRate: null }
    return route.fulfill({ json: { code: 0, result } })
  })
  await phone.navTo('/exchange-lucky-yaro')
  await expect(phone.page.getByRole('textbox')).toHaveValue('10')
  await expect(phone.page.getByRole('button', { name: /^BRIX/ })).toContainText('Fee --%')
  await expect(button(phone, 'Exchange')).toBeDisabled()
})

test('waits for the price of a boost, and pays it only once on a double tap', async ({ phone }) => {
  let tellPrice = () => {}
  const asked = new Promise<void>((resolve) => (tellPrice = resolve))
  await phone.page.route('**/lottery/donate/price', (route) => asked.then(() => route.continue()))
  // Must be read before the route below starts to answer with an empty list, or there would be no
  // entry to read.
  const before = await balance(phone, 2)
  // The first answers contain no balance, as if the user added money only after opening the sheet.
  await phone.page.route('**/user/balance/list', (route) => route.fulfill({ json: { code: 0, result: [] } }), {
    times: 2,
  })
  await phone.open('lottery', '/my-donation?type=1')
  await phone.page.getByRole('textbox').fill('3')
  // With the price still on its way, the total is unknown and nothing can be paid.
  await expect(inDialog(phone, 'Boost')).toBeDisabled()
  tellPrice()
  // Three boosts at 0.5 each cost 1.5.
  await expect(phone.page.getByRole('button', { pressed: true })).toContainText('1.5')
  // A tap with 0 in the field must correct it to 1 and send nothing. The comparison of all
  // requests at the end would show a boost sent here.
  await phone.page.getByRole('textbox').fill('0')
  await inDialog(phone, 'Boost').click()
  await expect(phone.page.getByRole('textbox')).toHaveValue('1')
  await expect(inDialog(phone, 'Decrease')).toBeDisabled()
  await phone.page.getByRole('textbox').fill('3')
  // Both taps come before the reply to the first, so the second has to be ignored by the page
  // itself.
  await inDialog(phone, 'Boost').dblclick()
  await expect(dialog(phone, 'Boost Successful')).toContainText('Voucher * 3')
  // Compares the complete list, so a second payment would fail the test even if its content were
  // the same.
  expect(sent(phone, '/lottery/donate')).toEqual([{ donateTimes: 3, coinType: 2 }])
  // Compared with a tolerance, because the subtraction works on floating-point numbers. A boost
  // paid twice would be off by 1.5.
  expect(await balance(phone, 2)).toBeCloseTo(before - 1.5)
})

test('shows no success for a boost after the session has expired', async ({ phone }) => {
  await phone.page.route('**/lottery/donate', (route) => route.fulfill({ status: 401, body: '' }))
  await phone.open('lottery', '/my-donation?type=1')
  await inDialog(phone, 'Boost').click()
  await soon(() => phone.hasShown('session has expired')).toBe(true)
  // The button must be released after a failed request too, or the user could not try again after
  // logging in.
  await expect(inDialog(phone, 'Boost')).toBeEnabled()
  expect(await phone.hasShown('Boost Successful')).toBe(false)
})

test('offers the boost alone if its vouchers exceed the daily limit', async ({ phone }) => {
  await phone.open('lottery', '/my-donation?type=1')
  await phone.page.getByRole('textbox').fill('21')
  // Selects coin 1. Without this tap, the boost is paid in coin 2, as the request in the double
  // tap test shows.
  await phone.page.getByRole('button', { name: /^BRIX/ }).click()
  await inDialog(phone, 'Boost and Use').click()
  await dialog(phone, 'Not enough attempts today').getByRole('button', { name: 'Boost Only' }).click()
  await expect(dialog(phone, 'Boost Successful')).toBeVisible()
  expect(sent(phone, '/lottery/donate')).toEqual([{ donateTimes: 21, coinType: 1 }])
  // The boost goes through, but the vouchers must stay unused, since using them is what the limit
  // forbids.
  expect(sent(phone, '/lottery/donate/use')).toEqual([])

  await inDialog(phone, 'My Tickets').click()
  await phone.expectRoute('/my-lottery/participate')
  await phone.backButton.click()
  await expect(button(phone, 'Boost')).toBeVisible()
  // The popup was open when the user left for the tickets. Going back must show the page without
  // it.
  await expect(phone.page.getByRole('dialog')).toHaveCount(0)
})

test('loads a new price for a popup left open overnight, and sends nothing at the old one', async ({ phone }) => {
  const { page } = phone
  const returnNextDay = () =>
    page.evaluate(() => {
      // Keeps the current function, because the replacement below calls it. A second call on the
      // same document finds the shifted clock and adds another day to it.
      const { now } = Date
      for (const value of [true, false]) {
        Object.defineProperty(document, 'hidden', { value, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
        // Set after the first event, so the page is hidden today and shown again 24 hours later.
        // The second round sets the same shift once more and does not add to it.
        Date.now = () => now() + 86_400_000
      }
    })
  const replyWith = (path: string, result: unknown) =>
    page.route(phone.server + path, (route) => route.fulfill({ json: { code: 0, result } }))

  await phone.open('lottery', '/my-donation?type=1')
  await page.getByRole('textbox').fill('21')
  await inDialog(phone, 'Boost and Use').click()
  const alone = dialog(phone, 'Not enough attempts today')
  // 21 boosts at 0.5 cost 10.5. At the new price of 2 they cost 42, and the open popup has to show
  // that without being opened again.
  await expect(alone).toContainText('10.5 USDT')
  await replyWith('/lottery/donate/price', { uprice: 2, brixPrice: 160, brix2uRate: 0.0125 })
  await returnNextDay()
  await expect(alone).toContainText('42 USDT')

  await phone.navTo('/envelope')
  await button(phone, '10x Draw').click()
  await expect(dialog(phone, '10x Draw')).toContainText('consume 10 envelopes')
  // The popup promised 10 envelopes for 10 draws. At 2 per draw it would be 20, which the user has
  // not agreed to.
  await replyWith('/lottery/envelope/raffle/raffle/config', { useYaro: 2 })
  await returnNextDay()
  await inDialog(phone, '10x Draw').click()
  await soon(() => phone.hasShown('has changed')).toBe(true)
  await expect(page.getByText('Use 2 envelope(s)')).toBeVisible()
  // The popup with the old price closes, and the button behind it works again, so the user can
  // start over at the new price.
  await expect(dialog(phone, '10x Draw')).toHaveCount(0)
  await expect(button(phone, '10x Draw')).toBeEnabled()
  expect(sent(phone, '/lottery/envelope/raffle/draw/10')).toEqual([])
})

test('exchanges vouchers for tickets, and updates the list after a win is claimed on its own page', async ({
  phone,
}) => {
  await phone.open('lottery', '/my-lottery')
  await button(phone, 'Use Reward Voucher').click()
  await phone.page.getByRole('textbox').fill('2')
  await inDialog(phone, 'Confirm usage').click()
  await expect(dialog(phone, 'Good Luck!')).toContainText('Tickets Earned: 2')
  // The count goes out as the text that was typed, not as a number.
  expect(sent(phone, '/lottery/donate/coupon/exchange')).toEqual([{ expendCount: '2' }])
  await dialog(phone, 'Good Luck!').getByRole('button', { name: 'Close' }).click()

  await phone.page.getByRole('tab', { name: 'Winning Records' }).click()
  // A locator searches again on each use, so this one finds the first row of the reloaded list as
  // well.
  const newest = phone.page.getByRole('button', { name: /Prize/ }).first()
  await expect(newest).toContainText('To be received')
  await newest.click()
  // The list has a button of the same name, so the search is limited to the footer of the detail
  // page.
  await phone.page.locator('footer').getByRole('button', { name: 'Receiving Rewards' }).click()
  await inDialog(phone, 'View winning records').click()
  await phone.expectRoute('/my-lottery/winning')
  // The comparison is case-sensitive, so the old text 'To be received' does not match.
  await expect(newest).toContainText('Received')
})

test('goes back only one page on a double tap, and keeps the page stack in order', async ({ phone }) => {
  // Reads path and stack together on each attempt, so they have to be right at the same time.
  const expectAt = (path: string, pages: number) =>
    soon(async () => [phone.route().path, (await phone.mainState()).pageStack.length]).toEqual([path, pages])
  await phone.open('lottery')
  await phone.navTo('/gacha')
  await phone.navTo('/lucky-record/use', { back: '1' })
  await phone.page.getByRole('tab', { name: 'Acquisition' }).click()
  // The second tap arrives while the page is already leaving. If it counted, the gacha page would
  // close too and leave one page instead of two.
  await button(phone, 'Get Luck Points').dblclick()
  await expectAt('/gacha', 2)

  await phone.navTo('/my-lottery/participate')
  await phone.page.getByRole('tab', { name: 'Winning Records' }).click()
  await phone.page
    .getByRole('button', { name: /To be received/ })
    .first()
    .click()
  await phone.page.locator('footer').getByRole('button', { name: 'Receiving Rewards' }).click()
  await inDialog(phone, 'View winning records').dblclick()
  // The stack holds home, gacha and the tickets. Changing the tab replaced the path without adding
  // a page, and the detail page is gone.
  await expectAt('/my-lottery/winning', 3)

  await phone.navTo('/lucky3/1')
  await phone.page.getByRole('button', { name: /14-27/ }).click()
  await phone.page.getByRole('button', { name: /^\+5/ }).click()
  await phone.page.getByRole('button', { name: /^Participate in guess/ }).click()
  await button(phone, 'Confirm participation').click()
  // Despite its label, the button returns to the page from which the game was opened, and a double
  // tap must not go further.
  await button(phone, 'Back to Home').dblclick()
  await expectAt('/my-lottery/winning', 3)

  await phone.gesture()
  await expectAt('/gacha', 2)
  await phone.backButton.click()
  await expectAt('/home', 1)
  // The host may be asked to close the whole view only when the user goes back from the last page.
  expect(phone.count('closeH5PageOnApp')).toBe(0)
  await phone.backButton.click()
  await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
})

test('says "Release to refresh" only once the list is pulled far enough', async ({ phone }) => {
  await phone.open('lottery', '/exchange-lucky-yaro/record')
  const frame = phone.page.locator('.refresh-frame')
  // Sends touch events straight to the content of the frame. They bubble up to it, as those of a
  // finger would.
  const pull = (type: string, y = 0) =>
    frame.evaluate(
      (target, [event, clientY]) => {
        // At the end of a touch no finger is left on the screen, so the list is empty and `y` is
        // not used.
        const touches = event === 'touchend' ? [] : [new Touch({ identifier: 1, target, clientX: 100, clientY })]
        target.firstElementChild!.dispatchEvent(new TouchEvent(event, { touches, bubbles: true, cancelable: true }))
      },
      [type, y] as const,
    )
  await pull('touchstart', 200)
  // This pull is 30 pixels long, which is too short. The next move makes it 100, which is enough.
  await pull('touchmove', 230)
  await expect(frame).toContainText('Pull to refresh...')
  await pull('touchmove', 300)
  await expect(frame).toContainText('Release to refresh...')
  await pull('touchend')
  await soon(() => phone.hasShown('Refresh Successful')).toBe(true)
})

test('shows the prizes of a claim after a change of tab, and updates the list after going back', async ({ phone }) => {
  // Collects one resolver per claim, so that each of the two replies can be released at its own
  // time.
  const answers: (() => void)[] = []
  await phone.page.route('**/lottery/receive/prize', async (route) => {
    // Lets the server carry out the claim first and delays just the reply. The win is therefore
    // already claimed while the page does not know it yet.
    const response = await route.fetch()
    await new Promise<void>((resolve) => answers.push(resolve))
    await route.fulfill({ response })
  })
  await phone.open('lottery', '/my-lottery/winning')
  const newest = phone.page.getByRole('button', { name: /Prize/ }).first()
  await newest.click()
  await phone.page.locator('footer').getByRole('button', { name: 'Receiving Rewards' }).click()
  await soon(() => answers.length).toBe(1)
  // Leaves the detail page with the claim still open. The list shows the old state until the reply
  // arrives, which then has to update it from outside that page.
  await phone.gesture()
  await expect(newest).toContainText('To be received')
  answers[0]()
  await inDialog(phone, 'Got it').click()
  await expect(newest).toContainText('Received')

  // This is the button of the list itself, which the user leaves for another tab before the reply.
  // The prizes must be shown there all the same.
  await button(phone, 'Receiving Rewards').click()
  await soon(() => answers.length).toBe(2)
  await phone.page.getByRole('tab', { name: 'Voucher' }).click()
  await phone.expectRoute('/my-lottery/exchange')
  answers[1]()
  await expect(dialog(phone, 'You Won!')).toBeVisible()
})

test('allows another gacha draw after a failed one, and exchanges lucky value for more', async ({ phone }) => {
  await phone.page.emulateMedia({ reducedMotion: 'no-preference' })
  // Fails just the first draw. The second goes to the server and has to start the machine.
  await phone.page.route('**/lottery/toy/draw/1', (route) => route.fulfill({ status: 401, body: '' }), { times: 1 })
  await phone.open('lottery', '/gacha')
  await button(phone, 'Draw').click()
  await soon(() => sent(phone, '/lottery/toy/draw/1').length).toBe(1)
  await button(phone, 'Draw').click()
  await expect(phone.page.locator('.machine.playing')).toBeVisible()
  await inDialog(phone, 'Share the joy').click()
  // The empty object stands in until the host has been called, so the check can be repeated
  // without an error.
  await soon(() => Object.keys(payloadOf(phone, 'gachaShare') ?? {}).length).toBe(12)
  await inDialog(phone, 'Close').click()

  await button(phone, 'Exchange').click()
  await phone.page.getByRole('button', { name: /^Exchange \d+ times/ }).click()
  // As many draws are bought as the lucky value allows, so less than 100 is left: 250 would buy 2
  // and leave 50.
  await soon(async () => (await result(phone, '/lottery/toy/balance')).residual).toBeLessThan(100)
})

test('shows the price of a raffle in envelopes before the draw', async ({ phone }) => {
  // Each draw takes 2 envelopes, so 10 draws consume 20. The price for 100 draws is more than the
  // user has.
  await phone.page.route('**/raffle/config', (route) => route.fulfill({ json: { code: 0, result: { useYaro: 2 } } }))
  await phone.open('lottery', '/envelope')
  await button(phone, '100x Draw').click()
  await dialog(phone, 'Not Enough Envelopes').getByRole('button', { name: 'Got it' }).click()
  await button(phone, '10x Draw').click()
  await expect(dialog(phone, '10x Draw')).toContainText('consume 20 envelopes')
  await inDialog(phone, '10x Draw').click()
  await inDialog(phone, 'View Draw History').click()
  await expect(phone.page.getByText('010 Get Luck Points')).toBeVisible()
  // The number of draws is part of the path, and the body stays empty.
  expect(sent(phone, '/lottery/envelope/raffle/draw/10')).toEqual([{}])
})

test('disables the raffle while a draw from an earlier visit is in flight', async ({ phone }) => {
  let answer = () => {}
  await phone.page.route('**/raffle/draw/1', async (route) => {
    // The server draws at once, but the page gets the result only after `answer` is called. Until
    // then the draw is in flight.
    const response = await route.fetch()
    await new Promise<void>((resolve) => (answer = resolve))
    await route.fulfill({ response })
  })
  await phone.open('lottery')
  await phone.navTo('/envelope')
  await button(phone, 'Single Draw').click()
  await soon(() => sent(phone, '/lottery/envelope/raffle/draw/1').length).toBe(1)
  // Leaves the page and opens it again, so the state of the draw has to outlive the visit that
  // started it.
  await phone.gesture()
  await phone.navTo('/envelope')
  // Waits for the price first. Otherwise the button could be disabled just because the page is
  // still loading.
  await expect(phone.page.getByText('Use 1 envelope(s)')).toBeVisible()
  await expect(button(phone, 'Single Draw')).toBeDisabled()
  answer()
  await expect(button(phone, 'Single Draw')).toBeEnabled()
})

test('exchanges lucky envelopes for the amount shown', async ({ phone }) => {
  const before = await balance(phone, 2)
  await phone.open('lottery', '/exchange-lucky-yaro')
  // Waits for the amount that the page fills in by itself, which could otherwise replace the 20
  // typed next.
  await expect(phone.page.getByRole('textbox')).toHaveValue('10')
  await phone.page.getByRole('textbox').fill('20')
  await phone.page.getByRole('button', { name: /^USDT 1\.9/ }).click()
  await button(phone, 'Exchange').dblclick()
  await inDialog(phone, 'View order').click()
  await expect(phone.page.locator('.detail-row', { hasText: 'Credited amount' })).toContainText('1.9 USDT')
  // One entry in spite of the double tap. The amount shown, the order and the change of the
  // balance all have to agree on 1.9.
  expect(sent(phone, '/lucky/yaro/exchange')).toEqual([{ coinType: 2, quantity: 20 }])
  expect(await balance(phone, 2)).toBeCloseTo(before + 1.9)
})

test('shows a ranking reward only once, then the previous week and the bill of the reward', async ({ phone }) => {
  await phone.open('lottery', '/rank?rank=week')
  await inDialog(phone, 'Share').first().click()
  await soon(() => payloadOf(phone, 'rankRewardShare')).toMatchObject({ coinType: 1, rewardWeek: expect.any(String) })
  await inDialog(phone, 'Close').click()
  await button(phone, 'Previous').click()
  await soon(() => sent(phone, '/lottery/rank/week').length).toBe(2)
  // The weeks are compared with each other instead of a fixed number, since the current one
  // depends on the date. The previous week also has to start at page 1.
  const [current, previous] = sent(phone, '/lottery/rank/week')
  expect(previous).toEqual({ pageNum: 1, pageSize: 20, queryWeek: String(current.queryWeek - 1) })

  await button(phone, 'My').click()
  await button(phone, 'View').first().click()
  await soon(() => payloadOf(phone, 'goYaroRankDetail')).toEqual({ id: expect.any(Number), coinType: 1 })
  await phone.backButton.click()
  // Waits until the ranking is back. On a page that is still empty, the check for no popup would
  // pass at once.
  await expect(phone.page.getByText(/Reward Pool: \$\d/).first()).toBeAttached()
  await expect(dialog(phone, 'You Made the List!')).toHaveCount(0)
})

/**
 * The paths are split at white space, so line breaks and indentation between them do not matter.
 */
const PAGES = `/home /lottery-service /lottery-detail?key=1 /claim-detail?id=1 /my-lottery/winning /my-donation?type=1
  /donation-detail?id=1 /gacha /gacha-record /gacha-winning-detail?id=1 /envelope /envelope/detail?id=1 /envelope/record
  /lucky /lucky-record /rank /rank/mine /exchange-lucky-yaro /exchange-lucky-yaro/record /exchange-lucky-yaro/detail?id=1`

// The three ways of getting no data: an error code, a success with null, and a success whose
// fields are all missing.
for (const [trouble, json] of Object.entries({
  refuses: { code: 5, message: 'Not today' },
  'answers nothing': { code: 0, result: null },
  'answers empty records': { code: 0, result: {} },
})) {
  test(`shows every page without errors when the server ${trouble}`, async ({ phone }) => {
    await phone.page.route(`${phone.server}/**`, (route) => route.fulfill({ json }))
    await phone.open('lottery', '/envelope/record')
    await expect(phone.backButton).toBeVisible()
    for (const page of PAGES.split(/\s+/)) {
      // The base address is never requested. It merely lets `URL` separate the path from the
      // query.
      const { pathname, searchParams } = new URL(page, 'http://page')
      await phone.navTo(pathname, Object.fromEntries(searchParams))
      // Waits until nothing is loading any more, so that the final state of each page is reached
      // before the next one opens. The second argument names the page if this fails.
      await expect(phone.page.locator('.skeleton-rows, .loading-notice'), page).toHaveCount(0)
    }
    // The first four are traces of missing values that were turned into text. The last two would
    // claim something that none of these replies say.
    for (const slip of ['undefined', 'null', 'NaN', '[object', 'Expired', 'Success'])
      expect(await phone.hasShown(slip), slip).toBe(false)
  })
}
