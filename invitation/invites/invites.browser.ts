import { after, expect, soon, test, type Phone } from '#tests/phone'

const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name })
const sent = (phone: Phone, path: string) => phone.requests.filter((request) => request.url().endsWith(path))
const told = (phone: Phone, name: string) =>
  phone.calls.filter(({ handler }) => handler === name).map(({ payload }) => payload)

/** Who has not bound an inviter yet. */
function asNewcomer(phone: Phone, i18n = 'en') {
  const token = phone.token.replace('10086421', '10120008')
  Object.assign(phone.answers, { getToken: token, getUserInfo: { uid: '10120008', i18n, token } })
}

test('a newcomer binds the code in the field, once, and can then share their own', async ({ phone }) => {
  const { page } = phone
  asNewcomer(phone)
  let answerFirst = () => {}
  await page.route('**/user/query/YR71102', async (route) => {
    await new Promise<void>((resolve) => (answerFirst = resolve))
    await route.continue()
  })
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  const field = page.getByRole('textbox', { name: 'Referral Code' })
  await expect(field).toHaveValue('YR71102')
  await soon(() => sent(phone, '/user/query/YR71102').length).toBe(1)

  await field.fill('YR71844')
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  const late = page.waitForResponse('**/user/query/YR71102')
  answerFirst()
  await late
  await button(phone, 'Confirm Binding').dblclick()
  await expect(page.getByText('YR20008')).toBeVisible()
  expect(await phone.hasShown('Chen Wei-Ting')).toBe(false)
  expect(sent(phone, '/user/bind/inviter').map((request) => request.postDataJSON())).toEqual([
    { inviterCode: 'YR71844' },
  ])

  await button(phone, 'QR Code').click()
  await soon(() => told(phone, 'invitationPoster')).toEqual(['YR20008&1'])
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  await button(phone, 'Invite Friends Now').click()
  await soon(() => told(phone, 'invitationPoster')).toEqual(['YR20008&1', 'YR20008&2'])
})

test('who gets empty answers can bind an inviter on both tabs', async ({ phone }) => {
  const { page } = phone
  for (const path of ['**/inviter/query', '**/partner/invite/info'])
    await page.route(path, (route) => route.fulfill({ json: { code: 0, result: null } }))
  await phone.remember({ noShowBindCode: '1' })
  await phone.open('invitation', '/invite/invite')
  await button(phone, 'Will activate after binding').first().click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await button(phone, 'Not Now').click()
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await button(phone, /^Bind$/).click()
  await expect(page.getByRole('dialog')).toBeVisible()
})

test('a code that could not be loaded is asked for again by who invites', async ({ phone }) => {
  asNewcomer(phone)
  await phone.page.route('**/inviter/query', (route) => route.abort(), { times: 1 })
  await phone.open('invitation', '/invite/record')
  await button(phone, 'Invite Friends Now').click()
  await soon(() => told(phone, 'invitationPoster')).toEqual(['YR20008&2'])
})

test('no code is bound before its owner is named', async ({ phone }) => {
  const { page } = phone
  let fail = () => {}
  const lost = new Promise<void>((resolve) => (fail = resolve))
  await page.route('**/user/query/YR71102', (route) => lost.then(() => route.abort()), { times: 1 })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  await expect(page.getByText('About to Bind Inviter')).toBeVisible()
  await expect(button(phone, 'Confirm Binding')).toBeDisabled()
  fail()
  await button(phone, 'Confirm Binding').click()
  await expect(page.getByText('Chen Wei-Ting')).toBeVisible()
  expect(sent(phone, '/user/bind/inviter')).toEqual([])
})

test('a binding that was booked, though the server says no, is not offered again', async ({ phone }) => {
  await phone.page.route('**/user/bind/inviter', async (route) => {
    await route.fetch()
    await route.fulfill({ json: { code: 7, message: 'Bound already' } })
  })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  await button(phone, 'Confirm Binding').click()
  await expect(phone.page.getByText('YR20008')).toBeVisible()
  await expect(phone.page.getByRole('dialog')).toHaveCount(0)
})

test('a late refusal of an earlier code says nothing beside the preview of the present one', async ({ phone }) => {
  const { page } = phone
  let refuse = () => {}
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
  await (await late).finished()
  await page.getByRole('textbox', { name: 'Referral Code' }).fill('YR71102')
  await expect(page.getByText('Chen Wei-Ting')).toBeVisible()
  expect(await phone.hasShown('No such code')).toBe(false)
})

test('a binding whose reply is late keeps other tabs from another, and shows there', async ({ phone }) => {
  const { page } = phone
  let answer = () => {}
  await page.route('**/user/bind/inviter', async (route) => {
    await new Promise<void>((resolve) => (answer = resolve))
    await route.continue()
  })
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71844')
  await expect(page.getByText('Sofía Herrera')).toBeVisible()
  await page.clock.install()
  await button(phone, 'Confirm Binding').click()
  await soon(() => sent(phone, '/user/bind/inviter').length).toBe(1)
  await page.clock.fastForward(10_000)
  await page.mouse.click(5, 5)
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await button(phone, /^Bind$/).click()
  await expect(button(phone, 'Confirm Binding')).toBeDisabled()
  answer()
  await expect(page.locator('.inviter')).toContainText('Sofía Herrera')
})

test('a small phone shows over its keyboard whose code is bound, and that it is for good', async ({ phone }) => {
  const { page } = phone
  await page.setViewportSize({ width: 320, height: 470 })
  asNewcomer(phone, 'es')
  await phone.open('invitation', '/invite/invite?inviteCode=YR71102')
  for (const text of ['Chen Wei-Ting', 'no podrás cambiarlo'])
    await expect(page.getByText(text)).toBeInViewport({ ratio: 1 })
})

test('a double tap claims the rebates once, into the wallet', async ({ phone }) => {
  const brix = async () => Number((await phone.askServer('/user/tsf/info')).result.brixBalance)
  const before = await brix()
  await phone.open('invitation', '/invite/reward')
  const shown = Number(await phone.page.locator('.claim b').textContent())
  // The next figure is long in coming: the old one must not stand ready meanwhile.
  await phone.page.route('**/wait/received/settlement', () => {})
  await button(phone, 'Claim Rewards').dblclick()
  await expect(phone.page.getByText('Claimed Successfully')).toBeVisible()
  await expect(button(phone, 'Claim Rewards')).toBeHidden()
  expect(sent(phone, '/partner/received/settlement')).toHaveLength(1)
  expect(await brix()).toBeCloseTo(before + shown, 6)
})

/** For some seconds after `action`, the server answers `read` as it would have before. */
async function lag({ page }: Phone, action: string, read: string) {
  let before: unknown
  let oldUntil = 0
  await page.route(action, (route) => {
    oldUntil = Date.now() + 2500
    return route.continue()
  })
  await page.route(read, async (route) => {
    const now: unknown = await (await route.fetch()).json()
    if (!oldUntil) before = now
    await route.fulfill({ json: Date.now() < oldUntil ? before : now })
  })
}

test('an older answer doesn’t offer again what has been claimed', async ({ phone }) => {
  await lag(phone, '**/partner/received/settlement', '**/wait/received/settlement')
  await phone.open('invitation', '/invite/reward')
  await button(phone, 'Claim Rewards').click()
  await expect(phone.page.getByText('Claimed Successfully')).toBeVisible()
  await soon(() => sent(phone, '/wait/received/settlement').length).toBeGreaterThan(2)
  await expect(button(phone, 'Claim Rewards')).toBeHidden()
})

test('an older answer doesn’t hide the inviter who has been bound', async ({ phone }) => {
  await lag(phone, '**/user/bind/inviter', '**/inviter/query')
  asNewcomer(phone)
  await phone.open('invitation', '/invite/invite?inviteCode=YR71844')
  await button(phone, 'Confirm Binding').click()
  await expect(phone.page.getByText('YR20008')).toBeVisible()
})

test('a filter asks for whole periods only, and goes when the tab is left', async ({ phone }) => {
  const { page } = phone
  const lastQuery = () => sent(phone, '/partner/invite/page').at(-1)?.postDataJSON()
  const confirm = (sheet: string) =>
    page.getByRole('dialog', { name: sheet }).getByRole('button', { name: 'Confirm' }).click()
  await phone.open('invitation', '/invite/record')
  await button(phone, 'Filter').click()
  await button(phone, 'Start Time').click()
  await confirm('Start Time')
  await confirm('Filter')
  await expect(page.getByText('Please select an end time')).toBeVisible()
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
  await expect(button(phone, /\S Activated/)).toHaveCount(0)

  await page.getByRole('link', { name: 'Invitation' }).click()
  await page.getByRole('link', { name: 'Invited Users' }).click()
  await soon(lastQuery).toEqual({ pageNum: 1, pageSize: 15 })
  await expect(button(phone, /\S Activated/).first()).toBeVisible()
  await expect(button(phone, 'Filter')).toHaveAttribute('aria-pressed', 'false')
})

test('only the last text of a search counts', async ({ phone }) => {
  await phone.page.route('**/partner/invite/page', async (route) => {
    const { userAddress } = route.request().postDataJSON()
    const list = [{ userId: 1, userAddress, displayName: `Found ${userAddress}` }]
    await route.fulfill({ json: await after(userAddress === '0xa' ? 1500 : 0, { code: 0, result: { list } }) })
  })
  await phone.open('invitation', '/userSearchPage')
  await phone.page.getByRole('textbox').fill('0xa')
  const first = await phone.page.waitForRequest('**/partner/invite/page')
  await phone.page.getByRole('textbox').fill('0xb')
  await first.response()
  await expect(phone.page.getByText('Found 0xb')).toBeVisible()
  await phone.page.getByRole('textbox').fill('')
  await expect(phone.page.getByText('Found 0xb')).toBeVisible()
})

test('a badge is worn, shared and changed, and the host hears of it', async ({ phone }) => {
  phone.answers.getPageArgs = { goToBadge: 1 }
  await phone.open('invitation')
  await button(phone, 'YARO University').click()
  await expect(button(phone, 'Wear now')).toBeVisible()
  await phone.page.route('**/user/cert/current/using', (route) => route.abort(), { times: 1 })
  await button(phone, 'Wear now').click()
  await expect(button(phone, 'Unwear')).toBeVisible()
  await button(phone, /^Invite$/).click()
  await soon(() => told(phone, 'badgeShareByInviteCode')).toEqual([
    { inviteCode: 'YR86421', logoArray: [expect.any(String)], certTypeList: [8] },
  ])
  await phone.expectRoute('/badge/detail', { certType: '8' })

  await button(phone, 'Wearing management').click()
  await button(phone, /YARO University Change/).click()
  await button(phone, 'Pioneer').click()
  await expect(button(phone, /Pioneer Change/)).toBeVisible()
  expect(phone.count('mybadgeChanged')).toBe(2)
})
