import type { Page, Route } from '@playwright/test'
import { openingOf, pageSets, type PageSetName } from '#simulator/phone/pageSets'
import { flawsOf } from './flaws'
import { expect, soon, test, user } from './phone'

/** Sets a third of all fields of a reply to `null`. `seed` decides which fields. */
function withNulls(value: unknown, seed: number): unknown {
  if (Array.isArray(value)) return value.map((one) => withNulls(one, seed))
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, one], place) => [name, (place + seed) % 3 ? withNulls(one, seed) : null]),
  )
}

/** Tests every screen that the app can open, with the least space for texts: in Spanish, on the narrowest phone. */
test.use({ viewport: { width: 320, height: 640 } })

/** Screens that show all their content without data from the server. */
const SELF_SUFFICIENT: string[] = [
  'Tillbox: Identity',
  'Tillbox: Sample deposit code',
  'city: Upgrade announcement',
  'city: Apply for a token',
]

const screens = Object.entries(pageSets).flatMap(([set, { screens }]) =>
  Object.entries({ Home: {}, ...screens }).map(([name, asked]) => ({ set: set as PageSetName, name, asked })),
)

/**
 * Returns text keys that are shown in place of their texts. A key looks like `withdraw.TXJE` or `ZWSJ`, or is a Chinese sentence.
 * Not all Chinese is a key: names and messages of users may be Chinese too.
 */
async function rawKeysOn(page: Page, set: PageSetName) {
  const { tables } = await import(`../${set}/locales/tables.ts`)
  const table: Record<string, string | Record<string, string>> = (await tables.es()).default
  const texts = Object.entries(table).flatMap(([key, entry]) =>
    typeof entry === 'string'
      ? [[key, entry]]
      : Object.entries(entry).map(([inner, text]) => [`${key}.${inner}`, text]),
  )
  const lines = new Set((await page.locator('body').innerText()).split('\n').map((line) => line.trim()))
  return texts.filter(([key, text]) => key !== text && lines.has(key)).map(([key]) => key)
}

for (const [seed, { set, name, asked }] of screens.entries()) {
  test(`${set}: ${name}`, async ({ phone, page }) => {
    const { args } = openingOf(set, asked)
    const route = String(Reflect.get(asked, 'route') ?? '')
    phone.answers.getPageArgs = args
    phone.answers.getUserInfo = { ...user, token: phone.token, i18n: 'es' }
    for (const handler of ['getuserAddress', 'getBalance', 'getUserWalletInfo'])
      phone.answers[handler] = phone.chain(handler)

    let trouble: ((route: Route) => unknown) | undefined
    await page.route(`${phone.server}/**`, (call) => (trouble ? trouble(call) : call.continue()))
    async function open() {
      await phone.open(set, route)
      await expect(page.locator('.page-header')).toBeVisible()
      if (set === 'zurnswap' && route) {
        // The order book always opens its home on top of the page that the address names. So go back to that page.
        await phone.gesture()
        await phone.expectRoute(route)
      }
      await expect(page.locator('.skeleton-bar:visible, .loading-notice')).toHaveCount(0)
    }

    await test.step('shows its data without flaws', async () => {
      await open()
      await expect(page.locator('.failed-state')).toHaveCount(0)
      expect(await flawsOf(page)).toEqual([])
      expect(await rawKeysOn(page, set)).toEqual([])
    })

    await test.step('copes with empty, incomplete and refused replies', async () => {
      const nothing = (call: Route) => call.fulfill({ json: { code: 0, result: {} } })
      const half = async (call: Route) => {
        const response = await call.fetch()
        const reply = (await response.json().catch(() => undefined)) as { result: unknown } | undefined
        await call.fulfill(
          reply ? { response, json: { ...reply, result: withNulls(reply.result, seed) } } : { response },
        )
      }
      /** Refuses some of the endpoints: `seed` decides which. */
      const partly = (call: Route) =>
        (new URL(call.request().url()).pathname.length + seed) % 2
          ? call.continue()
          : call.fulfill({ json: { code: 5, message: 'Later' } })
      for (trouble of [nothing, half, partly]) {
        await open()
        for (const slip of ['undefined', 'NaN', '[object']) expect(await phone.hasShown(slip), slip).toBe(false)
      }
    })

    await test.step('shows a failed state when the server is down, and can be closed', async () => {
      trouble = (call) => call.abort('connectionrefused')
      await open()
      if (!SELF_SUFFICIENT.includes(`${set}: ${name}`))
        await expect(page.locator('.failed-state').first()).toBeVisible()
      await phone.backButton.click()
      await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
    })
  })
}
