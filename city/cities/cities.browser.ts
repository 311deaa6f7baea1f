/*
 * Drives the City pages in a browser like a user would, and compares what appears with what was
 * sent. The `phone` fixture plays the host: its `answers` are what the page gets from the app, and
 * its `requests` are the traffic that `sent` reads. A test first sets up the answers and failures
 * it needs, then opens a route, taps through the page and finally checks requests, balances or
 * texts. That order matters, because a route handler only affects requests that start after it is
 * registered.
 */
import { addressOf } from '#simulator/invented'
import { after, expect, soon, test, type Phone } from '#tests/phone'
import type { GroupUpgradeMeals } from './upgrade/requests'

/**
 * `exact` makes string names case-sensitive, so “Got It” and “Got it” are different buttons. A
 * regular expression ignores it and is used where the name contains more than the label.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Looks only inside the open dialog. Without that scope, “Link Now” would match both the page's
 * button and the sheet's, and Playwright refuses to click an ambiguous target.
 */
const inSheet = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true })
const field = ({ page }: Phone, name: string) => page.getByRole('textbox', { name })
/**
 * `first()` is needed because the text may occur several times, which a strict locator rejects.
 * The expectation retries until the text is visible, so this also serves as a wait.
 */
const sees = ({ page }: Phone, text: string | RegExp) => expect(page.getByText(text).first()).toBeVisible()

/**
 * Returns the parsed bodies in the order of sending. Requests that a test aborts count too, so a
 * failed attempt followed by a retry gives two entries.
 */
const sent = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())

/**
 * Asks the server rather than reading the page, so that a payment test can compare the real
 * balances before and after.
 */
async function balances(phone: Phone) {
  const { brixBalance, usdtBalance } = (await phone.askServer('/user/tsf/info')).result
  return { brix: Number(brixBalance), usdt: Number(usdtBalance) }
}

async function open(phone: Phone, route: string, args: object = {}) {
  // The answers must be set before the page opens, because it may ask for them at once. The
  // arguments replace those of an earlier call completely: after `{ cityId: 1010 }`, no `toUid` of
  // a previous page is left.
  Object.assign(phone.answers, { verify: true, getPageArgs: { cityId: 1001, ...args } })
  await phone.open('city', route)
}

/**
 * Taps several elements in order. No pauses are needed, because Playwright waits until the page accepts another tap at
 * the same spot.
 */
async function tap(...targets: ReturnType<typeof button>[]) {
  // The targets are locators, which are looked up only when clicked. A button in a sheet can
  // therefore be passed before an earlier tap has opened that sheet.
  for (const target of targets) await target.click()
}

/** Makes the page visible, or hides it as if a screen of the host covered it. */
const showPage = ({ page }: Phone, isShown: boolean) =>
  page.evaluate((hidden) => {
    // An own property hides the built-in getter of `document`. It must be configurable, or the
    // second call, which shows the page again, would throw.
    Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
    // Sent after the property has changed, because listeners read `document.hidden` when the event
    // arrives.
    document.dispatchEvent(new Event('visibilitychange'))
  }, !isShown)

const picture = {
  name: 'logo.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>'),
}

test('a City is applied for, approved, paid once and opened', async ({ phone, page }) => {
  const before = await balances(phone)
  await open(phone, '/city/apply')
  // This name is already taken, and the email is still empty, so a single tap on “Submit” must
  // report both problems.
  await field(phone, 'City Name').fill('Harbour Lights')
  await button(phone, 'Submit').click()
  await sees(phone, 'The name has been registered')
  await sees(phone, 'Please enter a valid email!')

  await field(phone, 'City Name').fill('River Town')
  await tap(
    button(phone, /Supported main chain/),
    inSheet(phone, 'TRON'),
    inSheet(phone, 'BNB Chain'),
    inSheet(phone, 'Close'),
  )
  await tap(button(phone, /City Type/), inSheet(phone, 'Games'))
  await field(phone, 'City Introduction').fill('By the river.')
  await field(phone, 'Email').fill('hi@river.example')
  await field(phone, 'Blog Link').fill('https://blog.example')
  // For a moment after the submission, the server doesn't find the new application.
  const refusal = { json: { code: 160001, message: 'There is no such City' } }
  // `times: 1` refuses only the first lookup. The details must still appear afterwards, so the
  // page has to get over one refusal right after submitting.
  await page.route('**/city/getCity', (route) => route.fulfill(refusal), { times: 1 })
  await tap(button(phone, 'Submit'), inSheet(phone, 'Confirm'))
  await expect(button(phone, 'Cancel submission')).toBeVisible()
  // TRON was tapped first but BSC comes first here, because `toggleChain` rebuilds the selection
  // by filtering the full chain list. The id is empty since the application is new, and media
  // types without a link are left out.
  expect(sent(phone, '/city/commit')).toMatchObject([
    {
      id: '',
      chainCodeList: ['BSC', 'TRON'],
      itemType: 'Games',
      cityMediaList: [{ mediaType: 'Blog', mediaUrl: 'https://blog.example' }],
    },
  ])

  // A value from the route's query is a string, hence the `Number(id)` in the expected payment
  // below.
  const { id } = phone.route().query
  await phone.askServer('/__phone/operator', 'Approve the City')
  await open(phone, `/city/apply/detail?id=${id}`)
  await tap(button(phone, 'Activate City'), inSheet(phone, /^USDT/))
  // The double click checks that a second tap can't pay again: exactly one payment request is
  // expected below.
  await inSheet(phone, 'Confirm').dblclick()
  // Waits for the page to ask the host to close it, so that the payment is over before requests
  // and balance are checked.
  await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
  expect(sent(phone, '/city/confirmPayment')).toEqual([
    { cityId: Number(id), amount: '7200', coinType: 2, payType: 1, discount: 1, exchangeRate: '0.0125' },
  ])
  expect((await balances(phone)).usdt).toBeCloseTo(before.usdt - 100)
  await expect(page.locator('footer')).toHaveCount(0)
})

/**
 * Only an answer that reports a limit keeps the user on the City page. An empty result, an error
 * code and a request without any reply, which is the entry without `answer`, all let the user go
 * on to the form.
 */
const limits = [
  { answer: { result: 3 }, leadsTo: '/city' },
  { answer: { result: null }, leadsTo: '/city/apply' },
  { answer: { code: 500, message: 'Closed' }, leadsTo: '/city/apply' },
  { leadsTo: '/city/apply' },
]
for (const { answer, leadsTo } of limits) {
  test(`with the limit ${JSON.stringify(answer)}, “Create City” leads to ${leadsTo}`, async ({ phone, page }) => {
    await page.route('**/cityApplyLimit', (route) =>
      answer ? route.fulfill({ json: { code: 0, ...answer } }) : route.abort(),
    )
    await open(phone, '/city')
    await button(phone, 'Create City').click()
    // The route alone would prove nothing here, since the user is already on `/city`. The message
    // shows that the tap has been handled.
    if (leadsTo === '/city') await sees(phone, 'Quantity reaches upper limit')
    await phone.expectRoute(leadsTo)
  })
}

test('allows no payment without a price, and no submission without the record to edit', async ({ phone, page }) => {
  // The reply is a success but holds no price. The sheet must then offer to load again and keep
  // “Confirm” disabled, rather than treat the missing price as zero.
  await page.route('**/city/openCity', (route) => route.fulfill({ json: { code: 0, result: {} } }))
  await open(phone, '/city/apply/detail?id=1002')
  await button(phone, 'Activate City').click()
  await expect(inSheet(phone, 'Reload')).toBeVisible()
  await expect(inSheet(phone, 'Confirm')).toBeDisabled()

  // Now the application itself can't be loaded. `isReady` stays false without its id, because
  // sending the form would create a second application.
  await page.route('**/city/getCity', (route) => route.abort())
  await open(phone, '/city/apply?id=1004')
  await expect(button(phone, 'Reload')).toBeVisible()
  await expect(button(phone, 'Submit')).toHaveCount(0)
})

async function fillIn(phone: Phone, name: string) {
  await field(phone, 'City Name').fill(name)
  // Several chains can be picked, so this sheet has to be closed by hand. The sheet for the type
  // closes after one choice.
  await tap(button(phone, /Supported main chain/), inSheet(phone, 'TRON'), inSheet(phone, 'Close'))
  await tap(button(phone, /City Type/), inSheet(phone, 'Games'))
  await field(phone, 'City Introduction').fill('By the river.')
  await field(phone, 'Email').fill('hi@river.example')
}

test('continues with the same application when the reply to saving it is lost', async ({ phone, page }) => {
  // One page of 100 rows is requested, so that the length of the list can be compared before and
  // after.
  const filed = async () => (await phone.askServer('/city/cityPage', { pageNum: 1, pageSize: 100 })).result.list
  const before = await filed()
  // `route.fetch()` lets the server store the application, and only then is the reply dropped. To
  // the page, this looks the same as a request that never arrived.
  await page.route('**/city/save', (route) => route.fetch().then(() => route.abort()))
  await open(phone, '/city/apply')
  await fillIn(phone, 'River Town')
  await button(phone, 'Save and Edit').click()
  await sees(phone, /Network/)
  // The text changes after the lost reply. The second attempt has to find the stored application
  // by its name, take over its id and send the new text.
  await field(phone, 'City Introduction').fill('Where two rivers meet.')
  await tap(button(phone, 'Submit'), inSheet(phone, 'Confirm'))
  await expect(button(phone, 'Cancel submission')).toBeVisible()
  await sees(phone, 'Where two rivers meet.')
  // One more than before: the save and the submission ended up in the same application. A lost id
  // would give two more.
  expect(await filed()).toHaveLength(before.length + 1)
})

test('does not overwrite an older draft of the same name after a failed save', async ({ phone, page }) => {
  // Reports the name as free. Otherwise the check of the name would stop the form before anything
  // is saved.
  await page.route('**/city/checkCityName', (route) => route.fulfill({ json: { code: 0, result: false } }))
  await open(phone, '/city/apply')
  await fillIn(phone, 'Tea Terrace')
  // Aborts without fetching, so this time the server stores nothing, in contrast to the test
  // above.
  await page.route('**/city/save', (route) => route.abort(), { times: 1 })
  await button(phone, 'Save and Edit').click()
  await sees(phone, /Network/)
  await button(phone, 'Save and Edit').click()
  // The second id must be empty as well. The older draft has the same name, but it was in the list
  // when the form opened, so `isNew` rejects it and its id isn't taken over.
  await soon(() => sent(phone, '/city/save').map(({ id }) => id)).toEqual(['', ''])
})

test('keeps a correction that is typed while the name is being checked', async ({ phone, page }) => {
  let check = () => {}
  // The executor runs at once, so `check` is the real resolver before anything else happens.
  // Calling it later releases the held reply.
  const checked = new Promise<void>((resolve) => (check = resolve))
  await open(phone, '/city/apply?id=1004')
  await field(phone, 'City Introduction').fill('Bring you’re own cup.')
  await page.route('**/city/checkCityName', (route) => checked.then(() => route.continue()))
  await button(phone, 'Save and Edit').click()
  // Typed while the first attempt still waits for the name check. That attempt is outdated now and
  // must not be sent.
  await field(phone, 'City Introduction').fill('Bring your own cup.')
  check()
  await button(phone, 'Save and Edit').click()
  await phone.expectRoute('/city/apply/detail', { id: '1004' })
  // A single entry shows that the attempt with the typing error was dropped, and that only the
  // second tap saved.
  expect(sent(phone, '/city/save').map(({ cityIntro }) => cityIntro)).toEqual(['Bring your own cup.'])
})

test('creates no second application if the user types while the first is being saved', async ({ phone, page }) => {
  let save = () => {}
  const saved = new Promise<void>((resolve) => (save = resolve))
  await open(phone, '/city/apply')
  await fillIn(phone, 'River Town')
  await page.route('**/city/save', (route) => saved.then(() => route.continue()), { times: 1 })
  await button(phone, 'Save and Edit').click()
  // The first request must be on its way before the user types on. Otherwise the new text could
  // already be part of it.
  await soon(() => sent(phone, '/city/save')).toHaveLength(1)
  await field(phone, 'City Introduction').fill('Where two rivers meet.')
  save()
  await sees(phone, 'Saved successfully')
  await button(phone, 'Save and Edit').click()
  await sees(phone, 'Modify information')
  await sees(phone, 'Where two rivers meet.')
  // The first save creates the application. `booked` then stores the returned id in the form, so
  // the second save changes the same one.
  expect(sent(phone, '/city/save').map(({ id }) => id)).toEqual(['', Number(phone.route().query.id)])
})

/**
 * `list` is the request that reloads the data after the action. Entries without `yes` act at once,
 * without a confirmation.
 */
const undone = [
  { route: '/city/follow', list: '**/myFocusCityList', name: 'Unfollow', yes: 'Confirm' },
  { route: '/city/watch', list: '**/cityFocusPage', name: 'Follow Back' },
  { route: '/city/apply/detail?id=1003', list: '**/getCity', name: 'Cancel submission', yes: 'Confirm cancel' },
  { route: '/groupAssociate', list: '**/my/groups', name: 'Associate', yes: 'Confirm' },
]
for (const { route, list, name, yes } of undone) {
  test(`does not offer “${name}” again if its outcome can’t be loaded`, async ({ phone, page }) => {
    phone.answers.getUserInfos = (ids: string[]) => ids.map((uid) => ({ uid, nickname: uid, address: `0x${uid}` }))
    await open(phone, route)
    // The list must have loaded before its route is blocked. Only the reload after the action is
    // meant to fail.
    await button(phone, name).first().waitFor()
    await page.route(list, (reload) => reload.abort())
    await button(phone, name).first().click()
    if (yes) await inSheet(phone, yes).click()
    await expect(button(phone, 'Reload')).toBeVisible()
    // The old rows must be gone, because they could offer an action that has already been carried
    // out.
    await expect(button(phone, name)).toHaveCount(0)
  })
}

test('notices a deposit that the host has not announced when the user opens a City', async ({ phone, page }) => {
  // The handler reads this variable for each request, so a later assignment changes the next
  // reply.
  let brixBalance = '1'
  await page.route('**/user/tsf/info', (route) => route.fulfill({ json: { code: 0, result: { brixBalance } } }))
  await open(phone, '/city/apply/detail?id=1002')
  await tap(button(phone, 'Activate City'), inSheet(phone, 'Confirm'))
  await sees(phone, 'Insufficient balance')
  // With too little money, the host isn't even asked to verify the user.
  expect(phone.count('verify')).toBe(0)
  // The balance rises without any event from the host. The next “Confirm” must therefore ask the
  // server again instead of using the balance it knew.
  brixBalance = '7200'
  await inSheet(phone, 'Confirm').click()
  await soon(() => sent(phone, '/city/confirmPayment')).toHaveLength(1)
})

test('offers more slots when the quota is used up, and adds the group after the purchase', async ({ phone, page }) => {
  const before = await balances(phone)
  await open(phone, '/groupAssociate')
  await tap(button(phone, /^Super Group Chats I Created/), button(phone, /^Regular Group Chats I Created/))
  await tap(button(phone, 'Associate'), inSheet(phone, 'Confirm'), inSheet(phone, 'Upgrade now'))
  await sees(phone, '3/3')
  await tap(inSheet(phone, 'Increase'), inSheet(phone, 'Upgrade Now'))
  await sees(phone, 'Payment Successful')
  // The price is for one slot and already includes the discount. Two slots cost 2 × 360 = 720, the
  // amount missing from the balance below; applying 0.9 again would give 648.
  expect(sent(phone, '/city/home/commitUpgrade')).toEqual([
    {
      cityId: '1001',
      upgradeCount: 2,
      price: '360',
      discount: '0.9',
      exchangeRate: '0.0125',
      coinType: 1,
      payType: 1,
      orderType: 2,
    },
  ])
  expect((await balances(phone)).brix).toBeCloseTo(before.brix - 720)

  await tap(inSheet(phone, 'Got It'), button(phone, 'Associate'), inSheet(phone, 'Confirm'))
  await expect(page.getByText('Associated with the current City')).toHaveCount(2)
})

test('updates the quota and closes the sheet when the reply to buying a slot is lost', async ({ phone, page }) => {
  // The purchase goes through on the server, but the page sees a failed request. It must then show
  // the new quota without claiming that the payment succeeded.
  await page.route('**/commitUpgrade', (route) => route.fetch().then(() => route.abort()))
  await open(phone, '/equity')
  const superGroups = page.getByRole('region', { name: 'Super Group Chat' })
  await tap(superGroups.getByRole('button', { name: 'Upgrade' }), inSheet(phone, 'Upgrade Now'))
  await expect(superGroups).toContainText('Remaining 2')
  await inSheet(phone, 'Got it').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await phone.hasShown('Payment Successful')).toBe(false)
})

test('charges the selected package minus the rest of the current service for a group in a City', async ({ phone }) => {
  const before = await balances(phone)
  await open(phone, '/upgrade/detail', { toUid: '880035' })
  await tap(button(phone, 'Upgrade').last(), inSheet(phone, /^V1/))
  // A level that the group has already reached can be tapped, but it only brings up this hint.
  await sees(phone, 'You have reached this level')
  await tap(inSheet(phone, 'BRIX'), inSheet(phone, 'USDT'), inSheet(phone, /^V4/))
  await expect(phone.page.locator('.sheet-amount')).toContainText('120 USDT')
  await inSheet(phone, 'Confirm').click()
  await expect(phone.page.locator('main').getByText('V4 Regular Group')).toHaveCount(2)
  // The request names just the package, without a price. That the server charges the same 120 USDT
  // as the sheet showed is checked through the balance.
  expect(sent(phone, '/upgrade/upgrade')).toEqual([{ groupId: '880035', mealId: 'C4-100-1' }])
  expect((await balances(phone)).usdt).toBeCloseTo(before.usdt - 120)
})

test('keeps the selected term when the level changes, for a group without a City', async ({ phone, page }) => {
  await open(phone, '/upgrade/detail', { toUid: '880047' })
  await button(phone, /^Not Upgraded Yet/).click()
  // V5 has no one-day package, so "1 Week" gets selected. It stays selected for V3.
  for (const level of ['V5', 'V3']) {
    await page.getByRole('tab', { name: level }).click()
    await expect(inSheet(phone, /^1 Week/)).toHaveAttribute('aria-pressed', 'true')
  }
  await tap(inSheet(phone, /^1 Month/), page.getByRole('tab', { name: 'V2' }), inSheet(phone, 'Confirm'))
  await sees(phone, 'Current Service')
  expect(sent(phone, '/upgrade/upgrade')).toEqual([{ groupId: '880047', mealId: 'G2-2-0' }])
})

test('waits for a slow host to name the group, and ignores the group of the last visit', async ({ phone }) => {
  // Leaves the group of an earlier visit in the page's memory. The page may not fall back on it
  // while the host takes three seconds to answer.
  await phone.remember({ toUid: '880035', cityId: '1010' })
  // Set directly instead of through `open`, which would make the host answer at once.
  Object.assign(phone.answers, { verify: true, getPageArgs: after(3000, { toUid: '880047' }) })
  await phone.open('city', '/upgrade/detail')
  await tap(button(phone, /^Not Upgraded Yet/), inSheet(phone, 'Confirm'))
  await sees(phone, 'Current Service')
  expect(sent(phone, '/upgrade/upgrade')).toEqual([{ groupId: '880047', mealId: 'G1-0-0' }])
  // Checks the addresses of all requests, so that even loading the packages of the old group would
  // fail the test.
  expect(phone.requests.filter((request) => request.url().includes('880035'))).toEqual([])
})

test('keeps the packages if reloading them on return fails, and loads them again before the payment', async ({
  phone,
  page,
}) => {
  await open(phone, '/upgrade/detail', { toUid: '880047' })
  await tap(button(phone, /^Not Upgraded Yet/), inSheet(phone, 'Recharge'))
  await page.route('**/group/upgrade/**', (route) => route.abort())
  // Hiding and showing the page imitates a return from the recharge screen, which makes the page
  // reload the packages. That reload fails, yet the sheet must stay usable.
  await showPage(phone, false)
  await showPage(phone, true)
  await tap(inSheet(phone, 'Confirm'))
  await sees(phone, 'Network error')
  // The packages are loaded again before paying. As that fails, no upgrade may be sent on the
  // basis of old prices.
  expect(sent(phone, '/upgrade/upgrade')).toEqual([])
  await page.unroute('**/group/upgrade/**')
  await tap(inSheet(phone, 'Confirm'))
  await sees(phone, 'Current Service')
})

test('keeps the selected term when the user looks at the other coin', async ({ phone, page }) => {
  await page.route('**/upgrade/meal/880047', async (route) => {
    const reply = (await (await route.fetch()).json()) as { result: GroupUpgradeMeals }
    // Remove the day and the week in USDT, so that the other terms move to other positions in the list.
    for (const level of reply.result.groupUpgradeMealVos ?? []) {
      // Packages in the other coin stay complete. In USDT the first two terms go, so “1 Month”
      // moves up two places; a selection kept by position would now point to a different term.
      level.mealList = level.mealList?.filter(({ coinType, mealType }) => coinType === 0 || Number(mealType) > 1)
    }
    await route.fulfill({ json: reply })
  })
  await open(phone, '/upgrade/detail', { toUid: '880047' })
  await tap(button(phone, /^Not Upgraded Yet/), inSheet(phone, /^1 Month/))
  await tap(inSheet(phone, 'BRIX'), inSheet(phone, 'USDT'))
  await expect(inSheet(phone, /^1 Month/)).toHaveAttribute('aria-pressed', 'true')
})

/**
 * Stops right after the address is sent. What comes next depends on the token: a form to fill in,
 * or “Link Now” if it is already listed.
 */
async function checkContract(phone: Phone, address: string) {
  await open(phone, '/token/apply')
  await tap(button(phone, 'Next'), button(phone, /Public Chain/), inSheet(phone, 'BNB Chain'))
  await field(phone, 'Contract Address').fill(address)
  await button(phone, 'Next').click()
}

async function describeToken(phone: Phone) {
  // The total supply comes from the chain. A filled field shows that the form has received that
  // data.
  await expect(field(phone, 'Total Supply')).not.toHaveValue('')
  await field(phone, 'Circulating Supply').fill('5000')
  // The space at the end is deliberate: the application must arrive with the trimmed text.
  await field(phone, 'Token Description').fill('Lights the way. ')
  await phone.page.locator('input[type=file]').setInputFiles(picture)
  // Waits until the uploaded picture is in use, because “Next” is refused without a logo. Being
  // attached is enough, as the test picture draws nothing.
  await expect(phone.page.locator('img[src*="/files/"]')).toBeAttached()
}

test('applies for a token once, with the data from its chain', async ({ phone, page }) => {
  // The oldest web views have no `AbortController`.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'AbortController'))
  const tokenAddress = addressOf('Lantern token')
  await checkContract(phone, tokenAddress)
  await expect(field(phone, 'Total Supply')).toHaveValue('21000000')
  const headers = phone.requests.find((request) => request.url().endsWith('/getCoinInfo'))?.headers()
  // The lookup of the token carries its own key, and the `authtoken` header must not go along with
  // it.
  expect(headers).toHaveProperty('api-key')
  expect(headers).not.toHaveProperty('authtoken')

  await button(phone, 'Next').click()
  await sees(phone, 'Upload Token Logo')
  const refusal = { json: { code: 160040, message: 'The picture is too blurred' } }
  // The first upload is refused so that the server's own message can be checked. The same file is
  // accepted when `describeToken` uploads it again.
  await page.route('**/media/upload/1', (route) => route.fulfill(refusal), { times: 1 })
  await page.locator('input[type=file]').setInputFiles(picture)
  await expect(page.locator('.toast')).toHaveText(refusal.json.message)
  await describeToken(phone)
  await page.route('**/city/coin/apply', (route) => route.fetch().then(() => route.abort()))
  await tap(button(phone, 'Next'), inSheet(phone, 'Submit'))
  await sees(phone, /Network/)
  // The application was stored although its reply was lost. The second “Next” has to discover this
  // and offer “View”, so only one application is sent in total.
  await tap(button(phone, 'Next'), button(phone, 'View'))
  await sees(phone, 'Under Review')
  expect(sent(phone, '/city/coin/apply')).toEqual([
    {
      cityId: 1001,
      chainId: 56,
      tokenAddress,
      currency: 'Lantern Token',
      deliver: 18,
      symbol: 'LANT',
      circulation: 1,
      issuanceVolume: '21000000',
      circulatingSupply: '5000',
      webLink: '',
      information: 'Lights the way.',
      logo: expect.stringContaining('/files/'),
    },
  ])
})

test('lets the user leave without a warning while a token application is being sent', async ({ phone, page }) => {
  await checkContract(phone, addressOf('Lantern token'))
  await describeToken(phone)
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/city/coin/apply', (route) => answered.then(() => route.continue()))
  await tap(button(phone, 'Next'), inSheet(phone, 'Submit'), button(phone, 'Close'))
  // The page must ask the host to close it while the request is still held, without a question in
  // between.
  await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
  answer()
  await sees(phone, 'Submitted Successfully')
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('links a listed token and switches it off, and offers no deposit if the wallet lacks its coin', async ({
  phone,
  page,
}) => {
  await checkContract(phone, addressOf('CORAL token'))
  await tap(button(phone, 'Link Now'), inSheet(phone, 'Link Now'))
  await phone.expectRoute('/currency', { id: '1001' })
  await sees(phone, /^3\s*Linked$/)
  // Requests to this path fail from here on. The switch must still end up off.
  await page.route('**/city/coin/relation/1001', (route) => route.abort())
  await page.getByRole('switch', { name: 'CORAL' }).click()
  await expect(page.getByRole('switch', { name: 'CORAL' })).not.toBeChecked()
  await button(phone, /^CORAL/).click()
  await sees(phone, 'Basic Info')
  // Checked only after “Basic Info” is visible. Before that, the button would be missing simply
  // because the details hadn't loaded.
  await expect(button(phone, 'Deposit')).toHaveCount(0)
})

test('the square’s grid does not jump for a user who follows no City', async ({ phone, page }) => {
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/myFocusCityList', (route) =>
    answered.then(() => route.fulfill({ json: { code: 0, result: [] } })),
  )
  await open(phone, '/city/square')
  // The grid appears although the server hasn't answered yet which Cities the user follows.
  const first = button(phone, /^Harbour Lights/)
  await expect(first).toBeVisible({ timeout: 15_000 })
  // The tabs must be there before the position is measured, or their arrival could move the grid
  // by itself.
  await expect(page.getByRole('tab', { name: 'Games' })).toBeVisible()
  const before = await first.boundingBox()
  // Starts listening before the reply is released, since a response that arrives earlier would be
  // missed.
  const reply = page.waitForResponse('**/myFocusCityList')
  answer()
  await (await reply).finished()
  // Gives the page one frame to draw the reply. `requestAnimationFrame` serves as the executor and
  // calls `resolve` in the next frame.
  await page.evaluate(() => new Promise(requestAnimationFrame))
  expect(await first.boundingBox()).toEqual(before)
})

test('loads all pages of followers, even if the host knows only some of them', async ({ phone, page }) => {
  phone.answers.getUserInfos = (ids: string[]) =>
    ids.slice(1).map((uid) => ({ uid, nickname: `User ${uid}`, address: `0x${uid}` }))
  await open(phone, '/city/watch')
  // Scrolls to the end on every poll, because that is what loads the next page. The comma
  // expression then returns the number of rows.
  await soon(() => page.evaluate(() => (scrollTo(0, 1e5), document.querySelectorAll('.list-row').length))).toBe(62)
  expect(sent(phone, '/cityFocusPage').map(({ pageNum }) => pageNum)).toEqual([1, 2, 3])
  await button(phone, 'Follow Back').first().click()
  await sees(phone, 'Followed Successfully')
})

test('loads a City and its rights again after an outage', async ({ phone, page }) => {
  await page.route('**/city/home/**', (route) => route.abort())
  await open(phone, '/city/detail')
  await button(phone, 'Reload').waitFor()
  await page.unroute('**/city/home/**')
  await button(phone, 'Reload').click()
  await sees(phone, 'City Rights')
  // Rights that haven't loaded show “--”. None may be left, so the reload must cover the rights as
  // well as the City.
  await expect(page.getByText('--', { exact: true })).toHaveCount(0)
})

test('adds a media link, and shows the City’s controls only to its owner', async ({ phone, page }) => {
  await open(phone, '/media')
  await tap(button(phone, 'Editing'), button(phone, 'Add Resource Address'), inSheet(phone, 'Confirm'))
  await sees(phone, 'Please enter')
  await field(phone, 'Link').fill('http://old.example')
  await inSheet(phone, 'Confirm').click()
  await expect(page.locator('main').getByText('http://old.example')).toBeVisible()
  // One request in total: the earlier “Confirm” with an empty field was stopped before sending.
  expect(sent(phone, '/bingCityMedia')).toHaveLength(1)

  await open(phone, '/city/detail', { cityId: 1010 })
  // The City's content must be visible first. Otherwise the missing “Edit” button would prove
  // nothing.
  await sees(phone, 'City Introduction')
  await sees(phone, /Followers/)
  await expect(button(phone, 'Edit')).toHaveCount(0)
})
