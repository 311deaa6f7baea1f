/*
 * Plays through the game rooms in a browser with a simulated phone and server, and checks what the
 * user sees, which requests leave the page and how balances move. Tests first put replacement
 * replies in place with `page.route` or `routeWebSocket`, then open a page through `open`, and
 * make other players or the clock act through `press`. Notices reach the page only once its live
 * channel is up, so tests that depend on them wait for `isLive` first. Many tests hold back or
 * freeze replies, to check that the page keeps what it already knows from notices and from the
 * user's own actions.
 */
import { after, expect, never, soon, test, user, type Phone } from '#tests/phone'

/**
 * The tests open this room as a guest, who has yet to join and pay in USDT. In `OWN`, the user is
 * the initiator, who can dissolve the room, start it early and send the first round.
 */
const INVITING = '74201933851001'
const OWN = '74201933851002'

/**
 * A string matches any part of a button's name, whatever the case, so short names can hit several
 * buttons. Use `inSheet` for a button in a dialog: it searches only there and wants the exact
 * name.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name })
const inSheet = ({ page }: Phone, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true })
/**
 * Compares only the end of the URL, so a path with a query string wouldn't be found. The list
 * covers the whole test so far, which is why tests compare its length with an earlier one or with
 * a total.
 */
const bodiesOf = (phone: Phone, path: string) =>
  phone.requests.filter((request) => request.url().endsWith(path)).map((request) => request.postDataJSON())
const press = (phone: Phone, text: string) => phone.askServer('/__phone/operator', text)
/** Adds two players to the room that was loaded last, and starts its game. */
async function startGame(phone: Phone) {
  // The events are awaited one by one, so both players are in the room by the time its time runs
  // out.
  for (const event of ['A player joins this room', 'A player joins this room', 'The time of this room runs out'])
    await press(phone, event)
}
/**
 * A room page is live once it has three subscriptions. A notice sent before that could be missed,
 * and the test would then depend on timing.
 */
const isLive = (phone: Phone) => soon(() => phone.subscriptions()).toHaveLength(3)

async function fundsOf(phone: Phone, coinType: number) {
  // The reply is a list with a row for each requested token. Only one token is requested, so the
  // first row is the right one.
  const [{ balance, freezeBalance }] = (await phone.askServer('/user/balance/list', { coinTypes: [coinType] })).result
  return { free: Number(balance), frozen: Number(freezeBalance) }
}

function open(phone: Phone, pageArgs: object) {
  // The answers must be in place before the page opens, since `getPageArgs` decides which page
  // appears. Merging them keeps the answers that a test has set earlier.
  Object.assign(phone.answers, { getPageArgs: pageArgs, verify: true })
  return phone.open('redpacket')
}

/**
 * Leaves the form with its dialog open, but pays nothing yet. Three players at 50 per round give
 * two rounds, so 100 plus a fee of 1 makes the 101 that the tests expect.
 */
async function fillRoom(phone: Phone) {
  await phone.page.getByLabel('Numbers').fill('3')
  await phone.page.getByLabel('Amount per round').fill('50')
  await button(phone, /First Round/).click()
  await button(phone, 'The initiator').click()
  await button(phone, 'Send Lucky Box').click()
}

test('a room is paid for once, with a known fee, and its game runs to the end over the live channel', async ({
  phone,
}) => {
  // Two full rounds with their waits take longer than an ordinary test, so this extends the time
  // limit.
  test.slow()
  const { page } = phone
  const before = await fundsOf(phone, 1)
  // Refuses only the first request for the fee rate. The first press of the button below then has
  // no known fee: it must bring up the total of 101 without asking the host to verify a payment.
  // Only the next press pays.
  await page.route('**/feeRate/new', (route) => route.fulfill({ json: { code: 7, message: 'No rate' } }), { times: 1 })
  await open(phone, { handOutGameRoom: 1, msgType: 2, toUid: '880035' })
  await fillRoom(phone)
  await inSheet(phone, 'Generate Lucky Box').click()
  await expect(page.getByRole('dialog')).toContainText(/101\s*BRIX/)
  expect(phone.count('verify')).toBe(0)
  await inSheet(phone, 'Generate Lucky Box').dblclick()

  await button(phone, 'Send to current chat').click()
  // Comparing the whole list also proves that the double click has created just one room.
  expect(bodiesOf(phone, '/room/create')).toEqual([
    {
      roomBlessing: 'Best wishes',
      joinCountFull: '3',
      gameRound: 2,
      gamePlayRule: '1',
      firstRoundRule: 1,
      coinType: 1,
      roundAmount: '50',
    },
  ])
  // Balances are floating-point numbers here, so differences are compared with `toBeCloseTo`
  // instead of exactly.
  expect((await fundsOf(phone, 1)).free).toBeCloseTo(before.free - 101)
  await soon(() => phone.calls.find(({ handler }) => handler === 'shareJieLongRoomByChat')?.payload).toMatchObject({
    targetId: '880035',
    chatType: '2',
  })

  await button(phone, 'View Lucky Box details').click()
  await isLive(phone)
  expect(phone.count('closeH5PageOnApp')).toBe(0)
  // With the initiator, these two make up the three players of a full room, so the game starts
  // without the time running out.
  await press(phone, 'A player joins this room')
  await press(phone, 'A player joins this room')
  await button(phone, /^Send Lucky Box/).dblclick()

  for (const round of ['1/2', '2/2']) {
    await button(phone, new RegExp(`${round}.*Open`)).click()
    await expect(inSheet(phone, 'Details')).toBeVisible()
    await inSheet(phone, 'Close').click()
    // Waits until the round is decided, because only then is it known who sends the next one.
    await expect(button(phone, new RegExp(`${round}.*Maestro.*Obtained in this round`))).toBeVisible()
    // The luck king sends the next round. If that is the user, they have to press the button.
    const send = button(phone, /^Send Lucky Box/)
    const next = button(phone, round === '1/2' ? /2\/2/ : /Total accumulated/)
    await expect(send.or(next)).toBeVisible()
    // `isVisible` answers at once, without waiting. The check above makes sure that one of the two
    // buttons has appeared; otherwise, the user's turn could be overlooked and the game would
    // stand still.
    if (await send.isVisible()) await send.click()
  }

  // The server chose the id of the new room, so it is taken from the page's own request.
  const { id } = bodiesOf(phone, '/detail/play')[0]
  const { result } = await phone.askServer('/game/room/detail/play', { id })
  // A total of 100 means that the user has sent both rounds of 50. The expected balance then
  // contains a further 0.5, and two requests to create a round are expected below instead of one.
  const fee = result.curLoginUserSendTotal === '100' ? 0.5 : 0
  const after = await fundsOf(phone, 1)
  // Nothing of the 101 may stay frozen once the game is over.
  expect(after.frozen).toBe(before.frozen)
  expect(after.free).toBeCloseTo(
    before.free + Number(result.curLoginUserClaimTotal) - Number(result.curLoginUserSendTotal) - fee,
  )
  expect(bodiesOf(phone, '/manual/create')).toHaveLength(fee ? 2 : 1)

  await button(phone, 'Back').click()
  await expect(page.getByLabel('Amount per round')).toHaveValue('50')
  await soon(() => phone.subscriptions()).toEqual([])
})

test('closing the dialog of a new room closes the page', async ({ phone }) => {
  await open(phone, { handOutGameRoom: 1 })
  await fillRoom(phone)
  await inSheet(phone, 'Generate Lucky Box').click()
  await expect(button(phone, 'Send to friends')).toBeVisible()
  await phone.page.getByRole('dialog', { name: 'Lucky Box is ready' }).getByRole('button', { name: 'Close' }).click()
  await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
})

test('“Join” in the dialog of a new room opens the room, and the back button returns to the form', async ({
  phone,
}) => {
  await open(phone, { handOutGameRoom: 1 })
  await fillRoom(phone)
  // For a moment, the server doesn't find the new room.
  const refusal = { json: { code: 190001, message: 'There is no such room' } }
  // Refuses each of the two reads once. These are the ones that `fetchRoom` passes through `find`,
  // which has to repeat them without showing the refusal.
  for (const read of ['detail/join', 'detail/play'])
    await phone.page.route(`**/${read}`, (route) => route.fulfill(refusal), { times: 1 })
  await inSheet(phone, 'Generate Lucky Box').click()
  await inSheet(phone, 'Join').dblclick()
  await expect(button(phone, /^Dissolve/)).toBeVisible()
  expect(await phone.hasShown(refusal.json.message)).toBe(false)
  // A single press must be enough to reach the form, so the double click on “Join” may open the
  // room only once.
  await phone.backButton.click()
  await expect(phone.page.getByLabel('Amount per round')).toHaveValue('50')
  expect(phone.count('closeH5PageOnApp')).toBe(0)
})

test('a guest joins, ignores the start of another room, and gets the whole payment back on leaving', async ({
  phone,
}) => {
  const before = await fundsOf(phone, 2)
  await open(phone, { roomRoJoin: 1, gameRoomDetail: { id: INVITING } })
  await button(phone, 'Join').click()
  await expect(phone.page.getByRole('dialog')).toContainText(/15\.15\s*USDT/)
  await inSheet(phone, 'Join').dblclick()
  await phone.expectRoute('/gameRoom', { id: INVITING })
  // The amount has left the balance once, despite the double click.
  expect((await fundsOf(phone, 2)).free).toBeCloseTo(before.free - 15.15)

  await isLive(phone)
  const reads = () => bodiesOf(phone, '/detail/join').length
  const plays = () => bodiesOf(phone, '/detail/play').length
  // One load of the rounds comes from opening the room, the other from the new connection. Waiting
  // for both gives a steady number to compare with.
  await soon(plays).toBe(2)
  const earlier = reads()
  // Each notice restarts the wait of `loadLater`, so five in quick succession should lead to one
  // late load, not five. Together with the prompt loads, that makes two or three reads. The rounds
  // aren't read again, because `loadNews` asks only for the room while it is still waiting.
  for (let other = 0; other < 5; other++) await press(phone, 'Another room starts')
  await soon(reads).toBeGreaterThanOrEqual(earlier + 2)
  expect([reads() - earlier <= 3, plays()]).toEqual([true, 2])
  await button(phone, /Cancel participation/).click()
  await inSheet(phone, 'Confirm exit').click()
  await expect(button(phone, 'Join')).toBeVisible()
  expect(await fundsOf(phone, 2)).toEqual(before)
})

test('after a lost reply, the page of records shows the new room and its token', async ({ phone }) => {
  const { page } = phone
  // Lets the server create the room, but drops its reply. The page can't tell this from a request
  // that never arrived.
  await page.route('**/room/create', (route) => route.fetch().then(() => route.abort()))
  // Makes the records start with USDT, so that the change to BRIX at the end can only come from
  // the new room.
  await phone.remember({ redPacketCoin: '2' })
  await open(phone, { goLuckyBoxChainRecord: 1 })
  const total = page.locator('.totals button')
  await expect(total).toHaveText(/USDT/)
  await phone.navTo('/redEnvelope/handOut/jieLong')
  await fillRoom(phone)
  await expect(page.getByRole('dialog')).toContainText(/101\s*BRIX/)
  await inSheet(phone, 'Generate Lucky Box').click()
  await button(phone, 'Got it').click()
  await expect(page.getByLabel('Numbers')).toHaveValue('3')
  // The amount is cleared while the number of players stays, both in the form and in storage. This
  // way, the same payment isn't one press away from being repeated.
  await expect(page.getByLabel('Amount per round')).toHaveValue('')
  expect(JSON.parse((await phone.storage()).jieLong)).toMatchObject({ joinCountFull: '3', roundAmount: '' })
  await phone.gesture()
  await expect(total).toHaveText(/BRIX/)
  await expect(page.getByText('Created', { exact: true })).toHaveCount(2)
})

test('after a lost reply to a join, “Join” opens the room instead of asking for a second payment', async ({
  phone,
}) => {
  await phone.page.route('**/room/join', (route) => route.fetch().then(() => route.abort()))
  // The id is passed by itself here, but inside an object in the test of the guest above. The page
  // has to accept both forms.
  await open(phone, { roomRoJoin: 1, gameRoomDetail: INVITING })
  await button(phone, 'Join').click()
  await inSheet(phone, 'Join').click()
  await button(phone, 'Got it').click()
  // The new count shows that the page has loaded the room again, so the next “Join” is pressed
  // with current data.
  await expect(phone.page.getByText('4/5')).toBeVisible()
  await expect(phone.page.getByRole('dialog')).toHaveCount(0)
  await button(phone, 'Join').click()
  await phone.expectRoute('/gameRoom', { id: INVITING })
  expect(bodiesOf(phone, '/room/join')).toHaveLength(1)
})

test('a game that has started in the meantime can’t be joined', async ({ phone }) => {
  const { page } = phone
  await open(phone, { roomRoJoin: 1, gameRoomDetail: INVITING })
  await button(phone, 'Join').click()
  await expect(page.getByRole('dialog')).toContainText(/15\.15\s*USDT/)
  // Set only after the dialog has shown the price, so the room could still be joined when the user
  // began. From here on, joining is refused and reads report a later status.
  await page.route('**/room/join', (route) => route.fulfill({ json: { code: 7, message: 'It has started' } }))
  await page.route('**/detail/join', async (route) => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({ json: { code: 0, result: { ...result, roomStatus: 3 } } })
  })
  await inSheet(phone, 'Join').click()
  await expect(button(phone, 'Join')).toHaveCount(0)
  expect(await phone.hasShown('It has started')).toBe(true)
})

test('a room whose amount is unknown takes no payment', async ({ phone }) => {
  // Only the first read lacks the amount. Pressing “Join” in the dialog must then load the room
  // again instead of paying, so the price appears and the host is never asked to verify.
  const result = { id: INVITING, roomStatus: 1, coinType: 2, gameRound: 3, roundAmount: null }
  await phone.page.route('**/detail/join', (route) => route.fulfill({ json: { code: 0, result } }), { times: 1 })
  await open(phone, { roomRoJoin: 1, gameRoomDetail: INVITING })
  await button(phone, 'Join').click()
  await expect(phone.page.getByRole('dialog')).toContainText(/--\s*USDT/)
  await inSheet(phone, 'Join').click()
  await expect(phone.page.getByRole('dialog')).toContainText(/15\.15\s*USDT/)
  expect(phone.count('verify')).toBe(0)
})

test('the initiator can start early as soon as enough players have joined', async ({ phone }) => {
  await phone.page.route('**/detail/join', async (route) => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({ json: { code: 0, result: { ...result, mauStratDuration: 0 } } })
  })
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await isLive(phone)
  await expect(button(phone, 'Start early')).toBeHidden()
  for (let guest = 0; guest < 2; guest++) await press(phone, 'A player joins this room')
  await expect(button(phone, 'Start early')).toBeVisible()
  // The initiator's page reads the room again after a player joins, but not the rounds. The two
  // loads are those of the opening and the connection.
  expect(bodiesOf(phone, '/detail/play')).toHaveLength(2)
})

test('a load caused by a notice does not reopen the channel after the host’s deactivate', async ({ phone }) => {
  const { page } = phone
  // The clock must be replaced before the page opens, so that the page's timers run on it and can
  // be moved forward below.
  await page.clock.install()
  await open(phone, { roomRoJoin: 2, gameRoomDetail: INVITING })
  await isLive(phone)
  // Deactivates the page while the load that the notice has started is still in flight. When its
  // reply arrives, it must not activate the channel again.
  await page.route('**/detail/join', async (route) => {
    await page.evaluate('deactivate()')
    await route.continue()
  })
  const reads = () => bodiesOf(phone, '/detail/join').length
  const before = reads()
  await press(phone, 'Another room starts')
  await soon(reads).toBe(before + 1)
  await soon(() => phone.subscriptions()).toEqual([])
  // Twelve seconds cover the late load after 4 seconds and polls after 5 and 10 seconds. None of
  // them may read the room while the page is deactivated.
  await page.clock.runFor(12_000)
  expect(reads()).toBe(before + 1)
  expect(await phone.subscriptions()).toEqual([])
})

test('a player who has joined can’t join again while reads lag behind', async ({ phone }) => {
  let old: object | undefined
  await phone.page.route('**/detail/join', async (route) => {
    // Keeps the first reply, from before the user joined, and gives it to every later read.
    old ??= await (await route.fetch()).json()
    await route.fulfill({ json: old })
  })
  await open(phone, { roomRoJoin: 1, gameRoomDetail: INVITING })
  await button(phone, 'Join').click()
  await inSheet(phone, 'Join').click()
  await expect(button(phone, /Cancel participation/)).toBeVisible()
  await isLive(phone)
  await soon(() => bodiesOf(phone, '/detail/play')).toHaveLength(2)
  await expect(button(phone, /Cancel participation/)).toBeVisible()
})

/**
 * The keys complete the test titles, but the test also compares them to decide when to cause the
 * loss and whether to tap. Change them in both places.
 */
const losses: Record<string, (phone: Phone) => unknown> = {
  'the connection is lost': (phone) => press(phone, 'Drop the connection'),
  'there is no channel': (phone) => phone.page.route('**/stream/**', () => {}),
  'the host has deactivated the page': (phone) => phone.page.evaluate('deactivate()'),
}
for (const [loss, lose] of Object.entries(losses)) {
  test(`the initiator gets the first turn if the game starts while ${loss}`, async ({ phone }) => {
    const isAbsent = loss === 'there is no channel'
    // A channel that never existed has to be blocked before the page opens. The other two losses
    // need a live channel first.
    if (isAbsent) await lose(phone)
    await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
    await expect(button(phone, /^Dissolve/)).toBeVisible()
    if (!isAbsent) {
      await isLive(phone)
      await lose(phone)
    }
    await startGame(phone)
    if (loss.includes('host')) await phone.page.touchscreen.tap(180, 300)
    await expect(button(phone, /^Send Lucky Box/)).toBeVisible()
    expect(await phone.hasShown('Network')).toBe(false)
  })
}

test('a round can’t be sent twice while it is not listed yet', async ({ phone }) => {
  // `startGame` acts on the room that was loaded last. No page has loaded one yet, so the test
  // asks for it directly.
  await phone.askServer('/game/room/detail/join', { id: OWN })
  await startGame(phone)
  // Accepts the round without passing it to the server, so no reply or notice ever lists it.
  await phone.page.route('**/manual/create', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  const turnLoads = () => bodiesOf(phone, '/send/countDown').length
  // The first request comes from the first load of the room, the second from the load after the connect.
  await soon(turnLoads).toBe(2)
  await button(phone, /^Send Lucky Box/).click()
  await soon(turnLoads).toBe(3)
  // No round was listed on sending, so `takeSend(0)` sets `hasSent`. The reload clears it, but the
  // change is applied again, still finds no rounds and sets it once more.
  await expect(button(phone, /^Send Lucky Box/)).toBeDisabled()
})

test('a status notice alone is enough to show a new round and who sends the next one', async ({ phone }) => {
  const { page } = phone
  // Drops the notices about rounds. Changes the status notices, so that they only say that something has changed.
  await page.routeWebSocket('**/stream/**', (socket) => {
    // Once `onMessage` is set on the server's side, frames reach the page only through
    // `socket.send`. A frame that isn't sent on is lost.
    const server = socket.connectToServer()
    server.onMessage((frame) => {
      const text = String(frame)
      // `\W+` spans the quotes and the colon between the name and its value. With null instead of
      // true, `onStatus` doesn't take the notice for the start of another room, and loads even if
      // there are rounds already.
      if (!text.includes('recordMsgPojo')) socket.send(text.replace(/(status\W+)true/, '$1null'))
    })
  })
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await isLive(phone)
  await startGame(phone)
  await expect(button(phone, /^Send Lucky Box/)).toBeVisible()
  // The first pass expects round 1 to be open, the second expects it to be decided. Each time, the
  // notice about another room is what makes the page load.
  for (const news of [/1\/\d.*Open/, /1\/\d.*Maestro/]) {
    await press(phone, 'The time of this room runs out')
    await press(phone, 'Another room starts')
    await expect(button(phone, news)).toBeVisible()
  }
})

for (const read of ['detail/join', 'send/countDown']) {
  test(`the first turn shows even if ${read} lags behind`, async ({ phone }) => {
    let readableAt = Infinity
    await phone.page.route(`**/${read}`, async (route) => {
      if (Date.now() >= readableAt) return route.continue()
      const { result } = await (await route.fetch()).json()
      await route.fulfill({ json: { code: 0, result: { ...result, roomStatus: 1, sendRedPacketEndDate: null } } })
    })
    await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
    await isLive(phone)
    await startGame(phone)
    // Until this is set, the read lags without end, because no time reaches `Infinity`. Now it
    // catches up five seconds after the start, so the page has to ask more than once.
    readableAt = Date.now() + 5000
    await expect(button(phone, /^Send Lucky Box/)).toBeVisible()
  })
}

test('the initiator gets the first turn on opening a room just as it starts, though the notice was missed', async ({
  phone,
}) => {
  let readableAt = Infinity
  await phone.page.route('**/detail/join', async (route) => {
    const { result } = await (await route.fetch()).json()
    // Once the time has come, this is false, and spreading false adds nothing to the reply.
    const lagging = Date.now() < readableAt && { roomStatus: 1 }
    await route.fulfill({ json: { code: 0, result: { ...result, ...lagging } } })
  })
  await phone.askServer('/game/room/detail/join', { id: OWN })
  await startGame(phone)
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await isLive(phone)
  // The late load comes about 4 seconds after the connection, when the reads have been current for
  // about 2 seconds. The longer timeout below leaves room for that.
  readableAt = Date.now() + 2000
  await expect(button(phone, /^Send Lucky Box/)).toBeVisible({ timeout: 10_000 })
})

test('a turn shows again if it was hidden because the server had sent the end of the previous turn', async ({
  phone,
}) => {
  let end: Date | undefined
  await phone.page.route('**/send/countDown', (route) => {
    const now = new Date()
    end ??= new Date(now.getTime() + 5000)
    // Requests in the first 6 seconds get the same end, 5 seconds after the first request. When
    // the count-down reaches zero, `loadTurn` still gets the old end and tries again 2 seconds
    // later. That request, at about 7 seconds, reaches the server and brings the real deadline.
    if (now.getTime() > end.getTime() + 1000) return route.continue()
    const result = { sendRedPacketEndDate: end.toISOString(), currentSystemDate: now.toISOString() }
    return route.fulfill({ json: { code: 0, result } })
  })
  await phone.askServer('/game/room/detail/join', { id: OWN })
  await startGame(phone)
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  const send = button(phone, /^Send Lucky Box/)
  await expect(send).toBeVisible()
  await expect(send).toBeHidden({ timeout: 10_000 })
  await expect(send).toBeVisible()
})

test('neither a share nor a turn is offered twice while reads lag behind', async ({ phone }) => {
  const { page } = phone
  await page.routeWebSocket('**/stream/**', (socket) => {
    const server = socket.connectToServer()
    // Makes the user the luck king of every decided round, so the next turn would be theirs.
    server.onMessage((frame) => socket.send(String(frame).replace(/(luckyUserId\W+)\d+/, `$1${user.uid}`)))
  })
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await isLive(phone)
  await startGame(phone)
  const send = button(phone, /^Send Lucky Box/)
  await send.waitFor()
  // Without a confirmation in the host app, a tap counts only once the button has been visible for a moment.
  await after(1000, undefined)
  await send.click()
  await expect(button(phone, /1\/\d.*Open/)).toBeVisible()
  // From now on these reads never finish, so the page has only the notices and the user's own
  // actions to go by.
  for (const read of ['detail/play', 'room/claimResult', 'send/countDown']) await page.route(`**/${read}`, () => never)
  await button(phone, /1\/\d.*Open/).click()
  await inSheet(phone, 'Close').click()
  await expect(button(phone, /1\/\d/)).toBeVisible()
  // `count` doesn't wait, so the round must be visible first. Otherwise, zero could just mean that
  // the list is not drawn yet.
  expect(await button(phone, /Open/).count()).toBe(0)
  await expect(button(phone, /1\/\d.*Maestro/)).toBeVisible()
  expect(await send.count()).toBe(0)
})

test('after a return to a game, neither a turn nor a share is offered again while reads lag behind', async ({
  phone,
}) => {
  const { page } = phone
  // Removes the luck king from the notices, so that no round is decided.
  await page.routeWebSocket('**/stream/**', (socket) => {
    const server = socket.connectToServer()
    server.onMessage((frame) => socket.send(String(frame).replace(/(luckyUserId\W+)\d+/, '$1')))
  })
  // Takes the server's replies of this moment and repeats them from then on. The first call is
  // made before any round exists, the second when round 1 is listed but not yet claimed. Newer
  // routes take precedence over older ones.
  async function stopReads() {
    for (const [path, result] of Object.entries({
      'detail/play': await phone.askServer('/game/room/detail/play', { id: OWN }),
      'send/countDown': await phone.askServer('/game/room/send/countDown', { id: OWN }),
      'room/claimResult': { code: 0, result: {} },
    }))
      await page.route(`**/${path}`, (route) => route.fulfill({ json: result }))
  }
  // Leaves the room and returns to it. `roomStateOf` keeps the state in between, so recent rounds,
  // claims and sends are applied again to the frozen replies.
  async function comeBack() {
    await phone.navTo('/jieLongRecord')
    await expect(page.getByText('Cumulative Earnings')).toBeVisible()
    await phone.gesture()
    await phone.expectRoute('/gameRoom', { id: OWN })
    await expect(page.getByRole('tab', { name: 'Game Details' })).toBeVisible()
  }
  await phone.askServer('/game/room/detail/join', { id: OWN })
  await startGame(phone)
  await stopReads()
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await isLive(phone)
  await button(phone, /^Send Lucky Box/).click()
  await expect(button(phone, /1\/\d.*Open/)).toBeVisible()
  await comeBack()
  await expect(button(phone, /1\/\d.*Open/)).toBeVisible()
  expect(await button(phone, /^Send Lucky Box/).count()).toBe(0)

  await stopReads()
  const unclaimed = { json: { code: 0, result: { selfAlreadyClaim: false } } }
  await page.route('**/redPacket/detail', (route) => route.fulfill(unclaimed), { times: 2 })
  // Registered last, so it is used first: the first read of the envelope fails, which brings up
  // “Reload”. The next two say that the share is unclaimed.
  await page.route('**/redPacket/detail', (route) => route.abort(), { times: 1 })
  await button(phone, /1\/\d.*Open/).click()
  await inSheet(phone, 'Reload').click()
  await expect(page.getByText(/it will be automatically credited/)).toBeVisible()
  await expect(inSheet(phone, 'Details')).toBeVisible()
  await comeBack()
  await expect(button(phone, /1\/\d/)).toBeVisible()
  expect(await button(phone, /Open/).count()).toBe(0)
})

test('a room that can’t be loaded says nothing after the user has left it', async ({ phone }) => {
  const { page } = phone
  await open(phone, {})
  await phone.navTo('/jieLongRecord')
  let refuse = () => {}
  // The promise hands its resolver to `refuse`, so the test itself decides when the held replies
  // arrive: after the user has left.
  const hasLeft = new Promise<void>((resolve) => (refuse = resolve))
  const refusal = { json: { code: 190001, message: 'There is no such room' } }
  await page.route('**/room/detail/*', (route) => hasLeft.then(() => route.fulfill(refusal)))
  // Starts listening before the navigation, since the request could otherwise be over before
  // anyone waits for it.
  const asked = page.waitForRequest('**/room/detail/join')
  await phone.navTo('/gameRoom', { id: OWN })
  await asked
  await phone.gesture()
  await expect(page.getByText('Cumulative Earnings')).toBeVisible()
  refuse()
  // Gives a wrongly shown message time to appear. Without the wait, the check below would pass too
  // early.
  await after(1000, undefined)
  expect(await phone.hasShown('There is no such room')).toBe(false)
})

test('a room started early stays started while reads lag behind', async ({ phone }) => {
  const { page } = phone
  // Accepts the early start without telling the server, so its replies go on describing a room
  // that hasn't started.
  await page.route('**/manual/start', (route) => route.fulfill({ json: { code: 0, result: null } }))
  await page.route('**/detail/join', async (route) => {
    const { result } = await (await route.fetch()).json()
    await route.fulfill({ json: { code: 0, result: { ...result, mauStratDuration: 0 } } })
  })
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await isLive(phone)
  for (let guest = 0; guest < 2; guest++) await press(phone, 'A player joins this room')
  await button(phone, 'Start early').click()
  await expect(page.getByRole('tab', { name: 'Game Details' })).toBeVisible()
  await expect(button(phone, 'Start early')).toBeHidden()
})

test('the initiator dissolves a room', async ({ phone }) => {
  const before = await fundsOf(phone, 1)
  await open(phone, { roomRoJoin: 2, gameRoomDetail: OWN })
  await button(phone, /^Dissolve/).click()
  await inSheet(phone, 'Confirm dissolution').click()
  await expect(phone.page.getByText('The initiator has dissolved')).toBeVisible()
  expect((await fundsOf(phone, 1)).free).toBeCloseTo(before.free + 151.5)
})

test('the records are not loaded again after a visit to a room', async ({ phone }) => {
  await open(phone, { goLuckyBoxChainRecord: 1 })
  await button(phone, /Ended/).first().click()
  await expect(button(phone, /Total accumulated/)).toBeVisible()
  await button(phone, 'Back').click()
  await expect(phone.page.getByText('Cumulative Earnings')).toBeVisible()
  // The count includes the return to the records, so the list must have been kept rather than
  // loaded again. An ended room also needs no live channel, hence no subscriptions.
  expect(bodiesOf(phone, '/room/statistics/multi')).toHaveLength(1)
  expect(await phone.subscriptions()).toEqual([])
})

test('a leaderboard shows no rows of the previous token', async ({ phone }) => {
  const { page } = phone
  await open(phone, { goRedTopList: 1 })
  await expect(page.getByText(/^Lv\./)).toHaveCount(17)
  // Set after the first list has loaded, so there are rows that could wrongly remain when both
  // later loads fail.
  await page.route('**/week/rank', (route) => route.abort())
  await button(phone, 'BRIX').click()
  await button(phone, 'USDT').click()
  await expect(button(phone, 'Reload')).toBeVisible()
  await expect(page.getByText(/^User \d/)).toHaveCount(0)
  await page.getByRole('tab', { name: 'Group' }).click()
  await expect(page.getByText('Group 880035')).toBeVisible()
})

test('without web sockets, a room is live over XHR and disconnects properly', async ({ phone }) => {
  const { page } = phone
  await page.route('**/biz-ws/info*', (route) => route.fulfill({ json: { websocket: false } }))
  await open(phone, { roomRoJoin: 2, gameRoomDetail: INVITING })
  await isLive(phone)
  // Listens before the page is deactivated, because the farewell may be sent at once.
  const farewell = page.waitForRequest((request) => Boolean(request.postData()?.includes('DISCONNECT')))
  await page.evaluate('deactivate()')
  // The live channel may confirm the end before this request is answered. The page then drops the request, which has no
  // response.
  expect((await (await farewell).response())?.status()).not.toBe(404)
  await soon(() => phone.subscriptions()).toEqual([])
})
