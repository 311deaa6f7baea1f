/*
 * Tests the invitation pages in a browser: binding an inviter, sharing the user's code, claiming
 * rebates, filtering and searching invited users, and badges. A test prepares the `phone` with the
 * host's answers, opens a page, and then checks what is shown, which requests were sent and what
 * the host was told. Route handlers that wait, abort or return old data stand in for a slow or
 * failing server, and they must be in place before the request they are to catch.
 */
import { after, expect, soon, test, type Phone } from '#tests/phone'

const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name })
/**
 * Compares the end of the URL, so `/user/query/YR7` doesn't count a request for
 * `/user/query/YR71102`.
 */
const sent = (phone: Phone, path: string) => phone.requests.filter((request) => request.url().endsWith(path))
const payloadsOf = (phone: Phone, name: string) =>
  phone.calls.filter(({ handler }) => handler === name).map(({ payload }) => payload)

/** Signs in a user who has no inviter yet. */
function asNewcomer(phone: Phone, i18n = 'en') {
  // The token contains the user's id, so the id is exchanged there too. Otherwise the host's
  // answers would name one user and the token another.
  const token = phone.token.replace('10086421', '10120008')
  Object.assign(phone.answers, { getToken: token, getUserInfo: { uid: '10120008', i18n, token } })
}

test('a double tap binds the code in the field once, and the user can then share their own code', async ({ phone }) => {
  const { page } = phone
  asNewcomer(phone)
  // Does nothing until the route handler has received the request and put its `resolve` here.
  let answerFirst = () => {}
  await page.route('**/user/query/YR71102', async (route) => {
    await new Promise<void>((resolve) => (answerFirst = resolve))
    await route.continue()
  })
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  const field = page.getByRole('textbox', { name: 'Referral Code' })
  await expect(field).toHaveValue('YR71102')
  // The first lookup must be under way before the text changes, or there would be no late answer
  // to release.
  await soon(() => sent(phone, '/user/query/YR71102').length).toBe(1)

  await field.fill('YR71844')
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  // The wait begins before the answer is released, or the response could pass unnoticed. It
  // arrives while the field holds the second code, and must not bring back the owner of the first.
  const late = page.waitForResponse('**/user/query/YR71102')
  answerFirst()
  await late
  await button(phone, 'Confirm Binding').dblclick()
  await expect(page.getByText('YR20008')).toBeVisible()
  expect(await phone.hasShown('Chen Wei-Ting')).toBe(false)
  // Comparing the whole list checks two things: the double tap sent one request, and it carried
  // the code in the field, not the one from the address.
  expect(sent(phone, '/user/bind/inviter').map((request) => request.postDataJSON())).toEqual([
    { inviterCode: 'YR71844' },
  ])

  await button(phone, 'QR Code').click()
  // The payload is the user's own code and a suffix that depends on the button: `&1` here, `&2`
  // for “Invite Friends Now”. Calls accumulate, so the later check lists both.
  await soon(() => payloadsOf(phone, 'invitationPoster')).toEqual(['YR20008&1'])
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  await button(phone, 'Invite Friends Now').click()
  await soon(() => payloadsOf(phone, 'invitationPoster')).toEqual(['YR20008&1', 'YR20008&2'])
})

test('both tabs offer to bind an inviter when the server’s answers are empty', async ({ phone }) => {
  const { page } = phone
  // The answers report success with code 0, but have no result, so the pages must cope with `null`
  // where they expect an object.
  for (const path of ['**/inviter/query', '**/partner/invite/info'])
    await page.route(path, (route) => route.fulfill({ json: { code: 0, result: null } }))
  await phone.remember({ noShowBindCode: '1' })
  await phone.open('invitation', '/invite/invite')
  await button(phone, 'Will activate after binding').first().click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await button(phone, 'Not Now').click()
  await page.getByRole('link', { name: 'Invited Users' }).click()
  // A plain string would match any part of a name, in either case, and so also find “Confirm
  // Binding”. The anchors demand the exact name.
  await button(phone, /^Bind$/).click()
  await expect(page.getByRole('dialog')).toBeVisible()
})

test('a tap on “Invite” loads the user’s code again if that has failed before', async ({ phone }) => {
  asNewcomer(phone)
  // Only the first request fails. The code in the payload can therefore only come from a second
  // request, made after the failure.
  await phone.page.route('**/inviter/query', (route) => route.abort(), { times: 1 })
  await phone.open('invitation', '/invite/record')
  await button(phone, 'Invite Friends Now').click()
  await soon(() => payloadsOf(phone, 'invitationPoster')).toEqual(['YR20008&2'])
})

test('a code can’t be bound until the preview of its owner has loaded', async ({ phone }) => {
  const { page } = phone
  let fail = () => {}
  const lost = new Promise<void>((resolve) => (fail = resolve))
  // The preview stays open until `fail` is called, and is then aborted. With `times: 1`, the next
  // request for it reaches the server.
  await page.route('**/user/query/YR71102', (route) => lost.then(() => route.abort()), { times: 1 })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  await expect(page.getByText('About to Bind Inviter')).toBeVisible()
  await expect(button(phone, 'Confirm Binding')).toBeDisabled()
  fail()
  // `click` waits until the button is enabled, which happens after the failure. This tap has to
  // bring the preview, and the empty list below shows that it binds nothing.
  await button(phone, 'Confirm Binding').click()
  await expect(page.getByText('Chen Wei-Ting')).toBeVisible()
  expect(sent(phone, '/user/bind/inviter')).toEqual([])
})

test('shows the inviter when the server refuses a binding that it has booked', async ({ phone }) => {
  await phone.page.route('**/user/bind/inviter', async (route) => {
    // The server carries out the binding, but its answer is discarded and the page gets a refusal
    // instead.
    await route.fetch()
    await route.fulfill({ json: { code: 7, message: 'Bound already' } })
  })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  await button(phone, 'Confirm Binding').click()
  await expect(phone.page.getByText('YR20008')).toBeVisible()
  await expect(phone.page.getByRole('dialog')).toHaveCount(0)
})

test('ignores a late refusal of a code that is no longer in the field', async ({ phone }) => {
  const { page } = phone
  let refuse = () => {}
  // The pattern must match the URL to its end, so lookups of the longer codes below aren't held
  // back.
  await page.route('**/user/query/YR7', async (route) => {
    await new Promise<void>((resolve) => (refuse = resolve))
    await route.fulfill({ json: { code: 100404, message: 'No such code' } })
  })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR7')
  await soon(() => sent(phone, '/user/query/YR7').length).toBe(1)
  await page.getByRole('textbox', { name: 'Referral Code' }).fill('YR71844')
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  const late = page.waitForResponse('**/user/query/YR7')
  refuse()
  // Waits for the body as well, since the refusal's code and message are in it.
  await (await late).finished()
  // Another lookup, shown in full, gives the page time to handle the refusal. Checking at once
  // could pass before the message had a chance to appear.
  await page.getByRole('textbox', { name: 'Referral Code' }).fill('YR71102')
  await expect(page.getByText('Chen Wei-Ting')).toBeVisible()
  expect(await phone.hasShown('No such code')).toBe(false)
})

test('while a binding is in flight, the other tab can’t start one, and it shows the inviter afterwards', async ({
  phone,
}) => {
  const { page } = phone
  let answer = () => {}
  await page.route('**/user/bind/inviter', async (route) => {
    await new Promise<void>((resolve) => (answer = resolve))
    await route.continue()
  })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71844')
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  // Replaces the page's timers, so that ten seconds can pass at once below. The held request isn't
  // affected, because its handler runs in the test and not in the page.
  await page.clock.install()
  await button(phone, 'Confirm Binding').click()
  await soon(() => sent(phone, '/user/bind/inviter').length).toBe(1)
  await page.clock.fastForward(10_000)
  await page.mouse.click(5, 5)
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await button(phone, /^Bind$/).click()
  // The other tab's dialog must know of the binding that the first tab started, although ten
  // seconds have passed without an answer.
  await expect(button(phone, 'Confirm Binding')).toBeDisabled()
  answer()
  await expect(page.locator('.inviter')).toContainText('Sofía Herrera')
})

test('on a small phone, the inviter and the warning are visible above the keyboard', async ({ phone }) => {
  const { page } = phone
  await page.setViewportSize({ width: 320, height: 470 })
  asNewcomer(phone, 'es')
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  // A ratio of 1 requires the whole element to be in view; a partly covered line fails.
  for (const text of ['Chen Wei-Ting', 'no podrás cambiarlo'])
    await expect(page.getByText(text)).toBeInViewport({ ratio: 1 })
})

test('a double tap claims the rebates once, and they are added to the balance', async ({ phone }) => {
  // Asks the server for the balance, not the page, so the test sees what was really credited.
  const brix = async () => Number((await phone.askServer('/user/tsf/info')).result.brixBalance)
  const before = await brix()
  await phone.open('invitation', '/invite/reward')
  const shown = Number(await phone.page.locator('.claim b').textContent())
  // Let the new amount load forever. Meanwhile, the page must not offer the claimed amount again.
  await phone.page.route('**/wait/received/settlement', () => {})
  await button(phone, 'Claim Rewards').dblclick()
  await expect(phone.page.getByText('Claimed Successfully')).toBeVisible()
  await expect(button(phone, 'Claim Rewards')).toBeHidden()
  expect(sent(phone, '/partner/received/settlement')).toHaveLength(1)
  // The amounts are decimal fractions, whose sum may be off in the last digits, as with 0.1 + 0.2.
  // A second credit would still be noticed.
  expect(await brix()).toBeCloseTo(before + shown, 6)
})

/**
 * Makes reads lag behind writes: for 2.5 seconds after the request `action`, the request `read` still gets the old answer.
 */
async function lag({ page }: Phone, action: string, read: string) {
  // The last answer from before the action. The page must have read once by then, or there is no
  // old answer to give.
  let before: unknown
  let oldUntil = 0
  await page.route(action, (route) => {
    oldUntil = Date.now() + 2500
    return route.continue()
  })
  await page.route(read, async (route) => {
    const now: unknown = await (await route.fetch()).json()
    // While `oldUntil` is 0, each answer is remembered. After an action at 1000 ms, `oldUntil` is
    // 3500: a read answered at 1200 gets the old data, one at 3600 the new.
    if (!oldUntil) before = now
    await route.fulfill({ json: Date.now() < oldUntil ? before : now })
  })
}

test('an outdated answer doesn’t offer claimed rebates again', async ({ phone }) => {
  await lag(phone, '**/partner/received/settlement', '**/wait/received/settlement')
  await phone.open('invitation', '/invite/reward')
  await button(phone, 'Claim Rewards').click()
  await expect(phone.page.getByText('Claimed Successfully')).toBeVisible()
  // Makes sure that the page has asked again after the claim. Otherwise the hidden button would
  // say nothing about outdated answers.
  await soon(() => sent(phone, '/wait/received/settlement').length).toBeGreaterThan(1)
  await expect(button(phone, 'Claim Rewards')).toBeHidden()
})

// Here `readInviter` has to notice that the answer lacks the inviter, and load again until the lag
// is over.
test('an outdated answer doesn’t hide an inviter who has just been bound', async ({ phone }) => {
  await lag(phone, '**/user/bind/inviter', '**/inviter/query')
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71844')
  await button(phone, 'Confirm Binding').click()
  await expect(phone.page.getByText('YR20008')).toBeVisible()
})

test('a filter needs both ends of a period, and is reset when the user leaves the tab', async ({ phone }) => {
  const { page } = phone
  const lastQuery = () => sent(phone, '/partner/invite/page').at(-1)?.postDataJSON()
  // The time picker opens from the filter sheet and both have a “Confirm” button, so the search is
  // limited to the named dialog.
  const confirm = (sheet: string) =>
    page.getByRole('dialog', { name: sheet }).getByRole('button', { name: 'Confirm' }).click()
  await phone.open('invitation', '/invite/record')
  await button(phone, 'Filter').click()
  await button(phone, 'Start Time').click()
  await confirm('Start Time')
  await confirm('Filter')
  await expect(page.getByText('Please select an end time')).toBeVisible()
  // The incomplete period must not reach the server: the last query is still the unfiltered one.
  expect(lastQuery()).toEqual({ pageNum: 1, pageSize: 15 })

  await button(phone, 'Last 1 Month').click()
  await button(phone, /^Inactive$/).click()
  await confirm('Filter')
  await soon(lastQuery).toEqual({
    pageNum: 1,
    pageSize: 15,
    activeStatus: false,
    startTime: expect.any(Number),
    endTime: expect.any(Number),
  })
  // Needs a character and a space before the word, so a button called just “Activated” doesn't
  // count.
  await expect(button(phone, /\S Activated/)).toHaveCount(0)

  await page.getByRole('link', { name: 'Invitation' }).click()
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await soon(lastQuery).toEqual({ pageNum: 1, pageSize: 15 })
  await expect(button(phone, /\S Activated/).first()).toBeVisible()
  await expect(button(phone, 'Filter')).toHaveAttribute('aria-pressed', 'false')
})

test('a search ignores late answers to earlier texts, and keeps its results when the field is cleared', async ({
  phone,
}) => {
  await phone.page.route('**/partner/invite/page', async (route) => {
    const { userAddress } = route.request().postDataJSON()
    const list = [{ userId: 1, userAddress, displayName: `Found ${userAddress}` }]
    // The answer to `0xa` takes 1.5 seconds and the one to `0xb` comes at once, so they arrive in
    // reverse order.
    await route.fulfill({ json: await after(userAddress === '0xa' ? 1500 : 0, { code: 0, result: { list } }) })
  })
  await phone.open('invitation', '/userSearchPage')
  await phone.page.getByRole('textbox').fill('0xa')
  const first = await phone.page.waitForRequest('**/partner/invite/page')
  await phone.page.getByRole('textbox').fill('0xb')
  // Only after the late answer has arrived does the check below show that it was ignored.
  await first.response()
  await expect(phone.page.getByText('Found 0xb')).toBeVisible()
  await phone.page.getByRole('textbox').fill('')
  await expect(phone.page.getByText('Found 0xb')).toBeVisible()
})

test('the host is told when the user wears, shares or changes a badge', async ({ phone }) => {
  phone.answers.getPageArgs = { goToBadge: 1 }
  await phone.open('invitation')
  await button(phone, 'YARO University').click()
  await expect(button(phone, 'Wear now')).toBeVisible()
  // The next request for the current badge fails, after the page has already loaded. “Unwear” must
  // appear all the same.
  await phone.page.route('**/user/cert/current/using', (route) => route.abort(), { times: 1 })
  await button(phone, 'Wear now').click()
  await expect(button(phone, 'Unwear')).toBeVisible()
  await button(phone, /^Invite$/).click()
  // The type 8 is `UNIVERSITY`, the badge opened above.
  await soon(() => payloadsOf(phone, 'badgeShareByInviteCode')).toEqual([
    { inviteCode: 'YR86421', logoArray: [expect.any(String)], certTypeList: [8] },
  ])
  await phone.expectRoute('/badge/detail', { certType: '8' })

  await button(phone, 'Wearing management').click()
  await button(phone, /YARO University Change/).click()
  await button(phone, 'Pioneer').click()
  await expect(button(phone, /Pioneer Change/)).toBeVisible()
  // One call for wearing the first badge and one for changing to the second. Sharing uses a
  // handler of its own and doesn't count.
  expect(phone.count('mybadgeChanged')).toBe(2)
})
