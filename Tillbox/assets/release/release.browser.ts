/*
 * Drives the page on which a released amount is claimed, from the first tap to the order. The
 * tests check that an amount is claimed once, that a failed claim leaves it untouched, and that
 * the page shows "--" while the amount is unknown. Helpers ask the server directly, so that its
 * orders and amounts can be compared with what the page shows. The host's answers are set before
 * each test, but each test opens the page itself, since some must intercept requests or read the
 * amount first.
 */
import { expect, never, test, type Phone } from '#tests/phone'

const RELEASED_COIN = 18

/** Returns the amount that can be claimed. Also checks that the statistics and the coin's balance agree on it. */
async function claimable(phone: Phone) {
  const { result } = await phone.askServer('/withdraw/pledge/statistics')
  const balances = await phone.askServer('/user/balance/list', { coinTypes: [RELEASED_COIN] })
  // Compares the values as sent, since `Number` could round two different long decimals to the
  // same number.
  expect(result.waitReceiveAmount).toBe(balances.result[0].balance)
  return Number(result.waitReceiveAmount)
}

const claimsOf = async (phone: Phone) =>
  (await phone.askServer('/withdraw/list', { pageNum: 1, pageSize: 100, coinType: RELEASED_COIN })).result.list

/**
 * The label's parent also holds the number, with no space between them. Its whole text is
 * therefore "Amount to claim0" for zero.
 */
const figure = ({ page }: Phone) => page.getByText('Amount to claim').locator('..')
const claim = ({ page }: Phone) => page.getByRole('button', { name: 'Claim and withdraw' })
const confirm = ({ page }: Phone) => page.getByRole('button', { name: 'Confirm withdrawal' })

async function open(phone: Phone) {
  await phone.open('Tillbox', '/asset/release')
  // A digit from 1 to 9 shows that an amount has loaded. Neither "--" nor 0 would match.
  await expect(figure(phone)).toContainText(/[1-9]/)
}

test.beforeEach(({ phone }) => {
  Object.assign(phone.answers, { checkGas: true, verify: true, withdrawal: phone.chain('withdrawal') })
})

test('a double tap claims once, and the claimed amount is not offered again', async ({ phone }) => {
  const { page } = phone
  const amount = await claimable(phone)
  // Read before the claim, to prove afterwards that exactly one order was added.
  const known = (await claimsOf(phone)).length
  await open(phone)
  await claim(phone).click()
  await expect(page.getByRole('dialog')).toContainText(
    `${amount.toLocaleString('en', { maximumFractionDigits: 18 })} VADAv3`,
  )
  await confirm(phone).dblclick()
  await expect(page.getByText('Waiting for block confirmation')).toBeVisible()
  expect(phone.count('withdrawal')).toBe(1)
  expect(await claimable(phone)).toBe(0)
  // The new order is expected at the top of the list. If the rest is as long as the list was
  // before, the double tap has created no second order.
  const [order, ...others] = await claimsOf(phone)
  expect(order).toMatchObject({ originAmount: String(amount), withdrawStatus: 6 })
  expect(others).toHaveLength(known)

  await page.getByRole('button', { name: 'Got It' }).click()
  await expect(figure(phone)).toHaveText('Amount to claim0')
  // Shows that the page knows the amount is now 0: a tap gives a notice and doesn't open the
  // dialog for a claim.
  await claim(phone).click()
  await expect.poll(() => phone.hasShown('Nothing to claim yet')).toBe(true)
  await page.getByRole('tab', { name: 'Claim records' }).click()
  await page.getByRole('button', { name: 'Waitting' }).click()
  await phone.expectRoute('/withdraw/detail/18', { id: order.id })
})

test('a failed claim says why and can be tried again', async ({ phone }) => {
  const { page } = phone
  const amount = await claimable(phone)
  await open(phone)
  await claim(phone).click()
  // Answers and world stay in place for the next try, so each entry first undoes the previous
  // cause: the ban ends before the gas check fails, and gas is sufficient before `verify` fails.
  // In the last try, the server starts to refuse only when the host is asked to verify, so the
  // steps before that still succeed.
  const tries: [answers: Record<string, unknown>, world: object, notice: string][] = [
    [{}, { banned: true }, ''],
    [{ checkGas: false }, { banned: false }, 'Insufficient gas'],
    [{ checkGas: true, verify: false }, {}, 'Failed'],
    [{ verify: () => phone.askServer('/__phone/world', { server: 'refusing' }) }, {}, 'being maintained'],
  ]
  for (const [answers, world, notice] of tries) {
    Object.assign(phone.answers, answers)
    await phone.askServer('/__phone/world', world)
    await confirm(phone).click()
    await expect.poll(() => phone.hasShown(notice)).toBe(true)
    await expect(confirm(phone)).toBeEnabled()
    // Some failures may open a dialog that has to be closed before the next try. `exact` is needed
    // because "Confirm" would otherwise match "Confirm withdrawal" too.
    const closeDialog = page.getByRole('button', { name: 'Confirm', exact: true })
    if (await closeDialog.isVisible()) await closeDialog.click()
  }
  await phone.askServer('/__phone/world', { server: 'normal' })
  // Only the first try is banned. A count of 2 would mean that a later try still met the ban.
  expect(phone.count('openBanView')).toBe(1)
  // Each try stops before the host is asked to withdraw, so the whole amount can still be claimed.
  expect(phone.count('withdrawal')).toBe(0)
  expect(await claimable(phone)).toBe(amount)
})

test('a host that never answers blocks neither a new claim nor the end of a claim', async ({ phone }) => {
  const { page } = phone
  await open(phone)
  phone.answers.verify = never
  await claim(phone).click()
  await confirm(phone).click()
  // Makes sure that the host's question is open when the user closes the dialog. Otherwise the
  // unanswered call might not have started.
  await expect.poll(() => phone.count('verify')).toBe(1)
  await page.getByRole('button', { name: 'Not now' }).click()

  // The first `verify` stays unanswered for good. The second claim gets past this step, and now
  // `withdrawal` is the call that never ends.
  Object.assign(phone.answers, { verify: true, withdrawal: never })
  await claim(phone).click()
  await confirm(phone).click()
  // The page must end the claim without the host's answer, since the server already has the order.
  await expect(figure(phone)).toHaveText('Amount to claim0')
  await expect(confirm(phone)).toBeHidden()
  const [order] = await claimsOf(phone)
  // The order exists with status 4. In the test where the host answers `withdrawal`, it has status
  // 6.
  expect(order).toMatchObject({ withdrawStatus: 4 })
})

test('an amount is not offered again while it is unknown whether it was claimed', async ({ phone }) => {
  const { page } = phone
  // The order of the steps matters. The server first receives the claim, then goes down, and only
  // then does the page's request fail. The page can thus neither learn the result nor load the
  // amount again.
  await page.route('**/withdraw/tx/submit', async (route) => {
    await route.fetch()
    await phone.askServer('/__phone/world', { server: 'down' })
    await route.abort()
  })
  await open(phone)
  await claim(phone).click()
  await confirm(phone).click()
  await expect(figure(phone)).toHaveText('Amount to claim--')
  await expect(confirm(phone)).toBeHidden()
  expect(await phone.hasShown('Application successful')).toBe(false)
})

test('a missing amount shows "--", and a tap does not say that there is nothing to claim', async ({ phone }) => {
  // The request succeeds but carries no amount, which is different from an amount of 0.
  await phone.page.route('**/withdraw/pledge/statistics', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await phone.open('Tillbox', '/asset/release')
  await expect(figure(phone)).toHaveText('Amount to claim--')
  await claim(phone).click()
  await expect.poll(() => phone.hasShown('Failed')).toBe(true)
  expect(await phone.hasShown('Nothing to claim yet')).toBe(false)
})

test('a claim outside the limits is not sent, and one that needs a review is not signed', async ({ phone }) => {
  const { page } = phone
  await page.route('**/withdraw/rule', async (route) => {
    const body = await (await route.fetch()).json()
    // Changes one limit in the server's real answer and keeps the rest, so the page can still read
    // the other rules. 5000 is more than can be claimed here.
    body.result.toCoinConfigVOS[1].minLimit = '5000'
    await route.fulfill({ json: body })
  })
  await open(phone)
  await claim(phone).click()
  await confirm(phone).click()
  await expect.poll(() => phone.hasShown('Minimum per withdrawal: 5,000 VADAv3')).toBe(true)
  // The limits are checked before the host is asked for anything.
  expect(phone.count('checkGas')).toBe(0)

  // Removes the raised limit, so that the second claim gets as far as the submission.
  await page.unroute('**/withdraw/rule')
  // The answer holds an order id and nothing else. The page must then announce the review and not
  // ask the host for a withdrawal.
  await page.route('**/withdraw/tx/submit', (route) =>
    route.fulfill({ json: { code: 0, result: { orderId: '1042' } } }),
  )
  await open(phone)
  await claim(phone).click()
  await confirm(phone).click()
  await expect(page.getByText('Waiting for backend review')).toBeVisible()
  expect(phone.count('withdrawal')).toBe(0)
  await page.getByRole('button', { name: 'View Order' }).click()
  await phone.expectRoute('/withdraw/detail/18', { id: '1042' })
})

test('going back to the page shows it as it was, and opening it again reloads it', async ({ phone }) => {
  const { page } = phone
  await open(phone)
  await page.getByRole('button', { name: 'All' }).click()
  await page.getByRole('button', { name: 'Ended', exact: true }).click()
  const ended = page.locator('main').getByRole('button', { name: 'Ended' })
  await expect(ended).toHaveCount(3)
  await ended.last().click()
  await expect(page.getByText('Completed')).toBeVisible()
  await expect(page.getByText('VADAv3').nth(12)).toBeVisible()

  // Going back must not add a single request to this number, which shows that the page was kept
  // and not loaded again.
  const asked = phone.requests.length
  await phone.backButton.click()
  await expect(ended).toHaveCount(3)
  expect(phone.requests).toHaveLength(asked)

  await phone.navTo('/asset/release/detail', { id: '1001' })
  // Changes the amount on the server while another page is open, so a page that kept its old state
  // would show the wrong figure.
  await phone.askServer('/__phone/operator', 'Release a month of the VADAv3 withdrawals')
  await phone.navTo('/asset/release')
  // The expected amount is read from the server after the release and formatted as on the page,
  // with separators and up to 18 decimals.
  await expect(figure(phone)).toContainText(
    (await claimable(phone)).toLocaleString('en', { maximumFractionDigits: 18 }),
  )
})
