import { expect, test } from '@playwright/test'

test.use({ viewport: { width: 1280, height: 800 } })

for (const platform of ['android', 'ios']) {
  test(`a page set lives on the ${platform} phone from its deep link to its closing`, async ({ page }) => {
    const args = JSON.stringify({ goBIllDetailCoinType: 2 })
    const session = Math.random().toString(36).slice(2)
    await page.goto(`/?pages=built&platform=${platform}&lang=es&verify=later&session=${session}&args=${args}`)
    const frame = () => page.frames().find((one) => one.url().includes('/Tillbox/'))
    await expect.poll(() => frame()?.url()).toContain('#/asset/detail?coinType=2')
    await expect(page.getByText('/asset/detail in Tillbox/shell/routes.ts')).toBeVisible()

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

    await expect(async () => {
      await page.getByRole('button', { name: 'Back gesture' }).click()
      await expect(page.getByText('The page has been closed.')).toBeVisible({ timeout: 500 })
    }).toPass()
    await page.getByRole('button', { name: 'Open it again' }).click()
    await expect.poll(() => frame()?.url()).toContain('#/asset/detail?coinType=2')
  })
}
