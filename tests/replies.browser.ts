/*
 * Checks how each page set reacts to the server's replies. One test per page set answers all its
 * requests with the reply of the current row, reopens the page for each row, and then looks at the
 * texts that appeared and at the token in local storage. The rows share one phone, so each step
 * relies on the page taking the host's original token again when it opens.
 */
import { expect, homeOf, soon, test, user, type PageSet } from './phone'

/**
 * Kept means the host's token is still stored, and renewed means the reply's token has replaced
 * it. Removed means the entry is gone, while emptied means it is there with an empty text.
 */
type Session = 'kept' | 'renewed' | 'removed' | 'emptied'
type Row = [status: number, code: number, message: 'shown' | 'silent', session: Session]

/**
 * The columns: the HTTP status and the code of a reply, whether the page shows the reply's message, and what happens to the
 * session token. Except for code 13, every reply contains a new token.
 */
const replies: Record<PageSet, Row[]> = {
  Tillbox: [
    [200, 0, 'silent', 'renewed'],
    [200, 13, 'silent', 'removed'],
    [200, 150009, 'silent', 'renewed'],
    [200, 150012, 'silent', 'renewed'],
    [200, 160014, 'shown', 'renewed'],
    [500, 13, 'silent', 'kept'],
    [500, 150009, 'shown', 'renewed'],
  ],
  city: [
    [200, 13, 'silent', 'kept'],
    [200, 150009, 'silent', 'renewed'],
    [200, 150012, 'silent', 'renewed'],
    [200, 160014, 'silent', 'renewed'],
    [200, 401, 'shown', 'renewed'],
    [500, 13, 'silent', 'kept'],
    [500, 160014, 'shown', 'renewed'],
  ],
  invitation: [
    [200, 13, 'silent', 'kept'],
    [200, 150009, 'silent', 'renewed'],
    [200, 150012, 'silent', 'renewed'],
    [200, 160014, 'shown', 'renewed'],
    [500, 13, 'silent', 'kept'],
    // For this reply, the client shows a text of its own instead of the server's message.
    [500, 160014, 'silent', 'renewed'],
  ],
  lottery: [
    [200, 0, 'silent', 'kept'],
    [200, 13, 'shown', 'emptied'],
    [200, 260010, 'silent', 'kept'],
    [200, 401, 'silent', 'kept'],
    [200, 150009, 'shown', 'kept'],
    [500, 13, 'shown', 'emptied'],
    [500, 260010, 'silent', 'renewed'],
    [500, 150009, 'shown', 'renewed'],
    [401, 150009, 'silent', 'renewed'],
  ],
  zurnswap: [
    [200, 0, 'silent', 'kept'],
    [200, 13, 'shown', 'emptied'],
    [200, 401, 'silent', 'kept'],
    [200, 260010, 'shown', 'kept'],
    [500, 13, 'shown', 'emptied'],
    [500, 401, 'silent', 'renewed'],
    [500, 260010, 'shown', 'renewed'],
    [401, 260010, 'silent', 'renewed'],
  ],
  redpacket: [
    [200, 13, 'silent', 'kept'],
    [200, 150009, 'shown', 'renewed'],
    [500, 13, 'silent', 'kept'],
    [500, 150009, 'shown', 'renewed'],
  ],
}

/**
 * Headers that the first request must carry besides the token. Others may be present too. The
 * build time differs between builds, so only its format is compared.
 */
const headers: Record<PageSet, Record<string, unknown>> = {
  Tillbox: {},
  city: {},
  invitation: { i18n: 'en', 'build-time': expect.stringMatching(/^\d{4}\/\d\d\/\d\d \d\d:\d\d:\d\d$/) },
  lottery: {},
  zurnswap: { useraddress: user.address },
  redpacket: { i18n: 'en', useraddress: user.address },
}

for (const [set, rows] of Object.entries(replies) as [PageSet, Row[]][]) {
  test(`${set} shows messages and updates the session token as each reply requires`, async ({ phone }) => {
    // Triples the timeout, because a single test opens the page once for each row, up to nine
    // times.
    test.slow()
    const renewed = `${phone.token}-renewed`
    // Translates the stored token into a word of the table. A token that isn't listed gives
    // undefined, which matches no row and fails the check.
    const sessions = new Map([
      [phone.token, 'kept'],
      [renewed, 'renewed'],
      [undefined, 'removed'],
      ['', 'emptied'],
    ])
    // The route below is registered once and reads this variable at each request, so a step
    // changes the reply by assigning a new one.
    let reply = {}
    await phone.page.route(`${phone.server}/**`, (route) => route.fulfill(reply))

    for (const [status, code, message, session] of rows) {
      await test.step(`HTTP ${status}, code ${code}`, async () => {
        const text = `The server says ${code}`
        reply = { status, json: { code, message: text }, headers: code === 13 ? {} : { authtoken: renewed } }
        // Opening also clears the recorded requests, so the first one below belongs to this row.
        // In City, for example, code 13 with status 500 expects the original token right after a
        // row that has renewed it.
        await phone.open(set, homeOf(set))
        await soon(() => phone.requests.length).toBeGreaterThan(0)
        expect(phone.requests[0].headers()).toMatchObject({ authtoken: phone.token, ...headers[set] })

        // A message can be awaited, but its absence can't, so a silent reply gets 100 milliseconds
        // in which a wrong message could appear.
        if (message === 'shown') await soon(() => phone.hasShown(text)).toBe(true)
        else await phone.page.waitForTimeout(100)
        expect(await phone.hasShown(text)).toBe(message === 'shown')
        // Polls, since the page may store the token only some time after the reply.
        await soon(async () => sessions.get((await phone.storage()).authtoken)).toBe(session)
      })
    }
  })
}
