/*
 * Opens each page set while the server fails in one of several ways, or while the host leaves a
 * call unanswered, and expects that the back button still closes the page. A single route handler
 * serves all steps of a test, and each server step swaps the failure before it opens the page.
 */
import type { Route } from '@playwright/test'
import { expect, homeOf, never, pageSets, soon, test, type Phone } from './phone'

const troubles: Record<string, (route: Route) => unknown> = {
  'refuses everything': (route) => route.fulfill({ json: { code: 100500, message: 'Not today' } }),
  'answers with nothing': (route) => route.fulfill({ json: { code: 0, result: null } }),
  'has ended the session': (route) => route.fulfill({ json: { code: 13 } }),
  fails: (route) => route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad gateway</h1>' }),
  "can't be reached": (route) => route.abort('connectionrefused'),
  'never answers': () => {},
}

/** Expects that the page has appeared, and that the back button closes it. */
async function expectUsable(phone: Phone) {
  await phone.backButton.click()
  await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
}

for (const set of pageSets) {
  test(`${set} can still be closed when the server or the host fails`, async ({ phone }) => {
    // One test opens the page eight times, so it gets three times the usual timeout.
    test.slow()
    let trouble = troubles.fails
    // The arrow function reads `trouble` at each request; passing `trouble` itself would fix the
    // first failure for all steps.
    await phone.page.route(`${phone.server}/**`, (route) => trouble(route))
    for (const [title, answer] of Object.entries(troubles)) {
      await test.step(`the server ${title}`, async () => {
        trouble = answer
        await phone.open(set, homeOf(set))
        await soon(() => phone.requests.length).toBeGreaterThan(0)
        await expectUsable(phone)
        for (const slip of ['undefined', 'null', 'NaN', '[object']) expect(await phone.hasShown(slip)).toBe(false)
      })
    }

    // `trouble` still holds the last entry here, so the server stays silent too.
    for (const handler of ['getPageArgs', 'getToken']) {
      await test.step(`the host never answers ${handler}`, async () => {
        phone.answers[handler] = never
        await phone.open(set, homeOf(set))
        await expectUsable(phone)
      })
    }
  })
}
