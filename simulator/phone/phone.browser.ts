/*
 * Tests the phone and its panel in a real browser, from the address with its settings to the page
 * in the frame. Each test sets up its state through the address, then acts on the panel and checks
 * what the phone shows.
 */
import { expect, test } from '@playwright/test'

test.use({ viewport: { width: 1280, height: 800 } })

for (const platform of ['android', 'ios']) {
  test(`on ${platform}, a deep link opens its page, the host answers a call, and the back gesture closes the page`, async ({
    page,
  }) => {
    const args = JSON.stringify({ goBIllDetailCoinType: 2 })
    // The server keeps records for each session name, so a random name keeps runs apart.
    const session = Math.random().toString(36).slice(2)
    await page.goto(`/?pages=built&platform=${platform}&lang=es&verify=later&session=${session}&args=${args}`)
    // Looks the frame up on each call, because reopening the page creates a new one.
    const frame = () => page.frames().find((one) => one.url().includes('/Tillbox/'))
    // The address was opened without a route, so this one shows that the page has read its
    // arguments.
    await expect.poll(() => frame()?.url()).toContain('#/asset/detail?coinType=2')
    await expect(page.getByText('/asset/detail in Tillbox/shell/routes.ts')).toBeVisible()

    // Not awaited yet, because the promise stays pending until 'Yes' is clicked below.
    const asked = frame()?.evaluate(
      (form) =>
        new Promise((resolve) => {
          const host = Reflect.get(window, 'WebViewJavascriptBridge')
          Reflect.set(window, 'verifyCallBack', resolve)
          if (form === 'ios') host.callHandler('verify', '', resolve)
          else host.verify()
        }),
      platform,
    )
    await page.getByRole('region', { name: 'Waiting' }).getByRole('button', { name: 'Yes' }).click()
    expect(await asked).toBe(true)

    // Each press goes back one step in the page's history and closes the page only when none is
    // left, so the press is repeated.
    await expect(async () => {
      await page.getByRole('button', { name: 'Back gesture' }).click()
      await expect(page.getByText('The page has been closed.')).toBeVisible({ timeout: 500 })
    }).toPass()
    await page.getByRole('button', { name: 'Open it again' }).click()
    await expect.poll(() => frame()?.url()).toContain('#/asset/detail?coinType=2')
  })
}

test('while the first page is still loading, the phone does not say that it was closed', async ({ page }) => {
  // Never answers the request, so `openChosen` keeps waiting and opens no page.
  await page.route('**/api/__phone/world', () => {})
  await page.goto('/')
  // Waits for the panel first, as the next check would also pass on an empty document.
  await expect(page.getByRole('button', { name: 'Wallet' })).toBeVisible()
  await expect(page.getByText('The page has been closed.')).toBeHidden()
})

test('the panel shows the route of the visible page, and none for the editor', async ({ page }) => {
  await page.goto(`/?pages=built&set=zurnswap&args=${JSON.stringify({ route: '/tradeInfo' })}`)
  const route = page.getByText('/shell/routes.ts')
  await expect(route).toHaveText('/tradeInfo in zurnswap/shell/routes.ts')
  await page.getByLabel('Page set').selectOption('Editor')
  await expect(route).toBeHidden()
  await expect(page.frameLocator('iframe[title="Editor page"]').locator('#editor')).toBeVisible()
})

test('the status bar has white text on dark headers and dark text on light ones', async ({ page }) => {
  for (const [flag, colour] of Object.entries({ goToBadge: 'rgb(255, 255, 255)', goJoinPage: 'rgb(15, 23, 42)' })) {
    await page.goto(`/?pages=built&set=invitation&args=${JSON.stringify({ [flag]: 1 })}`)
    await expect(page.getByText('5G')).toHaveCSS('color', colour)
  }
})
