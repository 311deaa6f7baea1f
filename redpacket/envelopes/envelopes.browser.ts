/*
 * Plays whole flows of sending, claiming and joining in a browser, against a server that really
 * moves balances. Each test sets the host's answers in `phone.answers`, opens the pages, and acts
 * as the user would. It then compares what the page shows with the recorded requests, the calls to
 * the host and the server's balances. Routes set with `page.route` stand in for failed, lost, late
 * or outdated replies, so they have to be in place before the step that sends the request.
 */
import type { Locator } from '@playwright/test'
import { after, expect, never, soon, test, user, type Phone } from '#tests/phone'

/**
 * Page arguments of a group chat. An envelope sent from here carries `toUid` as its `groupId`.
 */
const group = { msgType: 2, toUid: '880035', memberCount: 46 }

/**
 * A text name matches any part of the accessible name, regardless of case, so 'Generate' also
 * finds 'Generate Lucky Box'. Patterns with ^ pin the start where that would be too loose.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name })
/**
 * Takes the first matching call, so an older payload hides a newer one for as long as it stays in
 * `phone.calls`. Before the first call, the result is undefined, which is why most tests poll it
 * with `soon`.
 */
const payloadOf = (phone: Phone, name: string) => phone.calls.find(({ handler }) => handler === name)?.payload
/**
 * Matches the end of the address, so '/claim' finds '/redPacket/claim'. The list holds one body
 * per request in the order sent, so comparing it with a list of one also proves that nothing was
 * sent twice.
 */
const bodiesOf = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())
/**
 * Asks the server instead of reading the page, so a test can tell what was really booked from what
 * is displayed.
 */
const balanceOf = async (phone: Phone, coinType: number) =>
  Number((await phone.askServer('/user/balance/list', { coinTypes: [coinType] })).result[0].balance)

/** The server books the payment, but a gateway loses the reply. */
const loseReply = ({ page }: Phone, path: string) =>
  page.route(`**${path}`, async (route) => {
    // Passes the request on to the server first. Without this step nothing would be booked, and
    // the test would cover a plain failure instead of a lost reply.
    await route.fetch()
    await route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad Gateway</h1>' })
  })

/**
 * The answers have to be set before the page opens and asks for its arguments. This overwrites
 * `verify`, so a test that needs another answer to it must set that after this call.
 */
function open(phone: Phone, pageArgs: object) {
  Object.assign(phone.answers, { getPageArgs: pageArgs, verify: true })
  return phone.open('redpacket')
}

test.describe('an envelope', () => {
  test('is sent once, with the fee that the sheet showed, and never without a known fee', async ({ phone }) => {
    const { page } = phone
    const before = await balanceOf(phone, 1)
    // Fails just the first request for the fee. Later ones reach the server, so the sheet can
    // recover.
    await page.route('**/feeRate/new', (route) => route.fulfill({ json: { code: 7, message: 'No rate' } }), {
      times: 1,
    })
    await open(phone, group)
    // One more than the whole balance, so the form must refuse it before any sheet opens.
    await page.getByLabel('Total amount').fill(String(before + 1))
    await page.getByLabel('Number', { exact: true }).fill('8')
    await button(phone, 'Generate Lucky Box').click()
    await expect(page.getByText('The balance is insufficient')).toBeVisible()
    await page.getByLabel('Total amount').fill('100')
    await button(phone, 'Generate Lucky Box').click()
    // Without a rate, the total is unknown and shows as --. Confirming then fetches the rate again
    // instead of paying: the total becomes 100 plus a fee of 1, and the host hasn't been asked to
    // verify anything yet.
    await expect(page.getByRole('dialog')).toContainText(/-- BRIXGroup: Group 880035No rate/)
    await button(phone, 'Confirm').click()
    await expect(page.getByRole('dialog')).toContainText(/101\s*BRIX/)
    expect(phone.count('verify')).toBe(0)

    // The double click tries to pay twice. The form is emptied once the payment is through, so
    // waiting for the empty field keeps the check of the requests from running too early.
    await button(phone, 'Confirm').dblclick()
    await expect(page.getByLabel('Total amount')).toHaveValue('')
    expect(bodiesOf(phone, '/redPacket/create')).toEqual([
      {
        redPacketScope: 1,
        redPacketType: '2',
        amount: '100',
        sendUnitAmount: '',
        sendCount: '8',
        blessing: 'Best wishes',
        coinType: 1,
        shieldMsg: false,
        groupId: '880035',
      },
    ])
    await soon(() => payloadOf(phone, 'sendRedPacketMsg')).toMatchObject({ amount: '100' })
    // 100 for the envelope and 1 for the fee.
    expect(await balanceOf(phone, 1)).toBeCloseTo(before - 101)

    // Moves the server a day ahead before the bill is read. The entry may stand anywhere among the
    // rows, so its position isn't checked.
    await phone.askServer('/__phone/operator', 'Let a day pass')
    const { result } = await phone.askServer('/gral/brix/brixBillPage', { pageNum: 1, pageSize: 200 })
    expect(result.list).toContainEqual(expect.objectContaining({ businessType: 13, amount: '100' }))
  })

  test('is not refused while the balance is unknown', async ({ phone }) => {
    const { page } = phone
    // A null result says nothing about the balance, unlike the empty list in the next test, which
    // means 0.
    await page.route('**/user/balance/list', (route) => route.fulfill({ json: { code: 0, result: null } }))
    await open(phone, { msgType: 1, toUid: '10071102' })
    await page.getByLabel('Amount').fill('5')
    await expect(page.getByText('balance: --')).toBeVisible()
    await button(phone, 'Generate').click()
    // Waits until the page has reacted to the click. Otherwise the check that nothing about an
    // insufficient balance was shown could pass too early.
    await expect(page.locator('.toast')).toBeVisible()
    expect(await phone.hasShown('insufficient')).toBe(false)
    // With the server reachable again, the same button must lead on to the sheet without any
    // reload of the page by the user.
    await page.unroute('**/user/balance/list')
    await button(phone, 'Generate').click()
    await expect(button(phone, 'Confirm')).toBeVisible()
  })

  test('is refused if the server’s answer leaves the balance out, which means 0', async ({ phone }) => {
    const { page } = phone
    // Covers both ways of leaving the balance out: no row for the token, and a row without a
    // figure.
    for (const result of [[], [{ coinType: 1, balance: null }]]) {
      // Of several matching routes, Playwright runs the one added last, so the second round's
      // reply replaces the first one's without an `unroute`.
      await page.route('**/user/balance/list', (route) => route.fulfill({ json: { code: 0, result } }))
      await open(phone, { msgType: 1, toUid: '10071102' })
      await page.getByLabel('Amount').fill('5')
      await expect(page.getByText('balance: 0')).toBeVisible()
      await button(phone, 'Generate').click()
      await expect(page.getByText('The balance is insufficient')).toBeVisible()
    }
  })

  test('goes to the receiver that a slow host names, not to the previous one', async ({ phone }) => {
    // Leaves the receiver of an earlier visit in storage. The ids differ, so the order at the end
    // shows which one was used.
    await phone.remember({ msgType: '1', toUid: '10079999', toAddress: '0x9' })
    phone.answers.verify = true
    // Holds back the real arguments for 4 seconds, long enough to fill in the amount before the
    // receiver is known.
    phone.answers.getPageArgs = after(4000, { msgType: 1, toUid: '10071102', toAddress: '0x1' })
    await phone.open('redpacket')
    await phone.page.getByLabel('Amount').fill('5.5')
    await expect(button(phone, 'Generate')).toBeDisabled()
    // Playwright waits until a button is enabled before it clicks, so this click lands only after
    // the host has answered.
    await button(phone, 'Generate').click()
    await expect(phone.page.getByRole('dialog')).toContainText('Send to user: User 10071102')
    await button(phone, 'Confirm').click()
    // The list must match in length too, so there is exactly one order, and it names the new
    // receiver.
    await soon(() => bodiesOf(phone, '/redPacket/create')).toMatchObject([{ toUserId: '10071102', amount: '5.5' }])
  })

  test('whose reply is lost still updates the balance', async ({ phone }) => {
    const before = await balanceOf(phone, 1)
    // The order is booked although the page sees an error, so the page has to fetch the balance
    // again to show the right one.
    await loseReply(phone, '/redPacket/create')
    await open(phone, { msgType: 1, toUid: '10071102' })
    await phone.page.getByLabel('Amount').fill('100')
    for (const name of ['Generate', 'Confirm']) await button(phone, name).click()
    // The field's placeholder contains the balance. Removing all but digits and dots also drops
    // thousands separators: '1,900' would be read as 1900.
    const hint = async () => (await phone.page.getByLabel('Amount').getAttribute('placeholder')) ?? ''
    await soon(async () => Number((await hint()).replace(/[^\d.]/g, ''))).toBeCloseTo(before - 100)
  })

  test('of a post is only passed to the host, and can be edited in the form again', async ({ phone }) => {
    // The group that the host's picker offers. The form must hand back this whole row as the value
    // of the condition, not just its id.
    const row = { id: 9, groupName: 'Hikers', groupPortrait: '', groupMemberCount: 4, isDao: false }
    phone.answers.showGroup = { memberData: [row], aownerData: [] }
    await open(phone, { msgType: 3 })
    await phone.page.getByRole('tab', { name: 'Normal' }).click()
    // The third decimal is cut off, not rounded: 1.23 for each of 3 shares makes the total of 3.69
    // below, while 1.24 would make 3.72.
    await phone.page.getByLabel('Amount each').fill('1.239')
    await phone.page.getByLabel('Number', { exact: true }).fill('3')
    // The order matters, because each click opens the list or sheet that the next one needs. The
    // last clicks replace the preset 24 hours with 3 days and submit the form.
    for (const name of [/^Condition/, 'Join Group Chat', /^Hikers/, /24 hours/, '3 Day', 'Generate'])
      await button(phone, name).click()
    await soon(() => payloadOf(phone, 'setRedPacket')).toMatchObject({
      redPacketType: 5,
      amount: '3.69',
      claimConditionType: 4,
      claimConditionValue: row,
      claimConditionDuration: { type: 1, limit: '3', id: 1 },
      coinData: { coinType: 1, title: 'BRIX' },
    })
    // Nothing is paid at this point, so the host must not be asked to verify the user.
    expect(phone.count('verify')).toBe(0)

    // Keeps the payload before the page is opened again, as it serves both as the host's draft and
    // as the expected result.
    const draft = payloadOf(phone, 'setRedPacket')
    await open(phone, { msgType: 3, setRedPacketData: draft })
    await button(phone, 'Generate').click()
    // The balance in `coinData` isn't compared: it depends on what has loaded by then.
    const coinData = expect.objectContaining({ coinType: 1, title: 'BRIX' })
    // The round trip must return the same fields with the same values, so a field that the form
    // fails to restore from the draft shows up here.
    await soon(() => payloadOf(phone, 'setRedPacket')).toEqual({ ...(draft as object), coinData })
  })

  test('of a post is not sent while the duration of its condition is missing', async ({ phone }) => {
    const { page } = phone
    // With this route, the form can't learn which durations the chosen condition allows.
    await page.route('**/getClaimLimit/*', (route) => route.fulfill({ json: { code: 7, message: 'No limits' } }))
    await open(phone, { msgType: 3 })
    await page.getByLabel('Total amount').fill('5')
    await page.getByLabel('Number', { exact: true }).fill('3')
    await button(phone, /^Condition/).click()
    await page.getByRole('dialog').getByRole('button', { name: 'Follow', exact: true }).click()
    await button(phone, 'Generate').click()
    // The second request shows that the limits were asked for again after the first failure.
    // Waiting for it also keeps the new route below from answering it.
    await soon(() => phone.events.filter((event) => event.includes('/getClaimLimit/')).length).toBe(2)
    // A successful reply with a null result still leaves the limits unknown, so it must be treated
    // like a failure and not like an empty list.
    await page.route('**/getClaimLimit/*', (route) => route.fulfill({ json: { code: 0, result: null } }))
    await button(phone, 'Generate').click()
    await expect(page.locator('.toast')).toHaveText(/^Couldn’t load/)
    await page.unroute('**/getClaimLimit/*')
    // The limits arrive with this click, but the user hasn't seen the preset duration yet. The
    // form therefore shows the 24 hours and sends nothing until the next click.
    await button(phone, 'Generate').click()
    await expect(page.locator('.toast')).toHaveText(/only just loaded/)
    await expect(button(phone, /24 hours/)).toBeVisible()
    expect(phone.count('setRedPacket')).toBe(0)
    await button(phone, 'Generate').click()
    await soon(() => payloadOf(phone, 'setRedPacket')).toMatchObject({ claimConditionDuration: { type: 0, limit: 24 } })
  })

  test('of a post is sent without a duration if its condition offers none or needs none', async ({ phone }) => {
    const { page } = phone
    // An empty list is a valid answer: this condition has no durations to choose from, so the form
    // must not wait for one.
    await page.route('**/getClaimLimit/2', (route) =>
      route.fulfill({ json: { code: 0, result: { limitDuration: [] } } }),
    )
    // Leaves the request for condition 1, which anyone can meet, without an answer. If the form
    // waited for those limits, the second round would get stuck.
    await page.route('**/getClaimLimit/1', () => never)
    await open(phone, { msgType: 3 })
    await page.getByLabel('Total amount').fill('5')
    await page.getByLabel('Number', { exact: true }).fill('3')
    for (const [claimConditionType, name] of [
      [2, 'Follow'],
      [1, 'Available for Anyone to Claim'],
    ] as const) {
      // The page stays open between the rounds, so the first round's payload would otherwise
      // satisfy or spoil the check of the second.
      phone.calls.length = 0
      await button(phone, /^Condition/).click()
      await page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
      await button(phone, 'Generate').click()
      await soon(() => payloadOf(phone, 'setRedPacket')).toMatchObject({
        claimConditionType,
        claimConditionDuration: null,
      })
    }
  })

  test('of a post that a slow host returns late does not overwrite what the user has entered', async ({ phone }) => {
    const { page } = phone
    // A consistent draft of type 5: 3 shares of 1.23 make 3.69. Its token and duration differ from
    // the form's presets, so it is visible which of them were taken over.
    const draft = {
      redPacketType: 5,
      amount: '3.69',
      sendUnitAmount: '1.23',
      sendCount: '3',
      blessing: 'Hi',
      coinType: 2,
      claimConditionType: 2,
      claimConditionDuration: { type: 0, limit: 12 },
    }
    // In the first round the user enters just the blessing, in the second an amount as well.
    for (const typed of ['', '7']) {
      // Keeps the promise's `resolve`, so the test itself decides when the host answers. The
      // executor runs at once, so `handOver` is already the real function before the page opens.
      let handOver: (args: object) => void = () => {}
      phone.answers.getPageArgs = new Promise<object>((resolve) => (handOver = resolve))
      await phone.open('redpacket')
      await page.getByLabel('benediction').fill('Mine')
      await page.getByLabel('Amount').fill(typed)
      handOver({ msgType: 3, setRedPacketData: draft })
      // The 12 hours come from the draft, so once they are visible, the late arguments have been
      // applied.
      await expect(button(phone, /12 hours/)).toBeVisible()
      await button(phone, 'Generate').click()
      // The user's blessing wins in both rounds. The number of shares, the condition and its
      // duration come from the draft even where the typed amount is kept.
      await soon(() => payloadOf(phone, 'setRedPacket')).toMatchObject({
        ...draft,
        blessing: 'Mine',
        // If the user has typed an amount, the form keeps it, and ignores the draft's amount, kind and token.
        ...(typed && { redPacketType: 6, amount: '7', sendUnitAmount: '', coinType: 1 }),
      })
    }
  })

  test('is claimed once, and links to the page of the claim and back', async ({ phone }) => {
    const before = await balanceOf(phone, 2)
    await open(phone, { ...group, goOpen: 1, redPacketDetail: 1001 })
    // The second click must not claim again. The single body compared below proves it.
    await button(phone, 'Grab Lucky Box').dblclick()
    await phone.expectRoute('/redEnvelope/detail', { id: '1001', open: '1' })
    // Takes the expected share from the server, so the test doesn't depend on how large it turns
    // out.
    const { result } = await phone.askServer('/social/redPacket/detail', { redPacketId: 1001 })
    await expect(phone.page.locator('.share .big-amount')).toHaveText(`${result.selfClaimAmount} USDT`)
    expect(await balanceOf(phone, 2)).toBeCloseTo(before + Number(result.selfClaimAmount))
    // The page arguments name no article, so `articleId` has to be absent. The id is sent as text
    // although the host gave a number.
    expect(bodiesOf(phone, '/claim')).toEqual([{ redPacketId: '1001' }])
    expect(payloadOf(phone, 'changeRedPacketStatus')).toEqual({
      senderUserId: result.senderUserId,
      id: '1001',
      shieldMsg: false,
    })

    // The way back must lead to the same address as the claim did, including `open`.
    await button(phone, /^Deposited/).click()
    await phone.expectRoute('/redEnvelope/claimDetail', { id: result.claimId })
    await button(phone, 'Detail').click()
    await phone.expectRoute('/redEnvelope/detail', { id: '1001', open: '1' })
  })

  test('just claimed shows the share even if the server’s reads lag behind', async ({ phone }) => {
    // Copies the details before the claim. Served again later, they show the envelope as still
    // unclaimed.
    const early = await phone.askServer('/social/redPacket/detail', { redPacketId: 1001 })
    // After three outdated replies, reads reach the server again, and the share can appear without
    // any action by the user.
    await phone.page.route('**/social/redPacket/detail', (route) => route.fulfill({ json: early }), { times: 3 })
    await open(phone, { ...group, goOpen: 1, redPacketDetail: 1001 })
    await button(phone, 'Grab Lucky Box').click()
    await expect(button(phone, /^Deposited/)).toBeVisible()
  })

  test('that was claimed is not offered again after a return to its page while reads lag behind', async ({ phone }) => {
    const early = await phone.askServer('/social/redPacket/detail', { redPacketId: 1001 })
    // Without a limit on the number of uses, each read stays outdated, so only the page's own note
    // of the claim can keep the button away.
    await phone.page.route('**/social/redPacket/detail', (route) => route.fulfill({ json: early }))
    await open(phone, { ...group, goOpen: 1, redPacketDetail: 1001 })
    await button(phone, 'Grab Lucky Box').click()
    await phone.expectRoute('/redEnvelope/detail', { id: '1001', open: '1' })
    await phone.gesture()
    await phone.expectRoute('/open', { id: '1001' })
    // Waits for a button that belongs to the claimed state. Before the page has rendered, the
    // count of 0 below would hold for the wrong reason.
    await expect(button(phone, 'Detail')).toBeVisible()
    await expect(button(phone, 'Grab Lucky Box')).toHaveCount(0)
  })

  test('whose claim is booked without a reply shows the share, and informs the chat', async ({ phone }) => {
    // The claim gets no usable reply, so only the envelope, when read again, shows that it was
    // booked.
    await loseReply(phone, '/redPacket/claim')
    await open(phone, { ...group, goOpen: 1, redPacketDetail: 1001 })
    await button(phone, 'Grab Lucky Box').click()
    await expect(button(phone, /^Deposited/)).toBeVisible()
    // The chat can be told from the reply or from the reloaded envelope, but both share one
    // message, so the count must stay at 1.
    await soon(() => phone.count('changeRedPacketStatus')).toBe(1)
  })

  test('whose details never load can be claimed, but the chat is not informed', async ({ phone }) => {
    // The message to the chat needs the sender from the details. It waits up to 4 seconds for them
    // and is then dropped, while the claim itself goes on.
    await phone.page.route('**/social/redPacket/detail', () => never)
    await open(phone, { ...group, goOpen: 1, redPacketDetail: 1001 })
    await button(phone, 'Grab Lucky Box').click()
    await phone.expectRoute('/redEnvelope/detail', { id: '1001', open: '1' })
    expect(phone.count('changeRedPacketStatus')).toBe(0)
  })

  test('for the members of a group asks other users to join the group first', async ({ phone }) => {
    // Lets joining the group take effect, so the same claim can be refused at first and accepted
    // afterwards.
    phone.answers.joinGroupChat = phone.chain('joinGroupChat')
    await open(phone, { msgType: 3, goOpen: 1, redPacketDetail: 1002, articleId: 77 })
    await button(phone, 'Grab Lucky Box').click()
    // Claiming again before the host has answered could still find the user outside the group.
    await soon(() => phone.events).toContain('joinGroupChat answered')
    await button(phone, 'Grab Lucky Box').click()
    await expect(button(phone, /credited upon task completion/)).toBeVisible()
    // The second claim has to name the article too, as its order is put together anew.
    expect(bodiesOf(phone, '/claim')[1]).toEqual({ redPacketId: '1002', articleId: '77' })
    // A post is not a chat, so `tellChat` returns without a call even though the claim was booked.
    expect(phone.count('changeRedPacketStatus')).toBe(0)
  })
})

test('records never show the total of one token under another', async ({ phone }) => {
  const { page } = phone
  await open(phone, group)
  await button(phone, 'More').click()
  await button(phone, 'Lucky Box record').click()
  const total = page.locator('.totals button')
  await expect(total).toHaveText(/\d BRIX/)
  // From here on, totals get no answer, which holds the page in the state between two tokens.
  await page.route('**/statistics/multi', () => never)
  await total.click()
  await button(phone, /^USDT/).click()
  // The old figure has to vanish at once. If it stayed until the new total arrived, it would be
  // read as an amount of USDT.
  await expect(total).toHaveText('')
  expect((await phone.storage()).redPacketCoin).toBe('2')

  // Checks that the rows still lead through the claim to its envelope.
  await page.locator('.red-item').first().click()
  await button(phone, 'Detail').click()
  await soon(() => phone.route().path).toBe('/redEnvelope/detail')
})

test('records show no outdated totals after a lost reply', async ({ phone }) => {
  const { page } = phone
  // A 500 leaves open whether the order was booked, so any totals loaded before it may be
  // outdated.
  await page.route('**/redPacket/create', (route) =>
    route.fulfill({ status: 500, json: { code: 500, message: 'Busy' } }),
  )
  await phone.remember({ redPacketCoin: '2' })
  await open(phone, { msgType: 1, toUid: '10071102' })
  await phone.navTo('/redEnvelope/record')
  await page.getByRole('tab', { name: 'Issued' }).click()
  // Makes sure that real totals have been loaded, since otherwise there would be nothing outdated
  // to show later.
  await expect(page.getByText(/A total of \d/)).toBeVisible()
  await phone.navTo('/redEnvelope/handOut', { data: '{}' })
  await page.getByLabel('Amount').fill('5')
  for (const name of ['Generate', 'Confirm', 'Got it']) await button(phone, name).click()
  // Fails the reload as well. With a working server, fresh totals could cover up old ones that
  // were wrongly kept.
  for (const path of ['statistics/multi', 'senderList'])
    await page.route(`**/${path}`, (route) => route.fulfill({ json: { code: 7 } }))
  await phone.gesture()
  await expect(page.getByText('A total of --')).toBeVisible()
  // The totals now stand under BRIX although token 2 was remembered at the start.
  await expect(page.locator('.totals button')).toHaveText(/BRIX/)
})

test.describe('a lucky box', () => {
  test('is created once with what the sheet showed, and shared', async ({ phone }) => {
    const { page } = phone
    const before = await balanceOf(phone, 1)
    await open(phone, { luckyBoxSend: 1 })
    // Tries the empty form first, which must name the missing prizes and not open a sheet.
    await button(phone, 'Send Lucky Box').click()
    await expect(page.getByText('*Please add awards')).toBeVisible()
    await page.getByLabel('Participation count').fill('20')
    await page.getByLabel('Payment required each').fill('1.5')
    await button(phone, /^End time/).click()
    await button(phone, 'Confirm').click()
    await button(phone, 'Add prize').click()
    // 3 winners at 12.5 each make the prepayment of 37.5 that the sheet has to show and the server
    // has to charge.
    await page.getByLabel('Amount per share').fill('12.5')
    await page.getByRole('textbox', { name: 'Number of winners' }).fill('3')
    for (const name of ['Confirm', 'Send Lucky Box', 'I understand']) await button(phone, name).click()
    await expect(page.getByRole('dialog', { name: 'Confirm prepayment' })).toContainText(/37.5\s*BRIX/)
    // Launching stays blocked until the user has ticked the statement.
    await expect(button(phone, 'Confirm launch')).toBeDisabled()
    await page.getByRole('checkbox', { name: /^I have read/ }).click()
    await button(phone, 'Confirm launch').dblclick()
    await button(phone, 'Send to friends').click()

    // Here the numbers go out as numbers, while an envelope's amounts and counts go out as text.
    // The end time depends on the clock, so only its kind is checked.
    expect(bodiesOf(phone, '/redPacket/create')).toEqual([
      {
        joinVisitors: 20,
        activityCloseAt: expect.any(Number),
        lotteryType: 1,
        joinVotes: 1,
        joinCostFee: 1.5,
        coinType: 1,
        awardItems: [{ awardRound: 1, coinType: 1, perAwardFee: 12.5, awardVotes: 3 }],
        activityBlessing: 'Best wishes',
      },
    ])
    expect(await balanceOf(phone, 1)).toBeCloseTo(before - 37.5)
    await soon(() => payloadOf(phone, 'sendLuckyBoxMsg')).toEqual({ id: expect.any(String), blessing: 'Best wishes' })
    await button(phone, 'View Lucky Box details').click()
    await expect(page.getByText(user.nickname, { exact: true })).toBeVisible()
    // The user's own box offers sharing as its only button, and no way to take part.
    await expect(page.locator('footer').getByRole('button')).toHaveText(['Share Fortunate Box'])
  })

  test('gets the earliest valid end time if the chosen one has come too close', async ({ phone }) => {
    const { page } = phone
    // At 31 seconds past the minute, the earliest end time has just moved on by a minute.
    await page.clock.install({ time: new Date(Date.now() + 60_000).setSeconds(31) })
    await open(phone, { luckyBoxSend: 1 })
    // Makes the host's check take 3 minutes on the page's clock, so time also passes between
    // confirming and sending. It has to follow `open`, which sets a plain answer.
    phone.answers.verify = () => page.clock.fastForward('03:00').then(() => true)
    await page.getByRole('tab', { name: 'Free draw' }).click()
    await page.getByLabel('Participation count').fill('77')
    for (const name of [/^End time/, 'Confirm', 'Add prize']) await button(phone, name).click()
    await page.getByLabel('Amount per share').fill('5')
    await button(phone, 'Confirm').click()
    // Cuts the date and time out of the surrounding text. If there is none, the result is NaN, and
    // the comparison below fails.
    const endIn = async (place: Locator) => Date.parse((await place.textContent())?.match(/\d{4}-.*:\d\d/)?.[0] ?? '')
    const chosen = await endIn(button(phone, /^End time/))
    // Makes the chosen time too early by the time the form is sent.
    await page.clock.fastForward('05:00')
    for (const name of ['Send Lucky Box', 'I understand', /Disclaimer/, /^Agree/]) await button(phone, name).click()
    const confirmed = await endIn(page.getByRole('dialog', { name: 'Confirm prepayment' }))
    // 300,000 ms are the 5 minutes that have passed, so the sheet shows the time that is the
    // earliest valid one now.
    expect(confirmed - chosen).toBe(300_000)
    await button(phone, 'Confirm launch').click()
    await expect(button(phone, 'Send to friends')).toBeVisible()
    // The 3 minutes of the host's check are added as well: 180,000 ms after the time in the sheet.
    expect(bodiesOf(phone, '/redPacket/create')).toMatchObject([{ activityCloseAt: confirmed + 180_000 }])
  })

  /** Fills in the form for a free box with 77 participations and one prize, and sends it. */
  async function launchFreeBox(phone: Phone) {
    // Returns right after the last click without waiting for a reply, so callers must have set
    // their routes for the order before.
    await open(phone, { luckyBoxSend: 1 })
    await phone.page.getByRole('tab', { name: 'Free draw' }).click()
    await phone.page.getByLabel('Participation count').fill('77')
    for (const name of [/^End time/, 'Confirm', 'Add prize']) await button(phone, name).click()
    await phone.page.getByLabel('Amount per share').fill('5')
    for (const name of ['Confirm', 'Send Lucky Box', 'I understand', /Disclaimer/, /^Agree/, 'Confirm launch'])
      await button(phone, name).click()
  }

  test('whose reply is lost keeps everything except its prizes in the form', async ({ phone }) => {
    const { page } = phone
    await loseReply(phone, '/redPacket/create')
    await launchFreeBox(phone)
    await button(phone, 'Got it').click()
    // The prizes are gone, so sending the form again can't launch the same box a second time by a
    // mere click.
    await expect(page.getByText('*Please add awards')).toBeVisible()
    await expect(page.getByLabel('Participation count')).toHaveValue('77')
  })

  test('whose reply is lost while the user adds another prize keeps only that prize', async ({ phone }) => {
    const { page } = phone
    await page.clock.install()
    // `lose` lets the test choose the moment at which the reply fails. Until then, the order stays
    // pending.
    let lose = () => {}
    const isSettingUp = new Promise<void>((resolve) => (lose = resolve))
    // Unlike `loseReply`, this doesn't pass the order on to the server.
    await page.route('**/redPacket/create', (route) => isSettingUp.then(() => route.fulfill({ status: 502, body: '' })))
    await launchFreeBox(phone)
    // The clock may only jump once the order is under way, as the wait counts from there.
    await soon(() => bodiesOf(phone, '/redPacket/create')).toHaveLength(1)
    // After 10 seconds, the user can close the sheet although there is no reply yet.
    await page.clock.fastForward(10_000)
    await page.getByRole('dialog', { name: 'Confirm prepayment' }).getByRole('button', { name: 'Close' }).click()
    await button(phone, 'Add prize').click()
    // The failure arrives while the dialog for the new prize is open, so clearing the sent prizes
    // must leave that dialog's entry alone.
    lose()
    await button(phone, 'Got it').click()
    await page.getByLabel('Amount per share').fill('8')
    await button(phone, 'Confirm').click()
    // One prize of 8 is left. The 5 from the order without a reply must not come back.
    await expect(button(phone, /^Awards/)).toHaveText(/^Awards\s?1\s*8 BRIX/)
  })

  test('is joined once, and its win is announced until the user has closed the dialog', async ({ phone }) => {
    const { page } = phone
    const before = await balanceOf(phone, 2)
    await open(phone, { luckyBoxDetail: 1001 })
    await button(phone, 'Participate in Draw').click()
    await expect(page.getByRole('dialog')).toContainText(/Account Balance\s*\d/)
    await button(phone, 'Confirm').dblclick()
    await expect(page.getByRole('dialog', { name: 'Participation Success' })).toBeVisible()
    // One of three possible codes, so the double click has joined just once.
    await expect(page.getByText('My Lucky Code (1/3)')).toBeVisible()
    expect(await balanceOf(phone, 2)).toBeCloseTo(before - 2)

    await phone.askServer('/__phone/operator', 'It fills up, and my codes win')
    // The price of 2 is gone and the prize of 30 has come in: 30 - 2 = 28.
    expect(await balanceOf(phone, 2)).toBeCloseTo(before + 28)
    const win = page.getByRole('dialog', { name: "You've Won!" })
    await phone.open('redpacket')
    await expect(win).toBeVisible()
    // Leaves without closing the dialog, which therefore must still be there on the way back. Only
    // closing it marks the win as seen.
    await phone.navTo('/luckyBox/userRewardList', { id: '1001' })
    await expect(page.getByText('Obtain 30 USDT')).toBeVisible()
    await phone.gesture()
    await win.getByRole('button', { name: 'Close' }).click()
    expect((await phone.storage()).saveAwardOpen).toBe('["1001"]')
    await phone.open('redpacket')
    // Waits for the page's own text about the win, because a dialog is also hidden while the page
    // is still loading.
    await expect(page.getByText("Congratulations! You've won!")).toBeVisible()
    await expect(win).toBeHidden()
  })

  test('is listed in panes that keep their rows while their tab is chosen', async ({ phone }) => {
    const { page } = phone
    await open(phone, { luckyBoxDetail: 1001 })
    await phone.navTo('/luckyBox/record')
    // Each request names the pane it loads, so this list shows how often each pane was fetched.
    const panes = () => bodiesOf(phone, '/participate/record').map(({ status }) => status)
    await expect(button(phone, /^In Progress/).first()).toBeVisible()
    await expect(page.getByText('Finished')).toBeHidden()
    for (const name of ['Ended', 'In Progress', 'Ended']) await page.getByRole('tab', { name }).click()
    await expect(button(phone, /^Lottery Drawn/).first()).toBeVisible()
    // Three changes of tab lead to no more than one request per pane, as the return visits reuse
    // the loaded rows.
    expect(panes()).toEqual([0, 1])

    await page.getByRole('tab', { name: 'Sent Records' }).click()
    await expect(button(phone, /^In Progress.*Finished/).first()).toBeVisible()
    await page.getByRole('tab', { name: 'Participation records' }).click()
    // Leaving for the sent records drops the panes, so coming back fetches the first one again.
    await soon(panes).toEqual([0, 1, 0])
  })

  test('whose price is unknown takes no payment', async ({ phone }) => {
    // The box is open and has a token, but its price is null, which must not be taken for free.
    const result = { id: 1001, activityStatus: 1, lotteryType: 1, joinRule: { coinType: 2, joinCostFee: null } }
    // The first two reads lack the price, so it is still unknown when the sheet opens. Reload then
    // gets the real details.
    await phone.page.route('**/lucky/redPacket/detail', (route) => route.fulfill({ json: { code: 0, result } }), {
      times: 2,
    })
    await open(phone, { luckyBoxDetail: 1001 })
    await expect(phone.page.getByText('Each participation requires')).toContainText(/--\sUSDT/)
    await button(phone, 'Participate in Draw').click()
    await expect(button(phone, 'Confirm')).toBeDisabled()
    await button(phone, 'Reload').click()
    await expect(phone.page.getByRole('dialog').locator('.big-amount')).toHaveText('2 USDT')
    await expect(button(phone, 'Confirm')).toBeEnabled()
  })

  test('that is free asks for no confirmation', async ({ phone }) => {
    await open(phone, { luckyBoxDetail: 1002 })
    // This single click joins at once. For a box with a price, the same step would open a sheet.
    await button(phone, 'Free draw').click()
    await expect(button(phone, /^Awaiting draw/)).toBeVisible()
    expect(phone.count('verify')).toBe(0)
  })

  test('that the user has joined is not offered again while reads lag behind, even without a code', async ({
    phone,
  }) => {
    const { page } = phone
    // Taken before joining, so it shows a box that the user can still join.
    const early = await phone.askServer('/lucky/redPacket/detail', { id: 1002 })
    await page.route('**/lucky/redPacket/detail', (route) => route.fulfill({ json: early }))
    // This reply stands in for the server's, and its null result brings no code. The page has to
    // take the success itself as proof of having joined.
    await page.route('**/lucky/redPacket/join', (route) => route.fulfill({ json: { code: 0, result: null } }))
    await open(phone, { luckyBoxDetail: 1002 })
    await button(phone, 'Free draw').click()
    await expect(button(phone, /^Awaiting draw/)).toBeVisible()
    await phone.navTo('/luckyBox/record')
    // Makes sure that the other page is really there before the gesture returns from it.
    await expect(page.getByRole('tab', { name: 'Sent Records' })).toBeVisible()
    await phone.gesture()
    await expect(button(phone, /^Awaiting draw/)).toBeVisible()
  })
})
